/*
 * Holds the values of one shot and works out what a strike does with them. Init copies them from a
 * gun or from another shot. The struck side asks GetTotalDamage for the damage and reports back
 * through HitEnemy and KillEnemy, which tell the gun and the carrier. HitEnemy also counts the hit
 * and may strengthen the shot, so the order matters: damage asked for after a report can be
 * higher. Finish reports a miss if that count is still 0.
 */
#include "game/fight/guns/bullets/IBulletInfo.h"

#include "game/core/Chance.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/team/CharactorParameterBonus.h"

namespace game {

// A beam would grow without an end, by burning the same one again and again.
static bool GrowsWithHits(const BulletKind& kind) {
    return !kind.canExplode && kind.style != BulletKind::BulletStyle::Laser;
}

void IBulletInfo::Init(IGunController& gun, IBulletCarrier* by, bool tells) {
    isInstalled = true;
    carrier = by;
    tellsGun = tells;
    growsWithHits = tells && GrowsWithHits(*this);
    whichGun = &gun;
    whoShot = gun.whoShot;
    parameterBonusFromHost = gun.parameterBonusFromHost;
    hasSetCritical = false;
    // These are copies, so a gun that changes later doesn't alter a shot in flight until Init is
    // called for it again.
    valueDetail = {.element = gun.CurrentElementOfBullet(),
                   .damageBasic = gun.Current(GunValue::damage),
                   .armorPierceDamage = gun.Current(GunValue::armorPierceDamage),
                   .criticalChance = gun.Current(GunValue::criticalChance),
                   .criticalDamageRatio = gun.CurrentCriticalDamageRatio(),
                   .freezingChance = gun.Current(GunValue::freezingChance),
                   .timeFreezing = gun.Current(GunValue::timeFreezing),
                   .slowChance = gun.Current(GunValue::slowChance),
                   .timeSlow = gun.Current(GunValue::timeSlow),
                   .percentSpeedSlow = gun.Current(GunValue::percentSpeedSlow),
                   .poisonChance = gun.Current(GunValue::poisonChance),
                   .timePoison = gun.Current(GunValue::timePoison),
                   .damagePoison = gun.Current(GunValue::damagePoison),
                   .burnChance = gun.Current(GunValue::burnChance),
                   .timeBurn = gun.Current(GunValue::timeBurn),
                   .percentDamageBonusWhenBurn = gun.Current(GunValue::percentDamageBonusWhenBurn),
                   .canParalyzed = gun.gunValueDetail.canParalyzed,
                   .knockBackInfo = gun.isInstalled ? gun.gunValueDetail.knockBackInfo : KnockBackInfo()};
    damageAtStart = valueDetail.damageBasic;
}

void IBulletInfo::Init(const IBulletInfo& other, IBulletCarrier* by, bool tells) {
    // The kind is copied first, because GrowsWithHits reads it below.
    static_cast<BulletKind&>(*this) = other;
    isInstalled = true;
    carrier = by;
    tellsGun = tells;
    growsWithHits = tells && GrowsWithHits(*this);
    whoShot = other.whoShot;
    whichGun = other.whichGun;
    parameterBonusFromHost = other.parameterBonusFromHost;
    hasSetCritical = other.hasSetCritical;
    // A roll that was made goes along with the copy. If the other shot rolled 30, an explosion
    // made from it is judged by 30 too.
    criticalRoll = other.criticalRoll;
    valueDetail = other.valueDetail;
    // Growth starts from what the other has by now: copied at a damage of 120, this shot grows by
    // shares of 120.
    damageAtStart = valueDetail.damageBasic;
}

void IBulletInfo::ResetData() {
    isInstalled = hasSetCritical = isCritical = tellsGun = growsWithHits = false;
    carrier = nullptr;
    // Init leaves the count alone, so it has to be cleared here. A shot that is filled again
    // without a reset, as PulseAmmoController does in Refill, keeps its hits.
    countEnemyHit = 0;
    whoShot = nullptr;
    whichGun = nullptr;
    parameterBonusFromHost = nullptr;
}

void IBulletInfo::SetCritical() {
    if (hasSetCritical) return;
    hasSetCritical = true;
    criticalRoll = static_cast<uint8_t>(Chance().Below(100));
}

// ---- damage

float IBulletInfo::GetTotalDamage(IEnemyController& target, Vec2 posOfHit, bool getArmorPierceDamage) {
    const float basic =
        std::max(getArmorPierceDamage ? valueDetail.armorPierceDamage : valueDetail.damageBasic, 1.0f);
    const TargetBonus bonus = BonusAgainst(target, basic);
    // Sudden death takes exactly the health that is left; element, critical hits and spread no
    // longer count.
    if (bonus.suddenDeath) return target.hp;

    const float damage = (basic + bonus.damage) * ElementFactor(target);
    // Each full hundred is a certain critical hit; what is left over is the chance of one more.
    const float chance = valueDetail.criticalChance + bonus.criticalChance;
    SetCritical();
    // With a chance of 250 and a roll of 30 there are two certain criticals, and the 50 left over
    // beats 30 for a third. At a ratio of 0.5 a damage of 100 then becomes 100 * (1 + 3 * 0.5) =
    // 250. A negative chance gives none.
    int criticals = std::max(static_cast<int>(chance / 100), 0);
    if (std::fmod(chance, 100.0f) > criticalRoll) ++criticals;
    isCritical = criticals > 0;
    if (chance > 0 && chance >= criticalRoll) ShowEffectCritical(nullptr, posOfHit);

    float total = damage * (1 + static_cast<float>(criticals) * valueDetail.criticalDamageRatio);
    // Ordinary damage varies by up to 30 percent, so 250 ends between 175 and 325. Armor piercing
    // damage has no such spread. Both are rounded up and are at least 1.
    if (!getArmorPierceDamage) total *= Chance().Between(0.7f, 1.3f);
    return std::max(std::ceil(total), 1.0f);
}

float IBulletInfo::ElementFactor(IEnemyController& target) const {
    const bool better = Beats(valueDetail.element, target.element),
               worse = Beats(target.element, valueDetail.element);
    if (!better && !worse) return 1;
    if (target.canBoostElemental) target.ShowElementBoost(better);
    // A boosted enemy takes 1.6 or 0.4 times the damage, another one 1.3 or 0.7 times.
    const float change = target.canBoostElemental ? 0.6f : 0.3f;
    return better ? 1 + change : 1 - change;
}

IBulletInfo::TargetBonus IBulletInfo::BonusAgainst(IEnemyController& target, float damage) const {
    TargetBonus bonus;
    const CharactorParameterBonus* host = parameterBonusFromHost.get();
    // Without a host there is no bonus at all, and no sudden death either.
    if (!host) return bonus;
    float percent = 0;
    // Percentages are added up and applied once at the end: 20 and 30 on a damage of 100 give 50
    // more, not 56. Critical chances are added as points.
    const auto add = [&](float percentDamage, float criticalChance = 0) {
        percent += percentDamage;
        bonus.criticalChance += criticalChance;
    };
    if (Beats(valueDetail.element, target.element)) add(host->percentDamageBonusWhenEnemyHasElementalAbuse);
    switch (target.element) {
        case Element::fire:
            add(host->percentDamageBonusVsFireMonster, host->criticalChanceBonusVsFireMonster);
            break;
        case Element::water:
            add(host->percentDamageBonusVsWaterMonster, host->criticalChanceBonusVsWaterMonster);
            break;
        case Element::wood:
            add(host->percentDamageBonusVsWoodMonster, host->criticalChanceBonusVsWoodMonster);
            break;
        case Element::unknown:
            break;
    }
    if (target.IsFreeze() || target.IsSlow() || target.IsPoisoned() || target.IsBurned())
        add(host->percentDamageBonusWhenEnemyIsUnbenefitcal);
    if (target.IsWeak()) add(host->percentDamageBonusWhenEnemyIsWeak);
    constexpr float close = 4;
    // Comparing squares spares the root: within 4 units means at most 16. Negative bonuses count
    // as 0 here and at the first hit, unlike those above.
    if (whoShot && (whoShot->Position() - target.Position()).LengthSquared() <= close * close)
        add(std::max(host->percentDamageBonusWhenEnemyClose, 0.0f),
            std::max(host->criticalChanceBonusWhenEnemyClose, 0.0f));
    const float hpLeft = target.RatioCurrentHp();
    // The first hit is told by full health, not by a count, so an enemy whose ratio is back at 1
    // gives the bonus again.
    if (hpLeft == 1)
        add(std::max(host->percentDamageBonusAtFirstHit, 0.0f),
            std::max(host->criticalChanceBonusAtFirstHit, 0.0f));
    bonus.damage = percent * damage / 100;
    // A setting of 10 kills at a tenth of the health or less. Zero or below turns it off, and
    // bosses are exempt.
    bonus.suddenDeath = !target.IsBoss() && host->killIfPercentHpOfEnemyRemain > 0 &&
                        hpLeft <= host->killIfPercentHpOfEnemyRemain / 100;
    return bonus;
}

// ---- what became of it

void IBulletInfo::HitEnemy(Object& struck) {
    // Counted before anybody is told, and also when the gun isn't, so the callbacks and Finish see
    // this hit.
    ++countEnemyHit;
    if (tellsGun && whichGun && reports != Reports::nothing) whichGun->callbackHitEnemy(struck, *this);
    if (carrier) carrier->OnEnemyHit(*this, struck);
    // Growth comes last, so the gun and the carrier still see the values that this hit was made
    // with. If the carrier has reset the shot meanwhile, growsWithHits is false and nothing grows.
    if (growsWithHits) GrowForNextTarget();
}

// A shot that goes on gets stronger with each enemy that it has hit.
void IBulletInfo::GrowForNextTarget() {
    const CharactorParameterBonus* host = parameterBonusFromHost.get();
    if (!host) return;
    // The step is a share of the damage at the start, so growth is even: 100 with 20 percent goes
    // to 120, 140, 160, and not to 144 at the second.
    if (host->percentDamageBonusToNextTarget > 0)
        valueDetail.damageBasic += damageAtStart * host->percentDamageBonusToNextTarget / 100;
    if (host->criticalChanceBonusToNextTarget > 0) {
        valueDetail.criticalChance += host->criticalChanceBonusToNextTarget;
        // The chance has changed, so the next damage rolls anew instead of using the old roll.
        hasSetCritical = false;
    }
}

void IBulletInfo::KillEnemy(IEnemyController& killed) {
    if (tellsGun && whichGun) whichGun->callbackKillEnemy(killed);
    if (carrier) carrier->OnEnemyKilled(*this, killed);
}

void IBulletInfo::ShotHitEffectCondition() {
    if (tellsGun && whichGun) whichGun->callbackShotHitEffectConditionBefore();
}
void IBulletInfo::ShotMissEffectCondition() {
    if (tellsGun && whichGun) whichGun->callbackShotMissEffectConditionBefore();
}
void IBulletInfo::ShowEffectHit(Object* target, Vec2 posOfHit) {
    if (carrier) carrier->AddEffectHit(*this, target, posOfHit);
}
void IBulletInfo::ShowEffectCritical(Object* target, Vec2 posOfHit) {
    if (carrier) carrier->AddEffectCritical(*this, target, posOfHit);
}
void IBulletInfo::CreateExplosion(Object* target, Vec2 posOfHit) {
    if (carrier && canExplode) carrier->AddEffectExplode(*this, target, posOfHit);
}
void IBulletInfo::SelfDestruction() {
    if (carrier) carrier->RemoveShot(*this);
}

void IBulletInfo::Finish() {
    if (!isInstalled) return;
    // Cleared before the callback, so that a second Finish, even one called from within it,
    // reports nothing.
    isInstalled = false;
    const bool isMissed = countEnemyHit == 0 && reports == Reports::hitsAndMisses;
    if (isMissed && tellsGun && whichGun) whichGun->callbackShotMiss();
}

}  // namespace game
