#pragma once
// A box for enemies that were beaten in endless runs, a few times a day. In GameInformation.

#include <vector>

#include "game/catalogue/items/EquipmentItemData.h"
#include "game/catalogue/rewards/RewardPools.h"
#include "game/core/Chance.h"

namespace game {

struct EquipmentRarityWeight : Weightable {
    Rarity rarity{};
    MORE_FIELDS(EquipmentRarityWeight, Weightable, rarity)
};

struct DailyBattleGiftBoxInfo {
    int max = 3;           // a day
    int limitPoint = 500;  // enemies for each
    Range goldRange, diamondRange, soulstoneRange;
    float soulstoneWeight = 0, equipmentWeight = 0;  // one of the two is in every box
    std::vector<EquipmentRarityWeight> equipmentRarities;
    std::vector<RewardEquipmentCollectInfo> poolRewardEquipment;
    FIELDS(DailyBattleGiftBoxInfo, max, limitPoint, goldRange, diamondRange, soulstoneRange, soulstoneWeight,
           equipmentWeight, equipmentRarities, poolRewardEquipment)
};

}  // namespace game
