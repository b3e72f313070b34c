/*
 * Makes the fog only if the monster is in its die state when destroyed, so one removed otherwise
 * leaves none.
 */
#include "game/enemies/monsters/Monster30Controller.h"

#include "game/combat/EffectManager.h"

namespace game {

DESCRIBE(Monster30Controller) { AUTHORED(fogPrefab); }

void Monster30Controller::DestroyEnemy() {
    if (state == State::die) EffectManager::CreateEffectPoolOfEnemy(fogPrefab, Position());
    MonsterWithCustomPathController::DestroyEnemy();
}

}  // namespace game
