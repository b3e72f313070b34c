/*
 * Adds to an amount what the first rule with the given map grants, or leaves it as it is.
 */
#include "game/catalogue/StageGrowth.h"

#include <algorithm>
#include <cmath>

#include "game/catalogue/WhoPlays.h"

namespace game {

int StageGrowth::Grown(int amount) const { return rules.empty() ? amount : GrownAt(MapOfPlayer(), amount); }

int StageGrowth::GrownAt(int map, int amount) const {
    const auto rule =
        std::ranges::find_if(rules, [&](const Rule& row) { return row.from <= map && map <= row.to; });
    if (rule == rules.end() || stageRatio == 0) return amount;
    // Only full steps count, and the extra is rounded down: value 1.5, stageRatio 10 and map 37
    // make 3 steps, 4.5, so 4 more.
    return amount + static_cast<int>(std::floor(rule->value * static_cast<float>(map / stageRatio)));
}

}  // namespace game
