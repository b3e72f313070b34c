/*
 * Moves a thrown monster under gravity until it has dropped out of view. SetFall has to come
 * before Install, which turns the throw, or else the template's values, into velocity and fall.
 * StartMove or a retreat then sets isFlying, without which Fly does nothing. OnReturned forgets
 * the throw, so the next use starts from the template again.
 */
#include "game/fight/enemies/free/FallingMonsterController.h"

#include "engine/motion/Smooth.h"
#include "game/core/Chance.h"

namespace game {

DESCRIBE(FallingMonsterController) {
    AUTHORED(moveSpeed, initialDirection, gravity, moveSpeedMultiplierRange, scaleRange, customSpeed,
             startDelay);
}

void FallingMonsterController::SetFall(Vec2 direction, float atSpeed, float withGravity) {
    if (atSpeed > 0) thrown = {direction, atSpeed, withGravity};  // otherwise as its template says
}

void FallingMonsterController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    FreeMonsterController::Install(withHpLevel, withAtkLevel, withIndex);
    const Throw how = thrown.value_or(Throw{initialDirection, moveSpeed, gravity});
    // What is faster also falls faster, along the same curve.
    const float faster = moveSpeedMultiplierRange.Draw(Chance());
    velocity = how.direction.Normalized() * how.speed * faster;
    // Drawn 1.2, an upward speed of 3 and gravity of -10 become 3.6 and -14.4; both rise about
    // 0.45.
    fall = how.gravity * faster * faster;
    GetObject().SetLocalScale(scaleRange.Draw(Chance()));
}

void FallingMonsterController::StartMove() {
    const auto setOff = [this] { isFlying = true; };
    if (startDelay > 0)
        AfterReal(startDelay, setOff);
    else
        setOff();
}

void FallingMonsterController::OnRetreat() {
    FreeMonsterController::OnRetreat();
    isFlying = true;  // its wave is over: it doesn't wait any longer
}

void FallingMonsterController::OnReturned() {
    FreeMonsterController::OnReturned();
    thrown = {};
    flownFor = 0;
    isFlying = false;
}

float FallingMonsterController::GetCustomSpeedMultiplier(float seconds) const {
    // Rows follow one another: with rows of 2 and 3 seconds, second 2.5 leaves 0.5 after the first
    // and falls in the second.
    for (const CustomSpeedByTime& row : customSpeed)
        if ((seconds -= row.totalSec) < 0) return row.speedMultiplier;
    return customSpeed.empty() ? 1 : customSpeed.back().speedMultiplier;
}

void FallingMonsterController::Fly(float seconds) {
    if (!isFlying) return;
    if (IsHeld()) {
        flownFor = 0;  // it sets off anew
        return;
    }
    // Counted in plain frame time, so a slowed monster still goes through its timetable at the
    // usual rate.
    flownFor += FrameDelta();
    velocity.y += fall * seconds;
    // The multiplier stretches the step and leaves velocity as gravity made it.
    SetPosition(Position() + velocity * (GetCustomSpeedMultiplier(flownFor) * seconds));
    velocity = BouncedOffSides(velocity);
    if (HasFallenOut()) DestroyEnemy();
}

}  // namespace game
