/*
 * Listens to the run's enemy-death callback while the pet is enabled, and passes a death on to the
 * subclass only if the pet is installed.
 */
#include "game/fight/pets/PetKillCounter.h"

#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(PetKillCounter) {}

void PetKillCounter::OnEnabled() {
    if (GamePlayManager* run = GamePlayManager::Current())
        run->callbackManager.callbackEnemyDie.Set(this, [this] {
            if (isInstalled) SetCountEnemiesDie();
        });
}
void PetKillCounter::OnDisabled() {
    if (GamePlayManager* run = GamePlayManager::Current()) run->callbackManager.callbackEnemyDie.Remove(this);
}

}  // namespace game
