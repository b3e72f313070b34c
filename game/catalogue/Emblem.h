#pragma once
// The sign of an element, beside the name of whoever has it. Who has none burns.

#include "game/catalogue/Element.h"

namespace game {

constexpr const char* EmblemOf(Element element) {
    return element == Element::water  ? "icons/emblem-water"
           : element == Element::wood ? "icons/emblem-wood"
                                      : "icons/emblem-fire";
}

}  // namespace game
