#include "game/fight/bosses/snowtailor/Claw.h"

#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(Claw) {}

void Claw::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossUnderlingController::Install(withHpLevel, withAtkLevel, withIndex);
    // What homes in on enemies would fly at a shield for the whole fight.
    if (GamePlayManager* run = GamePlayManager::Current()) run->enemyContainer.RemoveEnemy(*this);
}

void Claw::DestroyEnemy() { GetObject().SetActive(false); }

}  // namespace game
