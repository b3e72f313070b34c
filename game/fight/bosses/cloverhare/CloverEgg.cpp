/*
 * Carries an egg along with its place, and lets it tremble for a while.
 */
#include "game/fight/bosses/cloverhare/CloverEgg.h"

namespace game {

DESCRIBE(CloverEgg) {}

Routine CloverEgg::Ride(Ref<Object> place, float glideDuration) {
    co_await NextStep();
    const Vec2 from = Position();
    for (float share = 0; place; co_await NextStep()) {
        // With a glideDuration of 0.2 and steps of 0.02 at normal pace, the egg arrives after 10
        // steps; from then on the clamp holds it exactly on its place.
        share += FrameTime::step * Pace() * moveSpeedMultiplierThisLevel / glideDuration;
        SetPosition(Lerp(from, place->Position(), Clamp01(share)));
    }
}

Routine CloverEgg::Warn(float duration) {
    static const Symbol warn = "Warn";
    myAnimator->SetBool(warn, true);
    co_await WaitForSeconds(duration);
    myAnimator->SetBool(warn, false);
}

}  // namespace game
