/*
 * Treats a VIP level as an index into one ordered list and answers questions about it. The
 * searches share FirstLevel, which walks upward and gives the first level that passes a test. The
 * check on the table logs a drop in points from one level to the next; equal points pass.
 */
#include "game/catalogue/offers/VipInfo.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace game {

static const TablesAt<VipInfo> table("offers/vip", [](const VipInfo& vip) {
    if (!std::ranges::is_sorted(vip.levels, {}, &VipLevelInfo::vipPoint))
        LogError("assets/tables/offers/vip.json: a level needs fewer points than the one before");
});
const VipInfo& VipInfo::Instance() { return Table<VipInfo>("offers/vip"); }

const VipLevelInfo* VipInfo::GetVipInfoForLevel(int level) const {
    return level >= 0 && level < static_cast<int>(levels.size()) ? &levels[level] : nullptr;
}

template <class Test>
static int FirstLevel(const std::vector<VipLevelInfo>& levels, int from, Test has) {
    for (int level = std::max(from, 0); level < static_cast<int>(levels.size()); ++level)
        if (has(levels[level])) return level;
    return -1;
}

int VipInfo::FindFirstVipLevelWithFreeVideoRewardBox() const {
    return FirstLevel(levels, 0, [](const VipLevelInfo& level) { return level.isAutoOpenVideoReward; });
}
int VipInfo::FindFirstVipLevelWithHatchEggBonus() const {
    return FirstLevel(levels, 0, [](const VipLevelInfo& level) { return level.hatchEggSlotBonus > 0; });
}
int VipInfo::FindNextVipLevelInfoWithMore(int VipLevelInfo::* bonus, int thanLevel) const {
    const VipLevelInfo* present = GetVipInfoForLevel(thanLevel);
    if (!present) return -1;
    // The strict comparison passes over thanLevel itself: with bonuses 0, 5, 5, 10, asking from
    // level 1 gives level 3.
    return FirstLevel(levels, thanLevel,
                      [&](const VipLevelInfo& level) { return level.*bonus > present->*bonus; });
}

}  // namespace game
