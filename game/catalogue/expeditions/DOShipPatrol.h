#pragma once
// The patrol: ships that stay at home bring something every hour, more kinds of it and faster the more stars
// all of them have. The table is assets/tables/expeditions/shipPatrol.json.

#include <vector>

#include "game/catalogue/items/EquipmentItemData.h"
#include "game/core/ItemID.h"
#include "game/core/Table.h"

namespace game {

struct DOShipPatrolRewardData {
    ItemID id = ItemID::none;
    float speed = 0;      // of them in an hour
    int maxQuantity = 0;  // the most that wait to be collected
    FIELDS(DOShipPatrolRewardData, id, speed, maxQuantity)
};

struct DOShipPatrolLevel {
    int numberOfStar = 0;  // of all ships
    std::vector<DOShipPatrolRewardData> rewardDatas;
    FIELDS(DOShipPatrolLevel, numberOfStar, rewardDatas)
};

// What a piece of equipment turns out to be.
struct DOShipPatrolEquipmentRewardsPoolData {
    ItemID id = ItemID::none;
    Rarity rarity{};
    float weight = 0;
    FIELDS(DOShipPatrolEquipmentRewardsPoolData, id, rarity, weight)
};

struct DOShipPatrol {
    std::vector<DOShipPatrolLevel> listLevel;
    std::vector<DOShipPatrolEquipmentRewardsPoolData> equipmentsPool;
    FIELDS(DOShipPatrol, listLevel, equipmentsPool)

    static const DOShipPatrol& Instance();
    int GetMinimumActiveIndex(ItemID id) const;  // the first level that has it; without any, the last
};

}  // namespace game
