/*
 * Flies a shot that is itself a monster. Install takes speed, scale and levels from carrier and
 * run, and has to come first, as Begin refuses without it. One of the SetUp calls then starts the
 * routine that moves it. Its heading is kept in Compass, and MovePace slows or stops it.
 * FlyStraight and Fall end in Finish; Follow has no end of its own and relies on OnFrame to see it
 * leave the view.
 */
#include "game/fight/enemies/bullets/MonsterBulletController.h"

#include "engine/motion/Smooth.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/patterns/GunController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"

namespace game {

DESCRIBE(MonsterBulletController) {
    AUTHORED(compass, findTargetController, autoReTargeting, autoDestroyWhenOutOfCamera, rotSpeed,
             timeFollowTarget, isAffectedByGravity, gravity);
}

// ---- its life

void MonsterBulletController::Install(const BulletController& carrier, Vec2 to) {
    // A second call changes nothing: speed and destination stay as the first carrier gave them.
    if (isInstalled) return;
    const GamePlayManager* run = GamePlayManager::Current();
    const WaveManager* waves = run ? run->waveManager.Get() : nullptr;
    // Outside a run both levels are 1. The index counts down from 1000: a carrier with index 3
    // gives 970.
    Install(waves ? waves->waveHpLevel : 1, waves ? waves->waveAttackLevel : 1,
            1000 - 10 * carrier.indexOfBullet);
    constexpr float slowest = 0.01f;
    // Fall divides its way by this speed; at 0 the time would be infinite and the flight would
    // never finish.
    speed = std::max(carrier.speed, slowest);
    const auto* gun = dynamic_cast<const GunController*>(carrier.bulletInfo.whichGun.Get());
    // What is faster also falls faster, along the same curve.
    gravityMultiplier = gun ? gun->speedOfBulletMultiplierByLevel * gun->speedOfBulletMultiplierByLevel : 1;
    destination = to;
    GetObject().SetLocalScale(carrier.GetObject().LocalScale());
    Compass().SetAngle(GetObject().Angle());
}

void MonsterBulletController::OnReturned() {
    IMonsterController::OnReturned();
    flight = {};
    targetLocked = nullptr;
    isFlying = watchesView = false;
    GetObject().SetLocalScale(1);
    // Without a compass of its own the whole object turns, and its angle is left alone here.
    if (compass) compass->SetLocalAngle(0);
}

void MonsterBulletController::OnFrame() {
    IMonsterController::OnFrame();
    if (!isFlying || !watchesView) return;
    // A size that was never set counts as 2 by 2.
    const Vec2 size = bodyCharInfo.sizeOnCamera == Vec2() ? Vec2(2, 2) : bodyCharInfo.sizeOnCamera;
    if (IsOutOfBattle(Position(), size)) Finish();
}

void MonsterBulletController::Finish() {
    // Both the routine and OnFrame can get here; the exchange lets the end of a flight through
    // once.
    if (!CanBeHarmed() || !std::exchange(isFlying, false)) return;
    OnBulletMovementFinished();
}

void MonsterBulletController::CountTotalEnemiesKilled(CollectionInfo& info) const {
    IMonsterController::CountTotalEnemiesKilled(info);
    ++info.numBulletsDestroyed;
}

// ---- its way

bool MonsterBulletController::Begin() {
    if (!isInstalled || isFlying) return false;
    Run();
    watchesView = autoDestroyWhenOutOfCamera;
    return isFlying = true;
}

void MonsterBulletController::SetUpMove() {
    if (Begin()) StartRoutine(isAffectedByGravity ? Fall() : FlyStraight());
}

void MonsterBulletController::SetUpFollow(Object* target) {
    if (!Begin()) return;
    targetLocked = target;
    StartRoutine(Follow());
}

void MonsterBulletController::SetUpMoveToFirstPointAndShot(const BulletController::Launch& launch,
                                                           Object* target) {
    if (!Begin()) return;
    targetLocked = target;
    StartRoutine(AimAndShoot(launch));
}

const Tween& MonsterBulletController::Fly(const Tween& move) {
    // Kept in a member, so that a change of pace can reach the move while a routine waits for it.
    flight = move;
    flight.SetPace(MovePace());
    return flight;
}

// Whatever holds it may carry it elsewhere: it goes on from there.
void MonsterBulletController::OnMovePaceChanged() {
    IMonsterController::OnMovePaceChanged();
    // A killed move is not taken up again: FlyStraight makes a new one from wherever the hold has
    // left it.
    IsHeld() ? flight.Kill() : flight.SetPace(MovePace());
}

Routine MonsterBulletController::FlyStraight() {
    constexpr float there = 0.01f;
    // A hold can cut the move short, so the loop waits it out and flies the rest at the same
    // speed.
    do {
        while (IsHeld()) co_await NextFrame();
        co_await Fly(MoveTo(*this, destination, AtSpeed(speed)));
    } while (IsHeld() || Distance(Position(), destination) > there);
    Finish();
}

// For as long as the straight way would take, wherever that leads.
Routine MonsterBulletController::Fall() {
    const Vec2 way = destination - Position();
    Vec2 velocity = way.Normalized() * speed;
    // A way of 6 at speed 3 gives 2 seconds. They are counted in its own time, so at half pace it
    // takes 4 and still covers the same curve.
    for (float left = way.Length() / speed; left > 0;) {
        co_await NextFrame();
        const float seconds = FrameDelta() * MovePace();
        left -= seconds;
        velocity.y += gravity * gravityMultiplier * seconds;
        SetPosition(Position() + velocity * seconds);
    }
    Finish();
}

Routine MonsterBulletController::Follow() {
    // Set whatever the template says, since this loop ends in no other way.
    watchesView = true;
    // Decided once: one that starts without a target will follow a later one with no limit of
    // time.
    const bool always = timeFollowTarget < 0 || !HasTarget();
    for (float left = timeFollowTarget;;) {
        co_await NextStep();
        const float seconds = FrameDelta();
        left -= seconds;
        // The time to follow has already been counted down, so it runs out even while the shot
        // stands still.
        if (MovePace() <= 0) continue;
        if ((always || left > 0) && HasTarget())
            TurnTowards(targetLocked->Position(), rotSpeed < 0 ? 360 : rotSpeed * seconds);
        SetPosition(Position() + Direction(Compass().Angle()) * (speed * MovePace() * seconds));
    }
}

// The launch is a copy, because the caller's may be gone when the routine goes on after a wait.
Routine MonsterBulletController::AimAndShoot(BulletController::Launch launch) {
    constexpr float timeToFirstPoint = 0.2f, turnsWhileAiming = 4800;
    TurnTowards(launch.firstPoint, 360);
    co_await Fly(MoveTo(*this, launch.firstPoint, timeToFirstPoint));
    for (float time = 0; time < launch.timeDelayToShot && !IsHeld();) {
        co_await NextFrame();
        const float seconds = FrameDelta() * MovePace();
        time += seconds;
        if (launch.orientate)
            TurnTowards(HasTarget() ? targetLocked->Position() : destination, turnsWhileAiming * seconds);
    }
    if (!IsHeld() && launch.isPursue) {
        if (!HasTarget() && findTargetController) targetLocked = findTargetController->FindTarget();
        // Follow doesn't return, so what comes below is for shots that don't pursue or are held.
        co_await Follow();
    }
    // One that was pushed meanwhile has lost its aim, and flies where its gun had sent it.
    if (!IsHeld()) destination = Position() + Direction(Compass().Angle()) * launch.rangeShot;
    co_await FlyStraight();
}

void MonsterBulletController::TurnTowards(Vec2 place, float most) {
    const float angle = Compass().Angle();
    // Turns by no more than the given degrees to either side: 30 off with a limit of 10 turns by
    // 10.
    Compass().SetAngle(angle + std::clamp(AngleBetween(angle, AngleOf(place - Position())), -most, most));
}

bool MonsterBulletController::HasTarget() {
    const auto isThere = [this] { return targetLocked && targetLocked->IsActive(); };
    if (!isThere() && autoReTargeting && findTargetController)
        targetLocked = findTargetController->FindTarget();
    return isThere();
}

}  // namespace game
