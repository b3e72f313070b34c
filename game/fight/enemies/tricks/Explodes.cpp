/*
 * Sets off a blast at the monster's place and then kills the monster, unless it is already dying
 * or not yet installed.
 */
#include "game/fight/enemies/tricks/Explodes.h"

#include "game/fight/combat/effects/ExplosionController.h"

namespace game {

DESCRIBE(Explodes) {
    AUTHORED(enemy, explosionPrefab, explosionDamage);
    OPERATIONS(Explode);
    NEEDS_RUN();
}

void Explodes::Explode() {
    if (enemy->state == IEnemyController::State::die || !enemy->isInstalled) return;
    if (ExplosionController* blast = ExplosionManager::CreateExplosion(explosionPrefab, Position())) {
        // With 300 hit points on a base of 200, growth is 1.5 and a damage of 10 becomes 15.
        const float growth = enemy->baseHp > 0 ? enemy->maxHp / enemy->baseHp : 1;
        blast->bulletInfo.valueDetail = {.damageBasic = explosionDamage * growth};
        blast->bulletInfo.isInstalled = true;
    }
    enemy->SetUpDie();
}

}  // namespace game
