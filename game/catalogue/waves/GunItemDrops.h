#pragma once
// Which item a magic chest holds for a ship, by the level of its gun: mostly one for the gun that it uses,
// sometimes one for another of its guns, or something else.

#include "game/catalogue/waves/ItemTypeDrop.h"

namespace game {

struct GunItemDrops {
    struct Row {
        float weightCurrentGun = 0, weightOtherGun = 0;  // of each other
        std::vector<TemplateRef> listItemGun;            // by gun
        std::vector<ItemTypeDrop> listWeightOtherItem, listWeightItemOnlyDropInEndlessMode;
        FIELDS(Row, weightCurrentGun, weightOtherGun, listItemGun, listWeightOtherItem,
               listWeightItemOnlyDropInEndlessMode)
    };
    std::vector<Row> listDropRatePerGunLevel;  // the first is level 1; above the last, that one holds
    FIELDS(GunItemDrops, listDropRatePerGunLevel)

    // What is no gun; the player's events and the map may change it.
    std::vector<ItemTypeDrop> Others(int gunLevel, bool isEndlessMode = false) const;
    // None when there is nothing to draw from.
    TemplateRef Draw(int gunIndex, int gunLevel, const std::vector<ItemTypeDrop>& others) const;
    TemplateRef Draw(int gunIndex, int gunLevel) const { return Draw(gunIndex, gunLevel, Others(gunLevel)); }

  private:
    const Row* RowOf(int gunLevel) const;  // null for none
};

}  // namespace game
