/*
 * Passes what one target suffers on to the range's labels. SetDamaged notes the shot's base damage
 * and raises isHit around the base class's call, so a TakeDamage within that call counts as the
 * hit, and one outside it is added up as poison. OnFrame refreshes the status labels only while
 * this target is the last one struck.
 */
#include "game/app/developer/range/MonsterTestController.h"

#include "game/app/developer/range/TestWeaponManager.h"
#include "game/fight/guns/bullets/IBulletInfo.h"

namespace game {

DESCRIBE(MonsterTestController) {}

void MonsterTestController::InstallForTest(bool armored, int place) {
    Install(1, 1, place);
    hasArmor = armored;
    maxHp = hp = health;
    BeginAttack();
}

void MonsterTestController::OnFrame() {
    IEnemyController::OnFrame();
    // Refilled from half, so that the damage of many frames cannot add up to a death.
    if (hp < health / 2) hp = health;
    HitLabels& labels = TestWeaponManager::Current()->labels;
    if (labels.struck != this) return;
    labels.timeFreeze = std::max(status.FreezeLeft(), 0.0f);
    labels.slowSpeed = status.PercentSlow();
    labels.totalPercentDamageBonusByBurned = status.PercentBurn();
}

void MonsterTestController::SetDamaged(IBulletInfo& shot, Vec2 posOfHit) {
    HitLabels& labels = TestWeaponManager::Current()->labels;
    labels.struck = this;
    labels.basicDamage = hasArmor ? shot.valueDetail.armorPierceDamage : shot.valueDetail.damageBasic;
    isHit = true;
    IEnemyController::SetDamaged(shot, posOfHit);
    isHit = false;
}

void MonsterTestController::TakeDamage(IBulletInfo* from, float hpLost) {
    IEnemyController::TakeDamage(from, hpLost);
    HitLabels& labels = TestWeaponManager::Current()->labels;
    if (!isHit) {
        labels.totalDamagedByPoison += hpLost;
        return;
    }
    labels.totalDamage = hpLost;
    // hpLost already holds the bonus, so the bonus is taken back out: at 20 percent, 120 lost
    // gives 120 * 0.2 / 1.2 = 20.
    const float burn = status.PercentBurn() / 100;
    labels.damageBonusByBurned = hpLost * burn / (1 + burn);
}

}  // namespace game
