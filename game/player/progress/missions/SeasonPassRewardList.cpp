/*
 * Checks the season's table and completes it with the rewards of the super premium pass. The check
 * only logs what is wrong and changes nothing. Instance copies the table once, lets
 * GenerateSuperPremiumRewards fill the copy, and hands out that same copy from then on; the draw
 * of a new season starts from it.
 */
#include "game/player/progress/missions/SeasonPassRewardList.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"

namespace game {

static const TablesAt<SeasonPassRewardList> table("progress/season", [](const SeasonPassRewardList& list) {
    int index = 0;
    for (const SeasonPassReward& level : list.rewards) {
        const std::string name = "assets/tables/progress/season.json: level " + std::to_string(++index);
        // Levels are found by their place in the list, and indexToCopyRewardFrom counts places
        // too. The third row must therefore carry Index 3, or the written numbers would mislead.
        if (level.index != index) LogError(name + " has the Index " + std::to_string(level.index));
        if (!level.freeReward || !level.premiumReward) LogError(name + " lacks a reward");
        // A perk needs no entry in dataValues, because the worth of a pass leaves perks out.
        const auto check = [&](const RewardInfo& reward) {
            if (!DOListItem::GetItemInfo(reward.reward) || reward.quantity < 1)
                LogError(name + " gives " + std::to_string(reward.quantity) + " of " + NameOf(reward.reward) +
                         ", which is nothing that can be given");
            else if (!IsItemAPerk(reward.reward) &&
                     std::ranges::count(list.dataValues, reward.reward, &PairValue::id) == 0)
                LogError(name + " gives " + NameOf(reward.reward) +
                         ", of which dataValues doesn't tell the worth");
        };
        for (const auto* reward : {&level.freeReward, &level.premiumReward})
            if (*reward) check(**reward);
        for (const auto* pool : {&level.poolFreeReward, &level.poolPremiumReward})
            for (const RewardInfo& reward : *pool) check(reward);
    }
});

const SeasonPassRewardList& SeasonPassRewardList::Instance() {
    // The table itself stays as it was loaded; only this copy has the added rewards.
    static const SeasonPassRewardList complete = [] {
        SeasonPassRewardList list = Table<SeasonPassRewardList>("progress/season");
        list.GenerateSuperPremiumRewards();
        return list;
    }();
    return complete;
}

void SeasonPassRewardList::GenerateSuperPremiumRewards() {
    for (SeasonPassReward& level : rewards) {
        if (!level.superPremiumReward) level.superPremiumReward = level.premiumReward;
        if (level.poolPremiumReward.empty()) continue;
        level.poolSuperPremiumReward.clear();
        // The order of the premium pool is kept, so a choice by month picks the same item in both
        // rows: 5 of it for premium, 10 for super premium.
        for (const RewardInfo& reward : level.poolPremiumReward)
            level.poolSuperPremiumReward.push_back(
                {.reward = reward.reward, .quantity = 2 * reward.quantity});
    }
}

}  // namespace game
