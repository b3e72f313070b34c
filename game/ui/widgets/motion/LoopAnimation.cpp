/*
 * Starts a clip over at a fixed interval while enabled, and holds the figure at rest otherwise.
 */
#include "game/ui/widgets/motion/LoopAnimation.h"

namespace game {

DESCRIBE(LoopAnimation) { AUTHORED(animator, LoopInterval, AnimKey); }

void LoopAnimation::OnEnabled() {
    Rest();
    StartRoutine(Play());
}

void LoopAnimation::ForceStop() {
    StopRoutines();
    if (animator) Rest();
}

void LoopAnimation::Rest() {
    // The clip is put at its beginning before the animator is switched off, so that the figure
    // freezes there.
    animator->Play(AnimKey);
    animator->SetEnabled(false);
}

Routine LoopAnimation::Play() {
    co_await RealSeconds(0.2);
    animator->SetEnabled(true);
    for (;;) {
        animator->Play(AnimKey);
        co_await Seconds(LoopInterval);
    }
}

}  // namespace game
