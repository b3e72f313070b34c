#pragma once
// What a fighter, a gun or a shot is made of. Fire beats wood, wood beats water, water beats fire.

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

enum class Element : uint8_t { unknown, fire, wood, water };
ENUM_NAMES(Element, unknown, fire, wood, water)

constexpr bool Beats(Element a, Element b) {
    return (a == Element::fire && b == Element::wood) || (a == Element::wood && b == Element::water) ||
           (a == Element::water && b == Element::fire);
}

}  // namespace game
