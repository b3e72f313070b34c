/*
 * Moves the monster in a straight line, turning its direction at the sides and top, until it falls
 * out below. Install draws speed and size and settles the direction. SetUpHit sets just two
 * values, speedAfterHit and swollenFor, and Fly works them off over the next frames. OnReturned
 * clears both, and the thrown direction, for the next use.
 */
#include "game/fight/enemies/free/GlidingMonsterController.h"

#include "engine/motion/Smooth.h"
#include "game/core/Chance.h"

namespace game {

DESCRIBE(GlidingMonsterController) { AUTHORED(moveSpeed, moveSpeedRangeMultiplier, scaleRange); }

static constexpr float timeOfSwelling = 0.06f;

void GlidingMonsterController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    FreeMonsterController::Install(withHpLevel, withAtkLevel, withIndex);
    speed = moveSpeed * moveSpeedRangeMultiplier.Draw(Chance());
    GetObject().SetLocalScale(scaleRange.Draw(Chance()));
    direction = thrown;
    // A zero vector counts as not thrown. The direction drawn below isn't normalized, so at a
    // slant of {1, -1} it covers about 1.41 times its speed.
    if (direction != Vec2()) return;
    AppearAbove();
    direction = {Chance().Between(-1, 1), -1};
}

void GlidingMonsterController::OnReturned() {
    FreeMonsterController::OnReturned();
    thrown = {};
    speedAfterHit = 1;
    swollenFor = 0;
    ShowSwelling();
}

void GlidingMonsterController::Fly(float seconds) {
    constexpr float recovery = 0.3f, hurryWhileComing = 4, liftOfHit = 0.02f;
    // It recovers while swollen too: from 0.2 back to 1 takes 0.8 / 0.3, about 2.7 seconds.
    speedAfterHit = std::min(speedAfterHit + recovery * seconds, 1.0f);
    if (swollenFor > 0) {
        const float delta = std::min(FrameDelta(), swollenFor);
        swollenFor -= delta;
        ShowSwelling();
        // The deltas of one undisturbed swelling add up to timeOfSwelling, so the lift comes to
        // 0.02 at any frame rate.
        if (Position().y < BattleArea().max.y)
            SetPosition(Position() + Vec2(0, liftOfHit * delta / timeOfSwelling));
        return;
    }
    if (IsHeld()) return;
    const float hurry = state == State::intro ? hurryWhileComing : 1;
    SetPosition(Position() + direction * (speed * speedAfterHit * hurry * seconds));
    direction = BouncedOffSidesAndTop(direction);
    if (HasFallenOut()) DestroyEnemy();
}

void GlidingMonsterController::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    FreeMonsterController::SetUpHit(shot, posOfHit);
    if (state != State::attack || !CanBeHarmed() || IsKnockBack()) return;
    speedAfterHit = 0.2f;
    swollenFor = timeOfSwelling;
}

void GlidingMonsterController::ShowSwelling() {
    if (!shaker) shaker = GetObject().FindDescendant("shaker");
    if (shaker) shaker->SetLocalScale(1 + 0.4f * swollenFor / timeOfSwelling);
}

}  // namespace game
