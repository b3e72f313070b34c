/*
 * Loads the patrol's table, checks its rows, and finds the level from which on an item is brought.
 */
#include "game/catalogue/expeditions/DOShipPatrol.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace game {

static const TablesAt<DOShipPatrol> table("expeditions/shipPatrol", [](const DOShipPatrol& patrol) {
    // Levels with equal stars pass; only a drop is reported. The check logs and corrects nothing.
    if (!std::ranges::is_sorted(patrol.listLevel, {}, &DOShipPatrolLevel::numberOfStar))
        LogError("assets/tables/expeditions/shipPatrol.json: a level needs no fewer stars than the last one");
    for (const DOShipPatrolLevel& level : patrol.listLevel)
        for (const DOShipPatrolRewardData& reward : level.rewardDatas)
            if (reward.speed <= 0 || reward.maxQuantity <= 0)
                LogError(
                    "assets/tables/expeditions/shipPatrol.json: a reward has no speed or no maxQuantity");
});
const DOShipPatrol& DOShipPatrol::Instance() { return Table<DOShipPatrol>("expeditions/shipPatrol"); }

int DOShipPatrol::GetMinimumActiveIndex(ItemID id) const {
    const auto has = [id](const DOShipPatrolLevel& level) {
        return std::ranges::count(level.rewardDatas, id, &DOShipPatrolRewardData::id) > 0;
    };
    // When no level has the item, the search ends one past the last, and the minimum below pulls
    // that back: of 4 levels, 4 becomes 3. An empty list gives -1, so the result is no index until
    // that is ruled out.
    const auto first = std::ranges::find_if(listLevel, has);
    const auto last = static_cast<int>(listLevel.size()) - 1;
    return std::min(static_cast<int>(first - listLevel.begin()), last);
}

}  // namespace game
