#pragma once
// What the levels of a season give. Every season copies these rows into the save, and draws some of them
// anew. The table is assets/tables/progress/season.json. Most rewards of the super premium pass aren't
// written there: they follow from those of the premium pass.

#include <vector>

#include "game/core/Table.h"
#include "game/player/progress/missions/SeasonPassData.h"

namespace game {

// What one of an item is worth, in diamonds: for those who wonder whether to buy a pass.
struct PairValue {
    ItemID id{};
    float value = 0;
    FIELDS(PairValue, id, value)
};

struct SeasonPassRewardList {
    int vipPointSeasonPass = 0,
        vipPointSeasonPassSuper = 0;        // come with the premium and the super premium pass
    std::vector<SeasonPassReward> rewards;  // the first level first
    std::vector<PairValue> dataValues;
    FIELDS(SeasonPassRewardList, vipPointSeasonPass, vipPointSeasonPassSuper, rewards, dataValues)

    static const SeasonPassRewardList& Instance();

    // Where a level has none of its own: the same as for the premium pass, and twice as much of what is
    // drawn.
    void GenerateSuperPremiumRewards();
};

}  // namespace game
