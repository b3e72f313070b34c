#pragma once
// Texts of the catalogue are known by what they belong to: "Item/gold_Name" is the name of the item gold.
// Here is how such terms are made, and how the check of all assets finds those that nobody has written.

#include <initializer_list>
#include <string>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

// A value's own name, or its number where it has none.
template <class Enum>
std::string NameOf(Enum value) {
    const char* name = NamesOf(value).NameOf(static_cast<int64_t>(value));
    return name ? name : std::to_string(static_cast<int64_t>(value));
}

void CheckTerms(std::initializer_list<std::string> terms);  // logs those without a text

}  // namespace game
