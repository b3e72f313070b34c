/*
 * Turns the sideways movement of each physics step into the pet's angle, through one of two
 * endless routines that StartAttack picks. Both measure with Moved(), which also resets
 * lastPosition, so it must be called just once a step. StopAttack makes the next start swing;
 * Forget goes back to leaning.
 */
#include "game/fight/pets/PetLeaner.h"

#include "engine/motion/Smooth.h"

namespace game {

DESCRIBE(PetLeaner) {
    AUTHORED(unitToAngle, threshold, smoothTimeWhenIdle, smoothTimeWhenMoving, delayBeforeIdle, angleLimit);
}

void PetLeaner::StartAttack() {
    IPetController::StartAttack();
    GetObject().SetAngle(0);
    lastPosition = Position();
    StartRoutine(wasRevived ? Swing() : Lean());
}

void PetLeaner::StopAttack() {
    IPetController::StopAttack();
    wasRevived = true;
    GetObject().SetAngle(0);
}

void PetLeaner::Forget() {
    wasRevived = false;
    GetObject().SetAngle(0);
}

Vec2 PetLeaner::Moved() {
    const Vec2 from = std::exchange(lastPosition, Position());
    return lastPosition - from;
}

Routine PetLeaner::Lean() {
    for (float angle = 0;;) {
        co_await NextStep();
        const float across = Moved().x;
        // Small steps leave the angle as it is and don't add up, since Moved() has already taken
        // them in.
        if (std::abs(across) <= threshold) continue;
        angle = std::clamp(angle - across * unitToAngle * FrameTime::step, -angleLimit, angleLimit);
        GetObject().SetAngle(angle);
    }
}

Routine PetLeaner::Swing() {
    constexpr float topSpeed = 100;  // degrees a second
    float angle = 0, goal = 0, velocity = 0, rested = 0;
    for (;;) {
        co_await NextStep();
        const Vec2 moved = Moved();
        const bool movesAcross = std::abs(moved.x) > threshold;
        rested = movesAcross || std::abs(moved.y) > threshold ? 0 : rested + FrameTime::step;
        const bool isIdle = rested > delayBeforeIdle;
        if (isIdle)
            goal = 0;
        else if (movesAcross && goal == 0)
            goal = std::copysign(angleLimit, -moved.x);
        angle = SmoothedAngle(angle, goal, velocity, isIdle ? smoothTimeWhenIdle : smoothTimeWhenMoving,
                              topSpeed, FrameTime::step);
        GetObject().SetAngle(angle);
    }
}

}  // namespace game
