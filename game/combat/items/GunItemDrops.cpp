/*
 * Draws one item by weight from the row for the gun's level, in which the gun in use weighs
 * differently from the others.
 */
#include "game/combat/items/GunItemDrops.h"

#include "game/run/GamePlayManager.h"

namespace game {

TemplateRef GunItemDrops::Draw(int gunIndex, int gunLevel) const {
    if (listDropRatePerGunLevel.empty() || gunLevel < 1) return {};
    // Levels count from 1, and those beyond the table use its last row: with 5 rows, level 7 reads
    // index 4.
    const size_t level = std::min(static_cast<size_t>(gunLevel), listDropRatePerGunLevel.size());
    const Row& row = listDropRatePerGunLevel[level - 1];

    std::vector<ItemTypeDrop> all;
    // The place in the list is the gun's index; if none matches gunIndex, all get the weight of
    // the others.
    for (size_t gun = 0; gun < row.listItemGun.size(); ++gun)
        all.push_back({row.listItemGun[gun],
                       static_cast<int>(gun) == gunIndex ? row.weightCurrentGun : row.weightOtherGun});
    all.insert(all.end(), row.listWeightOtherItem.begin(), row.listWeightOtherItem.end());
    if (GamePlayManager::Plays(GamePlayMode::Endless))
        all.insert(all.end(), row.listWeightItemOnlyDropInEndlessMode.begin(),
                   row.listWeightItemOnlyDropInEndlessMode.end());
    const ItemTypeDrop* drawn = DrawByWeight(all);
    return drawn ? drawn->item : TemplateRef();
}

}  // namespace game
