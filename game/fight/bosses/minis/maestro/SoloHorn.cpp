/*
 * Plays its shot clip over and over while crossing the sky, and reports each blow through onBlow.
 */
#include "game/fight/bosses/minis/maestro/SoloHorn.h"

namespace game {

DESCRIBE(SoloHorn) {
    AUTHORED(pause);
    OPERATIONS(Blow);
}

void SoloHorn::Blow() { onBlow(Position() - Vec2(0, 0.5f)); }

Routine SoloHorn::CrossOver(float duration) {
    // Play has no end of its own, so the arrival ends both: from x -2.2 that is at 2.2.
    co_await Any({MoveIn(duration, {-Position().x, Position().y}), Play()});
}

Routine SoloHorn::Play() {
    for (;;) {
        myAnimator->Play("Shot");
        co_await WaitForSeconds(pause);
    }
}

void SoloHorn::OnReturned() {
    IBossUnderlingController::OnReturned();
    onBlow.Clear();
}

}  // namespace game
