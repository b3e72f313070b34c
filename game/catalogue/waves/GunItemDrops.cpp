/*
 * Draws the item of a magic chest from the row for the gun's level; Others gives a list that the
 * caller may change before it goes into Draw.
 */
#include "game/catalogue/waves/GunItemDrops.h"

namespace game {

const GunItemDrops::Row* GunItemDrops::RowOf(int gunLevel) const {
    if (listDropRatePerGunLevel.empty() || gunLevel < 1) return nullptr;
    // With 5 rows, level 8 takes the fifth, at index 4.
    const size_t level = std::min(static_cast<size_t>(gunLevel), listDropRatePerGunLevel.size());
    return &listDropRatePerGunLevel[level - 1];
}

std::vector<ItemTypeDrop> GunItemDrops::Others(int gunLevel, bool isEndlessMode) const {
    const Row* row = RowOf(gunLevel);
    if (!row) return {};
    // A copy, so that what is added does not reach the table.
    std::vector<ItemTypeDrop> others = row->listWeightOtherItem;
    const auto& endless = row->listWeightItemOnlyDropInEndlessMode;
    if (isEndlessMode) others.insert(others.end(), endless.begin(), endless.end());
    return others;
}

TemplateRef GunItemDrops::Draw(int gunIndex, int gunLevel, const std::vector<ItemTypeDrop>& others) const {
    const Row* row = RowOf(gunLevel);
    if (!row) return {};
    // Where all weigh nothing, the first comes: the gun that the ship has.
    std::vector<ItemTypeDrop> all;
    // A negative index counts as the first gun. One beyond the list leaves no present gun, and
    // then all of them get weightOtherGun.
    const auto present = static_cast<size_t>(std::max(gunIndex, 0));
    if (present < row->listItemGun.size()) all.push_back({row->listItemGun[present], row->weightCurrentGun});
    for (size_t gun = 0; gun < row->listItemGun.size(); ++gun)
        if (gun != present) all.push_back({row->listItemGun[gun], row->weightOtherGun});
    all.insert(all.end(), others.begin(), others.end());
    const ItemTypeDrop* drawn = DrawByWeight(all);
    return drawn ? drawn->item : TemplateRef();
}

}  // namespace game
