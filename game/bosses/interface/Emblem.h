#pragma once
// The sign of a boss's element, beside its name. One without an element burns.

#include "game/catalogue/Element.h"

namespace game {

constexpr const char* EmblemOf(Element element) {
    return element == Element::water  ? "icons/emblem-water"
           : element == Element::wood ? "icons/emblem-wood"
                                      : "icons/emblem-fire";
}

}  // namespace game
