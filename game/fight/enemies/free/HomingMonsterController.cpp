/*
 * Flies along a heading in degrees, at a speed that keeps growing. SetOff aims at the target at
 * once and goes back to the first speed; after that Fly turns the heading by a limited angle for
 * as long as IsFollowing holds. When that time has run out, the last heading stays, and IsGone
 * ends the flight.
 */
#include "game/fight/enemies/free/HomingMonsterController.h"

#include <limits>

#include "engine/motion/Smooth.h"
#include "game/fight/guns/bullets/IBulletInfo.h"

namespace game {

DESCRIBE(HomingMonsterController) {
    AUTHORED(findTargetController, speed, acceleration, rotSpeed, timeFollowTarget, knockbackRange, time);
}

static constexpr float forEver = std::numeric_limits<float>::infinity();

bool HomingMonsterController::IsFollowing() const {
    // A negative time is no limit, since a finite followedFor is less than infinity. OnRetreat
    // ends even that by setting followedFor to infinity, which isn't less than itself.
    return followedFor < (timeFollowTarget < 0 ? forEver : timeFollowTarget);
}

void HomingMonsterController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    FreeMonsterController::Install(withHpLevel, withAtkLevel, withIndex);
    followedFor = 0;
    AppearAbove();
}

void HomingMonsterController::OnReturned() {
    FreeMonsterController::OnReturned();
    wasHeld = false;
    Face(180);
}

void HomingMonsterController::StartMove() { SetOff(); }

void HomingMonsterController::SetOff() {
    // Past its time of following it keeps the heading and the speed it has gained, even when a
    // hold ends.
    if (!IsFollowing()) return;
    currentSpeed = speed * moveSpeedMultiplierThisLevel;
    const Object* target = findTargetController->FindTarget();
    Face(target ? AngleOf(target->Position() - Position()) : 180);
}

void HomingMonsterController::Face(float towards) {
    constexpr float asDrawn = 180;  // monsters look down
    heading = towards;
    GetObject().SetAngle(heading + asDrawn);
}

// A blow lets it begin anew; a pull or a shock only keeps it from turning.
void HomingMonsterController::OnMovePaceChanged() {
    FreeMonsterController::OnMovePaceChanged();
    // The exchange stores the new state and hands back the old one, so this holds just at the
    // moment of release and not at other changes of pace.
    if (std::exchange(wasHeld, IsHeld()) && !IsHeld() && CanBeHarmed() && state != State::none) SetOff();
}

void HomingMonsterController::Fly(float seconds) {
    if (!IsHeld() && IsFollowing()) {
        followedFor += seconds;
        if (const Object* target = findTargetController->FindTarget())
            Face(AngleTowards(heading, AngleOf(target->Position() - Position()), rotSpeed * seconds));
    }
    // This stands outside the check above, so speed also grows after the following is over. From
    // 2, with an acceleration of 2 and a multiplier of 1, it is 8 after three seconds.
    currentSpeed += acceleration * moveSpeedMultiplierThisLevel * seconds;
    SetPosition(Position() + Direction(heading) * (currentSpeed * seconds));
    if (IsGone()) DestroyEnemy();
}

bool HomingMonsterController::IsGone() const {
    if (state == State::attack) return IsOutOfBattle(Position(), {5, 5});
    // In other states, such as the entrance from above, being outside doesn't end it.
    return state == State::retreat && IsOutOfBattle(BodyCentre(), bodyCharInfo.sizeOnCamera);
}

void HomingMonsterController::OnRetreat() {
    FreeMonsterController::OnRetreat();
    if (timeFollowTarget < 0) followedFor = forEver;  // or its wave would never end
}

void HomingMonsterController::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    FreeMonsterController::SetUpHit(shot, posOfHit);
    if (state != State::attack || IsKnockBack()) return;
    // Struck 0.4 below its position with a knockbackRange of 0.5, it is pushed up by 0.2.
    if (!IsOutOfBattle(BodyCentre(), bodyCharInfo.sizeOnCamera))
        SetUpKnockBack(time, (Position() - posOfHit) * knockbackRange);
}

}  // namespace game
