#pragma once
// All that skills, bonus effects, equipment and level-up items add to a ship or pet that shoots. Its guns and
// their shots hold on to the record and read it whenever they work something out, so that a change shows at
// once.
//
// Percentages are of what they raise; chances are points added to a chance in percent.

#include <memory>

#include "game/Game.h"
#include "game/catalogue/SkillValueDetails.h"
#include "game/catalogue/StatusEffectInfo.h"

namespace game {

struct CharacterPetParameterBonus;

struct CharactorParameterBonus {
    // ---- always
    float percentDamageBonus = 0;
    float criticalChanceBonus = 0;
    float percentCriticalDamageBonus = 0;
    float percentAtkSpeedBonus = 0;
    float percentDamageBonusFromPowerUp = 0;  // grows with each level-up item
    float damageBonus = 0;                    // flat, for every bullet

    // ---- while something holds; guns keep the live totals below up to date
    float criticalChanceBonusWhenShootMiss = 0;  // for each miss
    float criticalChanceBonusWhenFightBoss = 0, percentDamageBonusWhenFightBoss = 0;
    float criticalBonusWhenMountStandStill = 0;
    float percentDamageBonusWhenHaveManyEnemiesInScreen = 0;
    float percentDamageBonusWhenBeSurrounded = 0;  // for each enemy around the shooter
    float percentAtkSpeedBonusWhenBeBleeding = 0;  // for each hit that the ship took lately
    float percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill = 0,
          criticalChanceBonusInTheMomentAfterUsingSpecialSkill = 0;
    float percentDamageBonusAfterUsingSpecialSkill = 0, criticalChanceBonusAfterUsingSpecialSkill = 0,
          percentAtkSpeedBonusAfterUsingSpecialSkill = 0;  // again for each use
    float percentDamageBonusAfterThreeTimesShot = 0, criticalChanceBonusAfterThreeTimesShot = 0;
    SkillComboStrikeValueLevelDetail comboStrikeValueDetail;
    SkillBloodThirstyValueDetail bloodThirstyValueDetail;
    SkillBerserkValueLevelDetail berserkValueDetail;

    // ---- against some targets: worked out at each hit
    float percentDamageBonusWhenEnemyClose = 0, criticalChanceBonusWhenEnemyClose = 0;
    float percentDamageBonusWhenEnemyIsUnbenefitcal = 0;  // frozen, slowed, poisoned or burning
    float percentDamageBonusWhenEnemyIsWeak = 0;
    float percentDamageBonusWhenEnemyHasElementalAbuse = 0;  // the shot's element beats its own
    float percentDamageBonusAtFirstHit = 0, criticalChanceBonusAtFirstHit = 0;
    float percentDamageBonusVsFireMonster = 0, criticalChanceBonusVsFireMonster = 0;
    float percentDamageBonusVsWaterMonster = 0, criticalChanceBonusVsWaterMonster = 0;
    float percentDamageBonusVsWoodMonster = 0, criticalChanceBonusVsWoodMonster = 0;
    float killIfPercentHpOfEnemyRemain = 0;  // a hit kills whoever has no more than this left
    // What a shot that goes on gains with each enemy that it has hit.
    float percentDamageBonusToNextTarget = 0, criticalChanceBonusToNextTarget = 0;

    // ---- status effects
    float percentStatusEffectAppearBonus = 0;                // points, for effects that a gun has anyway
    float percentStatusEffectAppearBonusWhenMissBefore = 0;  // the same, for each miss
    float percentStatusEffectTimeBonus = 0;
    FreezeStatusEffectInfo freezeStatusEffectBonus;
    PoisonStatusEffectInfo poisonStatusEffectBonus;
    BurnStatusEffectInfo burnStatusEffectBonus;

    // ---- for the run around the guns
    float percentGetDoubleCoinFromMonster = 0;
    float percentDecreaseSpecialSkillCountdown = 0;
    float percentDamageSpecialSkillBonus = 0;
    float percentGoldCollectedBonus = 0, percentScoreCollectedBonus = 0;
    float percentIncreaseChangeToDropSpecialSkillPowerUp = 0;
    float percentTimeUseDoubleScoreBonus = 0, percentTimeUseAtkPowerUpBonus = 0;
    float percentValueDropEggEarly = 0, percentDecreaseMagicalChestCountdown = 0;

    // How far the bonuses above have come that hold only for a while.
    struct Live {
        float percentStatusEffectAppearBonusWhenMissBefore = 0;
        float criticalChanceBonusWhenShootMiss = 0;
        float criticalChanceBonusWhenFightBoss = 0, percentDamageBonusWhenFightBoss = 0;
        float criticalBonusWhenMountStandStill = 0;
        float percentDamageBonusWhenHaveManyEnemiesInScreen = 0;
        float percentDamageBonusWhenBeSurrounded = 0;
        float percentAtkSpeedBonusWhenBeBleeding = 0;
        float percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill = 0,
              criticalChanceBonusInTheMomentAfterUsingSpecialSkill = 0;
        float percentDamageBonusAfterUsingSpecialSkill = 0, criticalChanceBonusAfterUsingSpecialSkill = 0,
              percentAtkSpeedBonusAfterUsingSpecialSkill = 0;
        float percentDamageBonusAfterThreeTimesShot = 0, criticalChanceBonusAfterThreeTimesShot = 0;
        FIELDS(Live, percentStatusEffectAppearBonusWhenMissBefore, criticalChanceBonusWhenShootMiss,
               criticalChanceBonusWhenFightBoss, percentDamageBonusWhenFightBoss,
               criticalBonusWhenMountStandStill, percentDamageBonusWhenHaveManyEnemiesInScreen,
               percentDamageBonusWhenBeSurrounded, percentAtkSpeedBonusWhenBeBleeding,
               percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill,
               criticalChanceBonusInTheMomentAfterUsingSpecialSkill, percentDamageBonusAfterUsingSpecialSkill,
               criticalChanceBonusAfterUsingSpecialSkill, percentAtkSpeedBonusAfterUsingSpecialSkill,
               percentDamageBonusAfterThreeTimesShot, criticalChanceBonusAfterThreeTimesShot)
    };
    Live live;

    // ---- what guns add to their own values now
    float TotalPercentDamageBonus() const;
    float TotalCriticalChanceBonus() const;
    float TotalCriticalDamageBonus() const { return percentCriticalDamageBonus; }
    float TotalPercentAttackSpeedBonus() const;

    // ---- and on average, each condition weighed by how often it holds
    float EstimatedPercentDamageBonus() const;
    float EstimatedCriticalChanceBonus() const;
    float EstimatedPercentAttackSpeedBonus() const;

    void Add(const CharacterPetParameterBonus& fromShip);

    // For a new run. What the template set for items and first hits stays.
    void ResetData();

    FIELDS(CharactorParameterBonus, percentDamageBonus, criticalChanceBonus, percentCriticalDamageBonus,
           percentAtkSpeedBonus, percentDamageBonusFromPowerUp, damageBonus, criticalChanceBonusWhenShootMiss,
           criticalChanceBonusWhenFightBoss, percentDamageBonusWhenFightBoss,
           criticalBonusWhenMountStandStill, percentDamageBonusWhenHaveManyEnemiesInScreen,
           percentDamageBonusWhenBeSurrounded, percentAtkSpeedBonusWhenBeBleeding,
           percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill,
           criticalChanceBonusInTheMomentAfterUsingSpecialSkill, percentDamageBonusAfterUsingSpecialSkill,
           criticalChanceBonusAfterUsingSpecialSkill, percentAtkSpeedBonusAfterUsingSpecialSkill,
           percentDamageBonusAfterThreeTimesShot, criticalChanceBonusAfterThreeTimesShot,
           comboStrikeValueDetail, bloodThirstyValueDetail, berserkValueDetail,
           percentDamageBonusWhenEnemyClose, criticalChanceBonusWhenEnemyClose,
           percentDamageBonusWhenEnemyIsUnbenefitcal, percentDamageBonusWhenEnemyIsWeak,
           percentDamageBonusWhenEnemyHasElementalAbuse, percentDamageBonusAtFirstHit,
           criticalChanceBonusAtFirstHit, percentDamageBonusVsFireMonster, criticalChanceBonusVsFireMonster,
           percentDamageBonusVsWaterMonster, criticalChanceBonusVsWaterMonster,
           percentDamageBonusVsWoodMonster, criticalChanceBonusVsWoodMonster, killIfPercentHpOfEnemyRemain,
           percentDamageBonusToNextTarget, criticalChanceBonusToNextTarget, percentStatusEffectAppearBonus,
           percentStatusEffectAppearBonusWhenMissBefore, percentStatusEffectTimeBonus,
           freezeStatusEffectBonus, poisonStatusEffectBonus, burnStatusEffectBonus,
           percentGetDoubleCoinFromMonster, percentDecreaseSpecialSkillCountdown,
           percentDamageSpecialSkillBonus, percentGoldCollectedBonus, percentScoreCollectedBonus,
           percentIncreaseChangeToDropSpecialSkillPowerUp, percentTimeUseDoubleScoreBonus,
           percentTimeUseAtkPowerUpBonus, percentValueDropEggEarly, percentDecreaseMagicalChestCountdown,
           Unsaved(live))
};

// What a ship hands on to its pets: added to what each has of its own.
struct CharacterPetParameterBonus {
    float percentDamageBonusBuff = 0, percentAtkSpeedBonusBuff = 0, criticalChanceBonusBuff = 0,
          percentCriticalDamageBonusBuff = 0;
    float percentDamageBonusWhenEnemyIsUnbenefitcal = 0, percentDamageBonusWhenEnemyIsWeak = 0,
          percentDamageBonusWhenEnemyHasElementalAbuse = 0, percentStatusEffectTimeBonus = 0;
    float percentExpBonus = 0;  // at the end of the run

    void ResetData() { *this = {}; }
    FIELDS(CharacterPetParameterBonus, percentDamageBonusBuff, percentAtkSpeedBonusBuff,
           criticalChanceBonusBuff, percentCriticalDamageBonusBuff, percentDamageBonusWhenEnemyIsUnbenefitcal,
           percentDamageBonusWhenEnemyIsWeak, percentDamageBonusWhenEnemyHasElementalAbuse,
           percentStatusEffectTimeBonus, percentExpBonus)
};

}  // namespace game
