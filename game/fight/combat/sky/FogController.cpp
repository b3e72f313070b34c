/*
 * Ends the emission at once and switches the object off two seconds later; calling Stop again
 * during that wait does not prolong it.
 */
#include "game/fight/combat/sky/FogController.h"

namespace game {

DESCRIBE(FogController) {
    AUTHORED(myParticleSystem);
    OPERATIONS(Stop);
}

void FogController::Stop() {
    if (actionStop) return;
    if (myParticleSystem) myParticleSystem->rate = 0;
    actionStop = After(2, [this] { GetObject().SetActive(false); });
}

}  // namespace game
