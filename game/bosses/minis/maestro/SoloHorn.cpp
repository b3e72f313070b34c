/*
 * Crosses to the mirrored side of the field while a clip is played again and again to blow the
 * gun.
 */
#include "game/bosses/minis/maestro/SoloHorn.h"

#include "game/guns/base/IGunController.h"

namespace game {

DESCRIBE(SoloHorn) {
    AUTHORED(gun, pause);
    OPERATIONS(Blow);
}

void SoloHorn::Blow() { gun->SetUpShot(); }

Routine SoloHorn::CrossOver(float duration) {
    // Play has no end of its own, so the move decides when this is over; from x = 2 it leads to
    // -2.
    co_await Any({MoveIn(duration, {-Position().x, Position().y}), Play()});
}

Routine SoloHorn::Play() {
    for (;;) {
        myAnimator->Play("Shot");
        co_await WaitForSeconds(pause);
    }
}

}  // namespace game
