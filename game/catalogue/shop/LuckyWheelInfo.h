#pragma once
// The wheel of prizes: slots of which every other one is rare, each with a few things that it may hold. A new
// wheel is laid out and filled from here. The table is assets/tables/shop/luckyWheel.json.

#include <vector>

#include "game/catalogue/StageGrowth.h"
#include "game/catalogue/items/ItemData.h"
#include "game/core/Chance.h"
#include "game/core/Table.h"

namespace game {

struct ItemLuckyWheelInfo : Weightable {
    enum class Type : int32_t {
        Diamond,
        Gold,
        Wing,  // stamina
        PetShards,
        RareEquipmentChest,
        VipPoints,
        ConsumableSkill,
        ConsumableX2PetExp,
    };
    MEMBER_ENUM_NAMES(Type, Diamond, Gold, Wing, PetShards, RareEquipmentChest, VipPoints, ConsumableSkill,
                      ConsumableX2PetExp)

    Type myType{};
    int quantity = 1;
    StageGrowth growth;
    MORE_FIELDS(ItemLuckyWheelInfo, Weightable, myType, quantity, growth)
};

struct LuckyWheelSlotInfo : Weightable {  // which is how likely the wheel stops there
    bool isRare = false;
    std::vector<ItemLuckyWheelInfo> poolItem;
    MORE_FIELDS(LuckyWheelSlotInfo, Weightable, isRare, poolItem)
};

struct PetShardInLuckyWheelInfo : Weightable {
    ItemID petShardInfoId = ItemID::none;
};

struct LuckyWheelInfo {
    int refreshPrice = 0;         // in diamonds, for a new wheel before it is free
    int refreshTimeLeft = 28800;  // seconds between new wheels that cost nothing
    int maxSpin = 0;              // of one wheel
    int spinCost = 0;             // in diamonds
    int numberOfFreeRollPerDay = 0;
    int maxAdsPerDay = 0;     // turns for a video
    int delayBetweenAds = 0;  // seconds
    std::vector<LuckyWheelSlotInfo> listSlot;

    // Shards of pets that are equally likely, by the numbers of the pets.
    struct PetShards : Weightable {
        std::vector<int> pets;
        MORE_FIELDS(PetShards, Weightable, pets)
    };
    std::vector<PetShards> petShards;
    FIELDS(LuckyWheelInfo, refreshPrice, refreshTimeLeft, maxSpin, spinCost, numberOfFreeRollPerDay,
           maxAdsPerDay, delayBetweenAds, listSlot, petShards)

    static const LuckyWheelInfo& Instance();

    // The slots in a new order: rare ones and others by turns, and as often one kind first as the other.
    std::vector<int> GetListSlotIndex() const;
    // A prize for each of these slots. Shards are of different pets as long as there are enough.
    std::vector<StackableItemData> GetListItemInfo(const std::vector<int>& listSlotIndex) const;

    using PetShardPool = std::vector<PetShardInLuckyWheelInfo>;
    PetShardPool GetMyPoolPetShardInfo() const;
    static ItemID GetPetShardIdFromPool(PetShardPool& left);  // takes it out; none when nothing is left
};

}  // namespace game
