/*
 * Whenever it is enabled, signs up for the enemy's death, to create the cloud where the monster is
 * then.
 */
#include "game/fight/enemies/monsters/LeavesCloud.h"

#include "game/fight/combat/effects/EffectManager.h"

namespace game {

DESCRIBE(LeavesCloud) {
    AUTHORED(enemy, fogPrefab);
    NEEDS_RUN();
}

void LeavesCloud::OnEnabled() {
    enemy->callbackDie.Add(this, [this] { EffectManager::CreateEffectPoolOfEnemy(fogPrefab, Position()); });
}

}  // namespace game
