/*
 * Turns the wheel by one of the authored angles, shoots from the mouse that is then lowest and
 * pauses, once for each call from the base class. The wheel needs at least one child, as the
 * search starts from the first.
 */
#include "game/fight/bosses/mouseclock/ClockDial.h"

#include "game/core/AudioManager.h"
#include "game/core/Chance.h"

namespace game {

DESCRIBE(ClockDial) { AUTHORED(turns, rotateSpeed, pause, wheel); }

Routine ClockDial::AttackOnce(Vec2) {
    co_await TurnWheel(PickOne(turns));
    ShootFrom(LowestMouse());
    co_await NextFrame();
    co_await WaitForSeconds(pause);
}

Routine ClockDial::TurnWheel(float by) {
    AudioManager::PlaySound("bossChargeEnergy");
    const float end = wheel->LocalAngle() + by;
    for (float left = std::abs(by); left > 0; co_await NextStep()) {
        left -= rotateSpeed * FrameTime::step * Pace() * moveSpeedMultiplierThisLevel;
        // Set from the end backwards, so that no error adds up: from 0 by 90 with 30 left it
        // stands at 60, by -90 at -60.
        wheel->SetLocalAngle(end - std::copysign(std::max(left, 0.0f), by));
    }
}

// They hold on tight, and keep their heads up.
void ClockDial::OnStep() {
    for (size_t i = 0; i < wheel->ChildCount(); ++i) wheel->Child(i).SetAngle(0);
}

Object& ClockDial::LowestMouse() const {
    size_t lowest = 0;
    for (size_t i = 1; i < wheel->ChildCount(); ++i)
        if (wheel->Child(i).Position().y < wheel->Child(lowest).Position().y) lowest = i;
    return wheel->Child(lowest);
}

}  // namespace game
