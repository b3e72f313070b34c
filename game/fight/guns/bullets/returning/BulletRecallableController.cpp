/*
 * Moves as its base class does, but halts at its destination or at the edge of the view. There it
 * waits for Recall, which carries it to its gun and ends it. Without an active gun it ends by
 * itself.
 */
#include "game/fight/guns/bullets/returning/BulletRecallableController.h"

#include "engine/motion/Tween.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

DESCRIBE(BulletRecallableController) {}

void BulletRecallableController::OnStep() {
    BulletController::OnStep();
    const IGunController* gun = bulletInfo.whichGun.Get();
    if (isInstalled && !(gun && gun->IsActive())) return SelfDestruction();  // nobody calls it any more
    if (GetState() != State::move) return;
    const Vec2 at = Position();
    // Negative when the way on leads away from the view: 2 up to go and 1 down to the view give
    // -2.
    if (Dot(destination - at, NearestInBattle(at, 0.5f) - at) < 0) Halt();
}

void BulletRecallableController::Recall() {
    if (!isInstalled || !bulletInfo.whichGun) return;
    Halt();
    MoveTo(*this, bulletInfo.whichGun->Position(), speed > 0 ? 1 / speed : 0)
        .Ease(Ease::InQuad)
        .Then(this, [this] { SelfDestruction(); });
}

}  // namespace game
