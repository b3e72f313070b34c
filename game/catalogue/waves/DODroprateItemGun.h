#pragma once
// What a magic chest leaves behind, by the level that the ship's gun has reached: more of the same gun,
// another gun, or something else.

#include <vector>

#include "game/combat/items/ItemTypeDrop.h"

namespace game {

struct DODroprateItemGun {
    struct Level {
        float weightCurrentGun = 0;
        float weightOtherGun = 0;              // of each other gun
        std::vector<TemplateRef> listItemGun;  // one for each of the ship's guns, in their order
        std::vector<ItemTypeDrop> listWeightOtherItem, listWeightItemOnlyDropInEndlessMode;
        FIELDS(Level, weightCurrentGun, weightOtherGun, listItemGun, listWeightOtherItem,
               listWeightItemOnlyDropInEndlessMode)
    };
    std::vector<Level> listDropRatePerGunLevel;  // the first is level 1
    FIELDS(DODroprateItemGun, listDropRatePerGunLevel)
};

}  // namespace game
