/*
 * Burns for its time and strikes through contacts. Burn grows the hole, counts timeLeft and
 * untilHit down, then shrinks and ends it; meanwhile OnContactStay reads isBurning and untilHit to
 * see whether a strike is due.
 */
#include "game/fight/combat/effects/areas/FireHoleController.h"

#include "engine/motion/Smooth.h"
#include "engine/motion/Tween.h"
#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

DESCRIBE(FireHoleController) { AUTHORED(timeDuration, deltaTimeDamaged, radius); }

void FireHoleController::SetUpExplode() {
    ExplosionController::SetUpExplode();
    StartRoutine(Burn());
}

void FireHoleController::PutOut() {
    // Ends the loop in Burn at its next check; the shrinking then takes 0.1 seconds instead of
    // 0.3.
    timeLeft = 0;
    timeToVanish = 0.1f;
}

Routine FireHoleController::Burn() {
    GetObject().SetLocalScale(0);
    ScaleTo(*this, radius, 0.5f).Ease(Ease::OutBack);
    isBurning = true;
    untilHit = deltaTimeDamaged;
    timeToVanish = 0.3f;
    for (timeLeft = timeDuration; timeLeft > 0; timeLeft -= FrameDelta()) {
        untilHit -= FrameDelta();
        co_await NextStep();
    }
    isBurning = false;
    co_await ScaleTo(*this, 0, timeToVanish);
    SelfDestruction();
}

void FireHoleController::OnContactStay(Collider&, Collider& other) {
    if (!isBurning || untilHit > 0) return;
    auto* enemy = other.FindOwner<IEnemyController>();
    if (!enemy) return;
    // One wait for all: at 0.2 seconds, three enemies inside share about five hits a second.
    untilHit = deltaTimeDamaged;
    enemy->SetUpHit(bulletInfo, Position());
    bulletInfo.hasSetCritical = false;  // each hit rolls anew
}

}  // namespace game
