#include "game/catalogue/waves/GunItemDrops.h"

namespace game {

TemplateRef GunItemDrops::Draw(int gunIndex, int gunLevel, bool isEndlessMode) const {
    if (listDropRatePerGunLevel.empty() || gunLevel < 1) return {};
    const size_t level = std::min(static_cast<size_t>(gunLevel), listDropRatePerGunLevel.size());
    const Row& row = listDropRatePerGunLevel[level - 1];

    // Where all weigh nothing, the first comes: the gun that the ship has.
    std::vector<ItemTypeDrop> all;
    const auto present = static_cast<size_t>(std::max(gunIndex, 0));
    if (present < row.listItemGun.size()) all.push_back({row.listItemGun[present], row.weightCurrentGun});
    for (size_t gun = 0; gun < row.listItemGun.size(); ++gun)
        if (gun != present) all.push_back({row.listItemGun[gun], row.weightOtherGun});
    all.insert(all.end(), row.listWeightOtherItem.begin(), row.listWeightOtherItem.end());
    if (isEndlessMode)
        all.insert(all.end(), row.listWeightItemOnlyDropInEndlessMode.begin(),
                   row.listWeightItemOnlyDropInEndlessMode.end());
    const ItemTypeDrop* drawn = DrawByWeight(all);
    return drawn ? drawn->item : TemplateRef();
}

}  // namespace game
