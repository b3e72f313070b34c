/*
 * Describes one piece: its kind through ItemData, how far it was upgraded, and the stats it
 * rolled. The methods only read level, rarity and the pieces offered, and change nothing. Level
 * and rarity also serve as numbers in sums and table lookups, so the order of the rarities matters
 * as much as their names.
 */
#pragma once
// One owned weapon, garment or jewel: worn by ships, made stronger by giving up others.

#include <memory>
#include <string>
#include <vector>

#include "game/catalogue/items/ItemData.h"

namespace game {

// The values run from 0 to 2, 20 to 37 and 50 to 66, and only the first of the later groups are
// written out. A stat put in the middle of a group shifts all that follow it there; one added at
// the end of a group moves none.
enum class EquipmentItemStatId : int32_t {
    ShootDancingSabre,
    ShootMagicalBolts,
    ShootPiercingSword,
    IncreaseMountAttack = 20,
    IncreaseMountCriticalRate,
    IncreaseMountAttackSpeed,
    IncreasePetAttack,
    IncreasePetCriticalRate,
    IncreasePetAttackSpeed,
    IncreaseMountDamageVSBoss,
    IncreaseMountCriticalRateVSBoss,
    IncreaseMountFlatAttack,
    IncreaseDamageVsFireMonster,
    IncreaseDamageVsWaterMonster,
    IncreaseDamageVsWoodMonster,
    IncreaseCriticalRateVsFireMonster,
    IncreaseCriticalRateVsWaterMonster,
    IncreaseCriticalRateVsWoodMonster,
    SlowEnemyWhenAttack,
    BurnEnemyWhenAttack,
    PoisonEnemyWhenAttack,
    IncreaseScore = 50,
    IncreaseGold,
    IncreasePetExp,
    Immune,
    DropEggEarlier,
    DecreaseMagicalChestCountdown,
    IncreaseChangeToDropSpecialSkill,
    MonsterNumberIncrease,
    IncreasePercentTimeUseDoubleScore,
    IncreasePercentTimeUseDoubleGun,
    IncreasePercentDamageBonusWhenUseSpecialSkill,
    IncreaseMiningPowerOnEveryLand,
    IncreaseMiningPowerOnFireLand,
    IncreaseMiningPowerOnWaterLand,
    IncreaseMiningPowerOnWoodLand,
    DecreaseMiningTimeByPercent,
    DecreaseMiningTimeByMinune,
};
// TermOfStat builds the key of a stat's text from its name here, so a renamed stat needs its text
// renamed too, odd spellings included.
ENUM_NAMES(EquipmentItemStatId, ShootDancingSabre, ShootMagicalBolts, ShootPiercingSword, IncreaseMountAttack,
           IncreaseMountCriticalRate, IncreaseMountAttackSpeed, IncreasePetAttack, IncreasePetCriticalRate,
           IncreasePetAttackSpeed, IncreaseMountDamageVSBoss, IncreaseMountCriticalRateVSBoss,
           IncreaseMountFlatAttack, IncreaseDamageVsFireMonster, IncreaseDamageVsWaterMonster,
           IncreaseDamageVsWoodMonster, IncreaseCriticalRateVsFireMonster, IncreaseCriticalRateVsWaterMonster,
           IncreaseCriticalRateVsWoodMonster, SlowEnemyWhenAttack, BurnEnemyWhenAttack, PoisonEnemyWhenAttack,
           IncreaseScore, IncreaseGold, IncreasePetExp, Immune, DropEggEarlier, DecreaseMagicalChestCountdown,
           IncreaseChangeToDropSpecialSkill, MonsterNumberIncrease, IncreasePercentTimeUseDoubleScore,
           IncreasePercentTimeUseDoubleGun, IncreasePercentDamageBonusWhenUseSpecialSkill,
           IncreaseMiningPowerOnEveryLand, IncreaseMiningPowerOnFireLand, IncreaseMiningPowerOnWaterLand,
           IncreaseMiningPowerOnWoodLand, DecreaseMiningTimeByPercent, DecreaseMiningTimeByMinune)

enum class Rarity : int32_t { Common, Uncommon, Magical, Rare, Legendary };
ENUM_NAMES(Rarity, Common, Uncommon, Magical, Rare, Legendary)

struct EquipmentItemStatData {
    EquipmentItemStatId id{};
    float value = 0;
    float baseValue = 0;  // as it was rolled; upgrades add fractions of it to the value
    // The value goes by the key _value in data, unlike the member's own name.
    FIELDS(EquipmentItemStatData, id, Key(value, "_value"), baseValue)
};

struct EquipmentItemData : ItemData {
    bool isNew = true;  // the player has not looked at it yet
    std::string id;     // given by the inventory
    // From 0 to levelMax; it is the index into the tables of gold and success rates, which have an
    // entry for each level but the last.
    int level = 0;
    // Its number is how many substats a new piece gets: none for Common, four for Legendary.
    // Upgrades raise it to at least a third of the level.
    Rarity rarity = Rarity::Common;
    EquipmentItemStatData primaryStat;
    // Upgrades add only stats whose id is not in here yet.
    std::vector<EquipmentItemStatData> substats;
    MORE_FIELDS(EquipmentItemData, ItemData, isNew, id, level, rarity, primaryStat, substats)

    // ---- made stronger by giving up to five others, see InventoryData::UpgradeEquipment; what that costs at
    // its level, -1 at the last one
    static constexpr int levelMax = 12;
    using Sacrifices = std::vector<std::shared_ptr<EquipmentItemData>>;
    enum class UpgradeStatus : int32_t {
        Unknown,
        Successful,
        ErrorFromServer,
        MaxLevel,
        NotEnoughGold,
        NotEnoughDiamond,
        NotEnoughEquipmentSacrifice,
        EquipmentSacrificeIsBeingEquipped,
    };
    MEMBER_ENUM_NAMES(UpgradeStatus, Unknown, Successful, ErrorFromServer, MaxLevel, NotEnoughGold,
                      NotEnoughDiamond, NotEnoughEquipmentSacrifice, EquipmentSacrificeIsBeingEquipped)
    bool IsLevelMax() const { return level >= levelMax; }
    int GoldNeedToUpgrade() const;
    // The same 5 at each level from 0 to 11.
    int DiamondNeedToUpgrade() const { return IsLevelMax() ? -1 : 5; }
    // Never above 100, and -1 at the last level whatever is given up. The pieces must not be null.
    float UpgradeSuccessRate(const Sacrifices& sacrifices) const;  // in percent; 0 without any
    int GetSalePrice() const;
};

}  // namespace game
