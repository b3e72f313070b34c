/*
 * Lets an underling attack and be damaged as soon as it runs, and returns its object when
 * destroyed, if installed.
 */
#include "game/fight/bosses/base/IBossUnderlingController.h"

namespace game {

DESCRIBE(IBossUnderlingController) {}

void IBossUnderlingController::Run() {
    IBossActor::Run();
    state = State::attack;
    canBeDamaged = true;
}

void IBossUnderlingController::DestroyEnemy() {
    if (!isInstalled) return;
    IBossActor::DestroyEnemy();
    GetObject().Return();
}

}  // namespace game
