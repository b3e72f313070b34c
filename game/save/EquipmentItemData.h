/*
 * Describes a piece of equipment as the save holds it: the data of any item, extended with an id
 * of its own, a level, a rarity and rolled stats. Ships refer to a piece by id alone, so its stats
 * stay here and are looked up when a ship gathers them. Each stat pairs a kind from the enum with
 * its present value and the value it started from.
 */
#pragma once
// One owned weapon, garment or jewel: worn by ships, made stronger by giving up others.

#include <string>
#include <vector>

#include "game/save/ItemData.h"

namespace game {

// Kinds come in numbered blocks: 0 to 2, 20 to 37 and 50 to 66. The first of each later block is
// given its number and the rest count on from it, so a kind inserted in the middle shifts those
// after it, while one added at the end of a block moves nothing.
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
// The names are listed separately from the enum, so a new kind has to be entered in both places to
// have a name.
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
    FIELDS(EquipmentItemStatData, id, Key(value, "_value"), baseValue)
};

// The infoId from ItemData decides which slot of a ship the piece fits, while id tells it from
// other pieces of the same kind.
struct EquipmentItemData : ItemData {
    bool isNew = true;  // the player has not looked at it yet
    std::string id;     // given by the inventory
    int level = 0;
    Rarity rarity = Rarity::Common;
    EquipmentItemStatData primaryStat;
    // A ship's stat list takes these right after the primary stat of the same piece.
    std::vector<EquipmentItemStatData> substats;
    MORE_FIELDS(EquipmentItemData, ItemData, isNew, id, level, rarity, primaryStat, substats)
};

}  // namespace game
