#pragma once
// In some dungeons guns of one element hurt more, or less.

#include "game/catalogue/Element.h"

namespace game {

struct AttackModifier {
    Element element = Element::unknown;
    float percent = 0;  // more
    FIELDS(AttackModifier, element, percent)
};

}  // namespace game
