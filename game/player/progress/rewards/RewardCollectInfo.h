#pragma once
// What is in an egg or a chest, and how likely. Whoever opens one asks its table; the tables are
// assets/tables/rewards, named after the item. A draw that must not change when the game is started again
// gets one of the player's saved generators.

#include <vector>

#include "engine/base/Random.h"
#include "game/catalogue/rewards/RewardPools.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Chance.h"
#include "game/core/ItemID.h"

namespace game {

struct GradeRateInfo {
    std::vector<float> levelValue;                           // how likely grade 1, 2 ... is
    int GetGrade(SeededRandom* randomizer = nullptr) const;  // 1 where nothing is likely
    FIELDS(GradeRateInfo, levelValue)
};

struct RewardItemCollectInfo {
    ItemID itemType = ItemID::none;
    float rewardItemDropRate = 100;  // percent; in a chest that gives one of its rows, its weight
    Range rewardItemRdValue = 1;     // how many
    FIELDS(RewardItemCollectInfo, itemType, rewardItemDropRate, rewardItemRdValue)
};

struct RewardCollectInfo {
    float rewardSoulStoneDropRate = 0;  // percent, for stones of the egg's own ship
    Range rewardSoulStoneRdValue;
    std::vector<RewardItemCollectInfo> mainRewardItem;
    float rewardPetDropRate = 0;     // 0 to 1
    std::vector<float> groupRarity;  // how likely a pet of one star is, of two ...
    std::vector<RewardPetCollectInfo> poolRewardPet;
    float rewardEquipmentDropRate = 0;  // 0 to 1
    GradeRateInfo gradeEquipmentRateInfo;
    std::vector<RewardEquipmentCollectInfo> poolRewardEquipment;
    FIELDS(RewardCollectInfo, rewardSoulStoneDropRate, rewardSoulStoneRdValue, mainRewardItem,
           rewardPetDropRate, groupRarity, poolRewardPet, rewardEquipmentDropRate, gradeEquipmentRateInfo,
           poolRewardEquipment)

    static const RewardCollectInfo& Of(ItemID eggOrChest);  // empty for what has none

    // First stars are drawn, then a pet that has so many, which is also its evolution. None when the egg has
    // no pet.
    std::optional<WSPetDetail> GetPetType(SeededRandom* randomizer = nullptr) const;
    ItemID GetEquipmentType(SeededRandom* randomizer = nullptr) const;  // none: no equipment
    // While an event sells eggs: the pet whatever its stars, and the event counts what was drawn.
    PetType GetPetTypeEvent21(SeededRandom* randomizer = nullptr) const;
    ItemID GetEquipmentTypeEvent21(SeededRandom* randomizer = nullptr) const;
};

}  // namespace game
