/*
 * Strikes at the ship's x as it was on launch, or at its own x when no ship is found.
 */
#include "game/fight/enemies/bullets/ColumnBoltController.h"

#include "game/fight/combat/FindTargetController.h"

namespace game {

DESCRIBE(ColumnBoltController) { AUTHORED(animator); }

void ColumnBoltController::SetUpMove(Ease) {
    const Object* ship = FindTargetController::FindPlayer();
    GetObject().SetAngle(0);
    GetObject().JumpTo({ship ? ship->Position().x : Position().x, 0});
    StartRoutine(Strike());
}

Routine ColumnBoltController::Strike() {
    animator->Play("Strike");
    co_await animator->Played("Strike");
    // Its own SelfDestruction does nothing, so the base's is named to end it.
    BulletController::SelfDestruction();
}

}  // namespace game
