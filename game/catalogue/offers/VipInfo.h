#pragma once
// What those have who spent much: more room, more stamina, more eggs at once. The table is
// assets/tables/offers/vip.json.

#include <vector>

#include "game/catalogue/items/ItemData.h"
#include "game/core/Table.h"

namespace game {

struct VipLevelInfo {
    int vipPoint = 0;  // needed for this level
    int staminaLimitBonus = 0, hatchEggSlotBonus = 0, freeReviveBonus = 0, inventoryLimitBonus = 0,
        shipDungeonV2LimitBonus = 0;
    bool isAutoOpenVideoReward = false;  // boxes open without their video
    std::vector<StackableItemData> gift;
    FIELDS(VipLevelInfo, vipPoint, staminaLimitBonus, hatchEggSlotBonus, freeReviveBonus, inventoryLimitBonus,
           shipDungeonV2LimitBonus, isAutoOpenVideoReward, gift)
};

struct VipInfo {
    std::vector<VipLevelInfo> levels;  // the first is level 0
    FIELDS(VipInfo, levels)

    static const VipInfo& Instance();
    const VipLevelInfo* GetVipInfoForLevel(int level) const;  // null outside the table
    bool IsVipLevelMaxed(int level) const { return level >= static_cast<int>(levels.size()) - 1; }

    // Levels that bring something; -1 when none does.
    int FindFirstVipLevelWithFreeVideoRewardBox() const;
    int FindFirstVipLevelWithHatchEggBonus() const;
    int FindNextVipLevelInfoWithMore(int VipLevelInfo::* bonus, int thanLevel) const;
};

}  // namespace game
