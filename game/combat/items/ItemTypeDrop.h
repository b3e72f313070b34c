#pragma once
// One row of what somebody may drop: enemies, chests, the end of a wave.

#include "engine/scene/Template.h"
#include "game/core/Chance.h"

namespace game {

struct ItemTypeDrop {
    TemplateRef item;
    float weight = 0;
    FIELDS(ItemTypeDrop, item, weight)
};

}  // namespace game
