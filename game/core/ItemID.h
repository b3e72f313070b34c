#pragma once
// Every reward, price, inventory entry and store package is named by an item id. The numbers are in the
// players' saves; ids of one kind lie together, so most of what is asked about an id follows from its number.

#include "engine/base/Type.h"
#include "game/core/Kinds.h"

namespace game {

// Long runs of like items have no constants of their own: Equipment_Weapon_07 is 107.
enum class ItemID : int32_t {
    none = -1,
    gold = 0,
    diamond,
    bronzeKey,
    exp,
    socialPoint,
    stamina,
    vipPoint,
    battlePass,
    trophy,
    medal,
    SoulStone_Tamblet_00 = 10,
    SoulStone_Tamblet_Bluetooth = 20,
    GenericShipPart = 95,
    RandomSoultone = 97,
    mountLegendary00SoulStone,
    originalMountSoulStone,
    Equipment_Weapon_00 = 100,
    Equipment_Clothes_00 = 200,
    Equipment_Jewelry_00 = 300,
    EQUIPMENT_RANDOM = 499,
    EventItemA = 500,
    petEgg1 = 1000,
    petEgg2,
    equipmentEgg1,
    equipmentEgg2,
    socialEgg,
    petLegendaryEgg,
    equipmentLegendaryEgg,
    petEggFire,
    petEggWood,
    petEggWater,
    silverEgg,
    goldEgg,
    MagicalEgg,
    SuperMagicalEgg,
    petEgg3 = 1050,
    equipmentEgg3,
    shipShardChest1,
    Shard_Kinnabel_00 = 2000,
    goldCollected = 10000,
    endlessModeTicket = 10003,
    equipmentBox,
    ConsumableSpecialSkill,
    ConsumableX2Exp,
    Shard_Kinnabel_PetFoodExp = 11000,
    Shard_Kinnabel_PetFoodSkill,
    RemoveAds = 12000,
    Sorvick = 12500,
    PetRare10,
    SeasonPoint,
    GoldPerk,
    RevivePerk,
    EggHatchPerk,
    EggChangeDropRatePerk,
    DoublePetEXPPerk,
    FreeDailyShopRefreshPerk,
    IncreaseUpgradeEquipmentSuccessRatePerk,
    Velloc,
    IAP_PACKAGE_DAILY_OFFER_1 = 20001,
    IAP_PACKAGE_LOGIN_PACK_1 = 20009,
    IAP_PACKAGE_DIAMOND_PACK_1 = 20012,
    IAP_PACKAGE_PIGGY_BANK = 20018,
    IAP_PACKAGE_GAME_OFFER_1,
    IAP_PACKAGE_BATTLE_PASS = 20025,
    IAP_PACKAGE_SHIP_03_03STAR,
    IAP_PACKAGE_SHIP_04_02STAR,
    IAP_PACKAGE_SHIP_05_02STAR,
    IAP_PACKAGE_SHIP_06_01STAR,
    IAP_PACKAGE_STARTER_PACK_1,
    IAP_PACKAGE_WEEKLY_OFFER_1 = 20033,
    IAP_MAX_VALUE_ENUM = 20041,
    SHIP_MIN_VALUE = 30000,
    SHIP_03_03_STAR,
    SHIP_04_02_STAR,
    SHIP_05_02_STAR,
    SHIP_06_01_STAR,
    SHIP_MAX_VALUE,
    SPEED_UP_PATROL_LIMIT,
    REMOVE_RV_ADS,
    DailyDiamond,
};
const EnumNames& NamesOf(ItemID);

enum class ItemType { MountSoulStone, Weapon, Clothes, Jewelry, Letter, PetShard, Egg, Other };
ENUM_NAMES(ItemType, MountSoulStone, Weapon, Clothes, Jewelry, Letter, PetShard, Egg, Other)

ItemType ItemTypeForId(ItemID id);

constexpr bool IsItemWithin(ItemID id, ItemID first, ItemID last) { return id >= first && id <= last; }
constexpr bool IsItemAConsumable(ItemID id) {
    return id == ItemID::ConsumableSpecialSkill || id == ItemID::ConsumableX2Exp;
}
constexpr bool IsItemAPerk(ItemID id) {
    return IsItemWithin(id, ItemID::GoldPerk, ItemID::IncreaseUpgradeEquipmentSuccessRatePerk);
}
constexpr bool IsItemACollectibleReward(ItemID id) { return id != ItemID::none && !IsItemAPerk(id); }
constexpr bool IsItemTimeEggChest(ItemID id) {  // hatches in a nest
    return IsItemWithin(id, ItemID::silverEgg, ItemID::SuperMagicalEgg);
}
constexpr bool IsItemAnEquipmentEgg(ItemID id) {
    return id == ItemID::equipmentEgg1 || id == ItemID::equipmentEgg2 ||
           id == ItemID::equipmentLegendaryEgg || id == ItemID::equipmentEgg3;
}
constexpr bool IsItemAnEgg(ItemID id) {  // with a pet, or for a nest
    return id == ItemID::petEgg3 || (IsItemWithin(id, ItemID::petEgg1, ItemID::SuperMagicalEgg) &&
                                     id != ItemID::socialEgg && !IsItemAnEquipmentEgg(id));
}
constexpr bool IsShipShardChest(ItemID id) { return id == ItemID::shipShardChest1; }
constexpr bool IsItemSelectableSoulstone(ItemID id) { return id == ItemID::RandomSoultone; }
constexpr bool IsItemAPetShard(ItemID id) {
    return IsItemWithin(id, ItemID::Shard_Kinnabel_00, ItemID{2094}) ||
           IsItemWithin(id, ItemID::Shard_Kinnabel_PetFoodExp, ItemID::Shard_Kinnabel_PetFoodSkill);
}

// Ships and their soul stones, pets and their shards. What has no counterpart gives that of the first ship.
ItemID ItemIdFromMountType(MountType ship);
MountType MountTypeFromItemId(ItemID soulStone);
ItemID ItemIdFromPetType(PetType pet);
PetType PetTypeFromItemId(ItemID shard);

}  // namespace game
