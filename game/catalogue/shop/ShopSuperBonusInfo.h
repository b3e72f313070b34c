#pragma once
// The shop's prizes for tickets: what eggs and chests give in tickets, what the week's prizes may be, and
// which of them come sooner. The table is assets/tables/shop/superBonus.json.

#include <vector>

#include "game/catalogue/shop/ShopInfo.h"

namespace game {

enum class ShopSuperBonusRewardType : int32_t {
    Pet5Star,
    Equipment5Star,
    LegendaryChestOrEgg,
    Varrow,
    Soulstone,
    Sorvick,
    DiamondX100,
    Gold,
    DiamondX50,
};
ENUM_NAMES(ShopSuperBonusRewardType, Pet5Star, Equipment5Star, LegendaryChestOrEgg, Varrow, Soulstone,
           Sorvick, DiamondX100, Gold, DiamondX50)

struct PetTypeAndWeight : Weightable {
    PetType petType = PetType::None;
    MORE_FIELDS(PetTypeAndWeight, Weightable, petType)
};
struct MountTypeAndWeight : Weightable {
    MountType mountType = MountType::None;
    MORE_FIELDS(MountTypeAndWeight, Weightable, mountType)
};

struct ShopSuperBonusRewardInfo : Weightable {  // to be drawn next, among those that are left
    ShopSuperBonusRewardType rewardType{};
    int diamondEquivalent = 0;
    MORE_FIELDS(ShopSuperBonusRewardInfo, Weightable, rewardType, diamondEquivalent)
};

struct ShopSuperBonusInfo {
    struct TicketEarnedPerEgg {
        int videoEgg = 0, equipmentChest = 0, petEgg = 0;
        FIELDS(TicketEarnedPerEgg, videoEgg, equipmentChest, petEgg)
    };
    TicketEarnedPerEgg ticketEarnedPerEgg;
    std::vector<int> ticketRequiredForRolling;  // for the first prize of a week, the second ...
    std::vector<ShopSuperBonusRewardInfo> rewardInfos;
    // ---- more weight for pets and ships that the player lacks, or buys parts of; for known equipment
    float petNotUnlockedBonusWeight = 0, petPlayerBuyShardBonusWeight = 0;
    std::vector<PetTypeAndWeight> poolPets;
    float mountNotUnlockedBonusWeight = 0, mountPlayerBuySoulstoneBonusWeight = 0;
    std::vector<MountTypeAndWeight> poolMountSoulstones;
    float unlockedEquipmentWeightMultiplier = 1;
    std::vector<ItemIdAndWeight> poolEquipments;
    FIELDS(ShopSuperBonusInfo, ticketEarnedPerEgg, ticketRequiredForRolling, rewardInfos,
           petNotUnlockedBonusWeight, petPlayerBuyShardBonusWeight, poolPets, mountNotUnlockedBonusWeight,
           mountPlayerBuySoulstoneBonusWeight, poolMountSoulstones, unlockedEquipmentWeightMultiplier,
           poolEquipments)

    static const ShopSuperBonusInfo& Instance();
};

}  // namespace game
