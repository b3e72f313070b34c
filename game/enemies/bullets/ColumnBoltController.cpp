/*
 * Strikes once in a column through the ship's position, then destroys itself when the clip has
 * played. The place is chosen only at the start, so the ship can move out of it.
 */
#include "game/enemies/bullets/ColumnBoltController.h"

#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(ColumnBoltController) { AUTHORED(animator); }

void ColumnBoltController::SetUpMove(Ease) {
    const GamePlayManager* run = GamePlayManager::Current();
    GetObject().SetAngle(0);
    // Without a run or a ship it keeps its own x.
    GetObject().JumpTo({run && run->ship ? run->ship->Position().x : Position().x, 0});
    StartRoutine(Strike());
}

Routine ColumnBoltController::Strike() {
    animator->Play("Strike");
    co_await animator->Played("Strike");
    BulletController::SelfDestruction();
}

}  // namespace game
