#pragma once
// A record of the save root. One that the save lacks is made when it is first asked for, and filled for a new
// player; so a record that came with a later version of the game needs no conversion.

#include <memory>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

template <class T>
class Saved {
  public:
    T& operator*() {
        if (!record) {
            record = std::make_unique<T>();
            if constexpr (requires { record->InitData(); }) record->InitData();
        }
        return *record;
    }
    T* operator->() { return &**this; }
    bool Exists() const { return record != nullptr; }

    static Type DescribeType() { return TypeOf<std::unique_ptr<T>>(); }

  private:
    std::unique_ptr<T> record;
};

}  // namespace game
