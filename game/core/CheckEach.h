#pragma once
// Looks at every value of one type in all tables, wherever they name one, when build/checkassets reads them.
// Logs what is wrong with it, after the table's file.
//
//     static const CheckEach<Price> prices([](const Price& price, const std::string& file) { ... });

#include <functional>
#include <string>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct ValueCheck {
    ValueCheck(const Type& (*type)(), std::function<void(const void* value, const std::string& file)> look);
};

template <class T>
struct CheckEach : ValueCheck {
    explicit CheckEach(void (*look)(const T&, const std::string& file))
        : ValueCheck(&TypeOf<T>, [look](const void* value, const std::string& file) {
              look(*static_cast<const T*>(value), file);
          }) {}
};

}  // namespace game
