#pragma once
// What is in the chest that some runs bring home and a video opens: gold by what the run earned, and one or
// two things more. The table is assets/tables/offers/runChest.json.

#include <vector>

#include "game/catalogue/StageGrowth.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Chance.h"
#include "game/core/Table.h"

namespace game {

struct GamePlayAdditionalReward : Weightable {
    enum class Type : int32_t {
        Diamond,
        Wing,
        PetShard,
        Soulstone,
        Equipment,
        ConsumableSpecialSkill,
        ConsumableX2Exp
    };
    MEMBER_ENUM_NAMES(Type, Diamond, Wing, PetShard, Soulstone, Equipment, ConsumableSpecialSkill,
                      ConsumableX2Exp)

    Type type = Type::Diamond;
    Range quantity = 1;
    StageGrowth growth;
    MORE_FIELDS(GamePlayAdditionalReward, Weightable, type, quantity, growth)
};

struct GamePlayAdditionalRewardInfo {
    int maxPerDay = 0;
    int delayBetweenEachReward = 0;  // seconds until a run may bring the next one
    Range goldRange = 1;             // times what the run earned
    StageGrowth growth;              // of the gold
    std::vector<GamePlayAdditionalReward> additionalRewards;
    float percentToHave2Reward = 0;  // of them
    FIELDS(GamePlayAdditionalRewardInfo, maxPerDay, delayBetweenEachReward, goldRange, growth,
           additionalRewards, percentToHave2Reward)

    static const GamePlayAdditionalRewardInfo& Instance();

    // The gold is the first; what could not be made is left out.
    std::vector<WSRewardData> GenerateRewards(int goldEarnedInBattle) const;
};

}  // namespace game
