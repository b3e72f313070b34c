/*
 * Lets a normal shot run, then calls the saved bullets back after timeToRecall; a negative time
 * leaves that to a caller of Recall.
 */
#include "game/fight/guns/patterns/GunNormalRecallController.h"

#include "game/fight/guns/bullets/returning/BulletRecallableController.h"

namespace game {

DESCRIBE(GunNormalRecallController) { AUTHORED(timeToRecall); }

Routine GunNormalRecallController::FireShot() {
    co_await GunController::FireShot();
    if (timeToRecall < 0) co_return;
    // Counts towards the rest between shots.
    co_await PauseInShot(timeToRecall);
    Recall();
}

// In the middle of a shot, too.
void GunNormalRecallController::SetUpStopShot() {
    GunNormalController::SetUpStopShot();
    if (timeToRecall >= 0) Recall();
}

void GunNormalRecallController::Recall() {
    // Saved bullets of other kinds fail the cast and fly on.
    for (const Spawned<IBulletController>& saved : SavedBullets())
        if (auto* bullet = dynamic_cast<BulletRecallableController*>(saved.Get())) bullet->Recall();
}

}  // namespace game
