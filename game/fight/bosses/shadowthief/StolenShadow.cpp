/*
 * Moves a shadow in two stages: eased glides and turns while it is commanded from outside, then a
 * dive that steers itself. StartDive fixes the heading for good, so any turning must be stopped
 * before it.
 */
#include "game/fight/bosses/shadowthief/StolenShadow.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Smooth.h"

namespace game {

DESCRIBE(StolenShadow) { AUTHORED(animator); }

Tween StolenShadow::Glide(Vec2 to, float duration) { return MoveTo(*this, to, duration).Ease(Ease::Smooth); }

Tween StolenShadow::TurnDown(float duration) { return TurnTo(*this, 180, duration).Ease(Ease::Smooth); }

Routine StolenShadow::TurnAfter(Ref<Object> ship, float degreesPerSecond) {
    // The ship is tested again after each step, so the routine ends by itself once it is gone.
    for (; ship; co_await NextStep()) {
        const float wanted = AngleOf(ship->Position() - Position());
        GetObject().SetAngle(AngleTowards(GetObject().Angle(), wanted, degreesPerSecond * FrameTime::step));
    }
}

void StolenShadow::StartDive(float heading, float acceleration) {
    GetObject().SetAngle(heading);
    StartRoutine(Dive(heading, acceleration));
    StartRoutine(WatchView());
}

// It draws back a little first.
Routine StolenShadow::Dive(float heading, float acceleration) {
    // This loop has no end of its own; WatchView is started beside it for that.
    for (float speed = -0.1f;; co_await NextStep()) {
        speed += acceleration * FrameTime::step;
        SetPosition(Position() + Direction(heading) * (speed * FrameTime::step));
    }
}

}  // namespace game
