/*
 * Sums up a fighter's bonuses to damage, critical chance and attack speed in two ways. The totals
 * take conditional bonuses from live, so they change with the fight; the estimates take the fields
 * outside live and weigh them by fixed divisors, so they need no fight at all. Add brings in what
 * a ship gives, and ResetData drops that again along with everything in live.
 */
#include "game/fight/team/CharactorParameterBonus.h"

namespace game {

// Bonuses that depend on the enemy, such as percentDamageBonusWhenEnemyClose, aren't in this sum.
// Combo strike and blood thirst enter with what they have reached, not with their limits.
float CharactorParameterBonus::TotalPercentDamageBonus() const {
    return percentDamageBonus + percentDamageBonusFromPowerUp + live.percentDamageBonusWhenFightBoss +
           live.percentDamageBonusAfterUsingSpecialSkill + live.percentDamageBonusWhenBeSurrounded +
           live.percentDamageBonusAfterThreeTimesShot + live.percentDamageBonusWhenHaveManyEnemiesInScreen +
           comboStrikeValueDetail.totalPercentDamageBonus + bloodThirstyValueDetail.totalPercentDamageBonus;
}

float CharactorParameterBonus::TotalCriticalChanceBonus() const {
    return criticalChanceBonus + live.criticalChanceBonusWhenShootMiss +
           live.criticalChanceBonusWhenFightBoss + live.criticalBonusWhenMountStandStill +
           live.criticalChanceBonusInTheMomentAfterUsingSpecialSkill +
           live.criticalChanceBonusAfterUsingSpecialSkill + live.criticalChanceBonusAfterThreeTimesShot;
}

float CharactorParameterBonus::TotalPercentAttackSpeedBonus() const {
    return percentAtkSpeedBonus + berserkValueDetail.totalpercentAtkSpeedBonus +
           live.percentAtkSpeedBonusAfterUsingSpecialSkill +
           live.percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill +
           live.percentAtkSpeedBonusWhenBeBleeding;
}

// The divisor stands for how much a condition is worth. A plain 10, 30 against bosses, 15 for many
// enemies and 20 when surrounded give 10 + 30 / 3 + 15 / 1.5 + 20 / 2 = 40. Combo strike and blood
// thirst count with their limits, and the power-up is left out.
float CharactorParameterBonus::EstimatedPercentDamageBonus() const {
    return killIfPercentHpOfEnemyRemain + percentDamageBonus +
           (percentDamageBonusWhenFightBoss + percentDamageBonusWhenEnemyClose +
            percentDamageBonusWhenEnemyIsWeak + percentDamageBonusWhenEnemyHasElementalAbuse +
            percentDamageBonusAfterThreeTimesShot + comboStrikeValueDetail.limitPercentDamageBonus +
            bloodThirstyValueDetail.limitPercentDamageBonus) /
               3 +
           (percentDamageBonusWhenEnemyIsUnbenefitcal + percentDamageBonusToNextTarget +
            percentDamageBonusWhenHaveManyEnemiesInScreen) /
               1.5f +
           (percentDamageBonusWhenBeSurrounded + percentDamageBonusAfterUsingSpecialSkill +
            percentDamageBonusAtFirstHit) /
               2;
}

// Missed shots and standing still count least: a plain 5 with 10 for misses, 6 against bosses and
// 4 at the first hit gives 5 + 2 + 2 + 2 = 11.
float CharactorParameterBonus::EstimatedCriticalChanceBonus() const {
    return criticalChanceBonus + (criticalChanceBonusWhenShootMiss + criticalBonusWhenMountStandStill) / 5 +
           (criticalChanceBonusWhenFightBoss + criticalChanceBonusWhenEnemyClose +
            criticalChanceBonusToNextTarget + criticalChanceBonusInTheMomentAfterUsingSpecialSkill +
            criticalChanceBonusAfterThreeTimesShot + criticalChanceBonusVsFireMonster +
            criticalChanceBonusVsWaterMonster + criticalChanceBonusVsWoodMonster) /
               3 +
           (criticalChanceBonusAfterUsingSpecialSkill + criticalChanceBonusAtFirstHit) / 2;
}

float CharactorParameterBonus::EstimatedPercentAttackSpeedBonus() const {
    // Berserk counts with its percentAtkSpeedBonus here, not with the total it has reached.
    return percentAtkSpeedBonus + percentAtkSpeedBonusAfterUsingSpecialSkill / 2 +
           (berserkValueDetail.percentAtkSpeedBonus + percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill +
            percentAtkSpeedBonusWhenBeBleeding) /
               3;
}

// Adds to what is there, so a second call with the same ship counts it twice.
void CharactorParameterBonus::Add(const CharacterPetParameterBonus& fromShip) {
    percentDamageBonus += fromShip.percentDamageBonusBuff;
    percentAtkSpeedBonus += fromShip.percentAtkSpeedBonusBuff;
    criticalChanceBonus += fromShip.criticalChanceBonusBuff;
    percentCriticalDamageBonus += fromShip.percentCriticalDamageBonusBuff;
    percentStatusEffectTimeBonus += fromShip.percentStatusEffectTimeBonus;
    percentDamageBonusWhenEnemyHasElementalAbuse += fromShip.percentDamageBonusWhenEnemyHasElementalAbuse;
    percentDamageBonusWhenEnemyIsUnbenefitcal += fromShip.percentDamageBonusWhenEnemyIsUnbenefitcal;
    percentDamageBonusWhenEnemyIsWeak += fromShip.percentDamageBonusWhenEnemyIsWeak;
}

// Starts from default values and carries over six fields; a new field that has to outlast a reset
// must be copied here too. What Add brought in is lost and has to be added again.
void CharactorParameterBonus::ResetData() {
    CharactorParameterBonus fresh;
    fresh.percentDamageBonusFromPowerUp = percentDamageBonusFromPowerUp;
    fresh.percentDamageBonusAtFirstHit = percentDamageBonusAtFirstHit;
    fresh.criticalChanceBonusAtFirstHit = criticalChanceBonusAtFirstHit;
    fresh.percentTimeUseDoubleScoreBonus = percentTimeUseDoubleScoreBonus;
    fresh.percentTimeUseAtkPowerUpBonus = percentTimeUseAtkPowerUpBonus;
    fresh.percentDamageSpecialSkillBonus = percentDamageSpecialSkillBonus;
    *this = fresh;
}

}  // namespace game
