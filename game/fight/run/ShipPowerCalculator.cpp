/*
 * Estimates a ship's damage per second from saved data alone. The constructor walks the ship's
 * equipment, its unlocked passive skills and the unlocked effects of the player's summoned ships,
 * and adds each to one of a few running sums, nearly all in percent; kinds that no case names add
 * nothing. CalculatorAllDamage then applies these sums to the ship's attack power and its gun's
 * figures, while ElementDamage supplies the share of slowing, burning, poisoning, freezing and
 * knocking back. The sums are filled only during construction, so one calculator serves one ship.
 */
#include "game/fight/run/ShipPowerCalculator.h"

#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/skills/IBonusEffectInfo.h"
#include "game/fight/team/SquadData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

// The ship is held by reference, so the mount detail must exist and outlive the calculator.
ShipPowerCalculator::ShipPowerCalculator(const SquadData& who, const MountData& ownShips)
    : ship(*who.mountDetail), info(ship.Info()) {
    // Wear reads the element through info, so nothing may be gathered without it;
    // CalculatorAllDamage makes the same test and answers 0.
    if (!info) return;
    for (const EquipmentItemStatData& stat : who.equipment) Wear(stat);
    for (const PassiveSkillDetail& skill : ship.passiveSkills)
        if (skill.unLocked) Know(skill.myType, static_cast<float>(skill.level));
    // The measured ship is not left out here: if it is in the list and summoned, its own unlocked
    // effects count too.
    for (const auto& own : ownShips.listMountDetail)
        if (own->hasSummoned)
            for (const BonusEffectDetail& effect : own->bonusEffects)
                if (effect.unLocked) Receive(effect);
}

void ShipPowerCalculator::Wear(const EquipmentItemStatData& stat) {
    using enum EquipmentItemStatId;
    const float value = stat.value;
    switch (stat.id) {
        case ShootDancingSabre:
        case ShootMagicalBolts:
        case ShootPiercingSword:
            // Extra attacks are a percentage of one hit's damage, added per second: a value of 10
            // adds 6.8, which ends up as 0.068 of the damage.
            extraAttacks += 0.68f * value;
            break;
        case IncreaseMountAttack:
            attackPowerBonus += value;
            break;
        case IncreaseMountFlatAttack:
            flatAttackBonus += FlatAttackOf(stat, ship.level);
            break;
        case IncreaseMountAttackSpeed:
            attackSpeedBonus += value;
            break;
        case IncreaseMountCriticalRate:
            criticalRateBonus += value;
            break;
        // What only helps against some counts a third.
        case IncreaseMountDamageVSBoss:
        case IncreaseDamageVsFireMonster:
        case IncreaseDamageVsWaterMonster:
        case IncreaseDamageVsWoodMonster:
            damageBonus += value / 3;
            break;
        case IncreaseMountCriticalRateVSBoss:
        case IncreaseCriticalRateVsFireMonster:
        case IncreaseCriticalRateVsWaterMonster:
        case IncreaseCriticalRateVsWoodMonster:
            criticalRateBonus += value / 3;
            break;
        case SlowEnemyWhenAttack:
            // A status chance from equipment counts only on a ship of the matching element;
            // ElementDamage adds it to the gun's own chance.
            if (info->element == Element::water) slowChance += value;
            break;
        case BurnEnemyWhenAttack:
            if (info->element == Element::fire) burnChance += value;
            break;
        case PoisonEnemyWhenAttack:
            if (info->element == Element::wood) poisonChance += value;
            break;
        default:
            break;
    }
}

void ShipPowerCalculator::Know(PassiveSkillType skill, float level) {
    using enum PassiveSkillType;
    switch (skill) {
        case Fireball:
        case DiagonalIce:
        case HomingLeaves:
            extraAttacks += 14 * level;
            break;
        case WanderingSouls:
            extraAttacks += 70 * level;
            break;
        case SwiftHands:
            attackSpeedBonus += 3.5f * level;
            break;
        case Berserk:
            attackSpeedBonus += 5 * level;
            break;
        case ExploitTheUnbenefitcal:
        case ElementalAbuse:
        case ComboStrike:
        case CloseCombat:
            damageBonus += 5 * level;
            break;
        case GreatAmmunition:
            attackPowerBonus += 5 * level;
            break;
        case Sharpshooter:
            criticalRateBonus += 5 * level;
            break;
        default:
            break;
    }
}

void ShipPowerCalculator::Receive(const BonusEffectDetail& effect) {
    using Type = BonusEffectType;
    using Target = BonusEffectTarget;
    const IBonusEffectInfo* given = effect.Info();
    const Target target = effect.myTarget;
    // This must come before the effect's value is read, as there may be no info behind it.
    if (!given || target == Target::DRONE) return;
    const float value = given->statValue;
    switch (effect.myType) {
        case Type::ATTACK_POWER:
            if (target != Target::TEAM) attackPowerBonus += value;
            break;
        case Type::ATTACK_SPEED:
            if (target != Target::SHIP) attackSpeedBonus += value;
            break;
        case Type::CRIT_RATE:
            criticalRateBonus += value;
            break;
        case Type::CRIT_DAMAGE:
            criticalDamageBonus += value;
            break;
        case Type::STATUS_EFFECT_DURATION:
            if (target != Target::SHIP) elementDamageBonus += value / 2;
            break;
        case Type::ELEMENTAL_DAMAGE:
            if (target != Target::SHIP) damageBonus += value / 3;
            break;
        case Type::STATUS_EFFECT_DAMAGE:
            if (target != Target::TEAM) damageBonus += value / 2;
            break;
        default:
            break;
    }
}

float ShipPowerCalculator::ElementDamage() const {
    const GunInfo& gun = info->gunInfo;
    const auto& [freeze, poison, burn, knock] =
        std::tie(gun.freezeStatusEffect, gun.poisonStatusEffect, gun.burnStatusEffect, gun.knockBackInfo);
    // Each term is chance times worth, in percent of a hit. A total slow chance of 20 gives 0.2 *
    // 0.4 * 250 = 20; a burn chance of 10 with a bonus of 50 gives 0.1 * 0.5 * 150 = 7.5.
    const float eachShot =
        (freeze.CurrentSlowChance() + slowChance) / 100 * 0.4f * 250 +
        (burn.CurrentBurnChance() + burnChance) / 100 * burn.CurrentPercentDamageBonusWhenBurn() / 100 * 150 +
        (poison.CurrentPoisonChance() + poisonChance) / 100 * poison.CurrentDamagePoison() * 0.8f +
        freeze.CurrentFreezingChance() / 100 * 350 + knock.knockBackChance / 100 * knock.knockBackRange * 250;
    // The bonus is added once, not per shot, and the gun's plain speed is used, without
    // attackSpeedBonus.
    return elementDamageBonus + gun.atkSpeed * eachShot;
}

float ShipPowerCalculator::CalculatorAllDamage() const {
    if (!info) return 0;
    // The damage of these two arrives less often than it is shot.
    const float rate = ship.mountType == MountType::Tamblet_05   ? 0.9f
                       : ship.mountType == MountType::Tamblet_06 ? 0.8f
                                                                 : 1;
    const auto raised = [](float percent) { return 1 + percent / 100; };
    // The flat bonus is added last, so no percentage raises it: power 100 with bonuses of 20 and
    // 10 and a flat 5 gives 5 + 100 * 1.2 * 1.1 = 137.
    const float damage =
        flatAttackBonus + ship.CurrentAtkPower() * raised(attackPowerBonus) * raised(damageBonus);
    const float speed = info->gunInfo.atkSpeed * raised(attackSpeedBonus);
    // A fraction that is not capped at 1. Chance 10 with a bonus of 15 gives 0.25; with 60 more
    // critical damage, the speed below is multiplied by 1 + 0.25 * 1.6 = 1.4.
    const float critical = (info->gunInfo.criticalChance + criticalRateBonus) / 100;
    // The rate lowers the gun's hits and their status effects, but not the extra attacks, which do
    // not depend on attack speed either.
    return rate * damage * (speed * (1 + critical * raised(criticalDamageBonus)) + ElementDamage() / 100) +
           damage * extraAttacks / 100;
}

}  // namespace game
