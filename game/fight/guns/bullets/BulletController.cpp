/*
 * Takes a pooled bullet through one life, from Install to SelfDestruction, which finishes the shot
 * and gives the object back. In between, one of the SetUp methods picks the way, and OnStep moves
 * the bullet along an eased line with Fly or by its compass with Follow. Those methods refuse a
 * bullet that isn't installed, so Install comes first. OnReturned puts back what a life may have
 * changed.
 */
#include "game/fight/guns/bullets/BulletController.h"

#include <limits>

#include "engine/motion/Tween.h"
#include "engine/scene/World.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/guns/bullets/skills/AlchemyBangController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(BulletController) {
    AUTHORED(bodyInfo, rotSpeed, curve, effects, compass, findTargetController, autoReTargeting,
             autoDestroyWhenOutOfCamera, timeFollowTarget);
    OPERATIONS(SelfDestruction);
}

// ---- from the pool and back

void BulletController::Install(IGunController& gun, Vec2 to) {
    if (isInstalled) return;
    speed = gun.CurrentSpeedOfBullet() * gun.speedOfBulletMultiplier;
    static_cast<BulletKind&>(bulletInfo) = baseKind;  // its last life may have had another
    bulletInfo.Init(gun, this);
    Begin(to);
}

void BulletController::Install(const BulletController& from, Vec2 to) {
    if (isInstalled) return;
    speed = from.speed;
    // The scale is set before Begin runs, so OnInstalled already finds it.
    GetObject().SetLocalScale(from.GetObject().LocalScale());
    Install(from.bulletInfo, to);
}

void BulletController::Install(const IBulletInfo& shot, Vec2 to) {
    if (isInstalled) return;
    bulletInfo.Init(shot, this);
    Begin(to);
}

// The common end of the Install methods. The shot must be filled by now, as its gun is read from
// it here.
void BulletController::Begin(Vec2 to) {
    isInstalled = true;
    destination = to;
    bulletInfo.myCompass = &Compass();
    if (const Ref<IGunController> gun = bulletInfo.whichGun; gun && gun->canAddBulletToSaveList)
        gun->AddBulletToSaveList(*this);
    OnInstalled();
}

void BulletController::SelfDestruction() {
    // The handle is taken before Finish, because it has to stand for the life that is ending and
    // not for a later one.
    const Spawned<BulletController> self = this;
    if (!IsActive()) return;
    bulletInfo.Finish();
    if (self) GetObject().Return();  // unless who heard of the miss has taken it out again
}

void BulletController::OnReturned() {
    curve = baseCurve;
    bulletInfo.ResetData();
    isInstalled = follows = watchesView = false;
    state = State::none;
    rotSpeed = baseRotSpeed;
    indexOfBullet = 1;
    targetLocked = nullptr;
    GetObject().SetLocalScale(1);
    if (compass) compass->SetLocalAngle(0);
}

// ---- its way

void BulletController::SetUpMove(Ease withEasing) {
    if (!isInstalled || state == State::move) return;
    // A curving bullet can't keep to a straight line, so it goes by its compass instead, without a
    // target.
    if (curve != 0) return SetUpFollow(nullptr);
    state = State::move;
    easing = withEasing;
    start = Position();
    timeMoved = 0;
    // A distance of 6 at speed 12 takes 0.5 seconds. Without speed the time is 0, and the first
    // step puts the bullet at its destination.
    timeToMove = speed > 0 ? Distance(start, destination) / speed : 0;
    watchesView = autoDestroyWhenOutOfCamera;
}

void BulletController::SetUpFollow(Object* target, std::optional<float> towards) {
    if (!isInstalled || state == State::move) return;
    state = State::move;
    follows = watchesView = true;
    targetLocked = target;
    heading = towards.value_or(Compass().Angle());
    // Infinity stays what it is when Follow subtracts the seconds, so this steering never runs
    // out.
    steersFor = target && timeFollowTarget >= 0 ? timeFollowTarget : std::numeric_limits<float>::infinity();
}

void BulletController::FlyTowards(float towards, float range) {
    // SetUpMove refuses a bullet that is already moving, so the state is cleared first.
    state = State::none;
    follows = false;
    Compass().SetAngle(towards);
    destination = Position() + Direction(towards) * range;
    SetUpMove();
}

void BulletController::SetupChangeTarget(Object* newTarget) {
    if (isInstalled && follows) targetLocked = newTarget;
}

void BulletController::SetUpMoveToFirstPointAndShot(Launch launch, Object* target) {
    if (!isInstalled || state == State::moveToFirstPointAndShot) return;
    state = State::moveToFirstPointAndShot;
    targetLocked = target;
    StartRoutine(FlyToFirstPointAndShoot(launch));
}

Routine BulletController::FlyToFirstPointAndShoot(Launch launch) {
    co_await MoveTo(*this, launch.firstPoint, 0.2f).Ease(launch.toFirstPoint);
    // The state is asked before each wait, since another way may have been chosen during the last
    // one; the delay then ends early.
    for (float time = 0; time < launch.timeDelayToShot && state == State::moveToFirstPointAndShot;) {
        co_await NextFrame();
        const float passed = World::Current().time.delta;
        time += passed;
        const Vec2 aim = targetLocked && targetLocked->IsActive() ? targetLocked->Position() : destination;
        if (launch.orientate) TurnCompass(AngleOf(aim - Position()), 480 * passed);
    }
    if (state != State::moveToFirstPointAndShot) co_return;  // whom it met on the way sent it elsewhere
    if (launch.isPursue) {
        // Without a finder, an inactive target is handed on as it is. Follow drops it, and the
        // bullet keeps its heading.
        if ((!targetLocked || !targetLocked->IsActive()) && findTargetController)
            targetLocked = findTargetController->FindTarget();
        SetUpFollow(targetLocked.Get());
    } else {
        destination = Position() + Direction(Compass().Angle()) * launch.rangeShot;
        SetUpMove(launch.toShot);
    }
}

void BulletController::OnStep() {
    const float seconds = World::Current().time.delta;
    if (autoReTargeting && findTargetController && (!targetLocked || !targetLocked->IsActive()))
        targetLocked = findTargetController->FindTarget();
    if (state != State::move) return;
    follows ? Follow(seconds) : Fly(seconds);
    // The move may have reached OnDestination, which can halt the bullet or end it, so the state
    // is read again before the view is checked.
    if (!watchesView || state != State::move) return;
    const Vec2 size = bodyInfo.sizeOnCamera == Vec2() ? Vec2(2, 2) : bodyInfo.sizeOnCamera;
    if (IsOutOfBattle(Position(), size)) SelfDestruction();
}

void BulletController::Fly(float seconds) {
    timeMoved += seconds;
    // A time of 0 counts as the whole way, which also keeps the division from 0.
    const float share = timeToMove > 0 ? std::min(timeMoved / timeToMove, 1.0f) : 1;
    SetPosition(Lerp(start, destination, Eased(easing, share)));
    if (share == 1) OnDestination();
}

void BulletController::Follow(float seconds) {
    if (targetLocked && !targetLocked->IsActive()) targetLocked = nullptr;
    // A curve goes before any target: at 90 degrees a second, a step of 0.02 seconds turns the
    // compass by 1.8 degrees, whoever is locked.
    if (curve != 0) {
        heading = Compass().Angle() + curve * seconds;
        Compass().SetAngle(heading);
    } else if (steersFor > 0) {
        steersFor -= seconds;
        if (targetLocked) heading = AngleOf(targetLocked->Position() - Position());
        // A negative rotSpeed allows 360 degrees, more than two headings can differ, so the turn
        // is done at once. At 180 a step of 0.02 seconds allows 3.6. When the target is gone, the
        // bullet goes on turning to the last heading.
        TurnCompass(heading, rotSpeed < 0 ? 360 : rotSpeed * seconds);
    }
    SetPosition(Position() + Direction(Compass().Angle()) * (speed * seconds));
}

void BulletController::TurnCompass(float towards, float most) {
    const float angle = Compass().Angle();
    Compass().SetAngle(angle + std::clamp(AngleBetween(angle, towards), -most, most));
}

// Special skills wipe bullets away: they shrink to nothing, and one of them leaves gold behind.
void BulletController::OnContactEnter(Collider&, Collider& other) {
    static const Symbol skill = Tag::skill;
    // Clearing isInstalled also makes the SetUp methods refuse the bullet while it shrinks. Its
    // state is left alone, so a moving bullet flies on meanwhile.
    if (other.Tag() != skill || !std::exchange(isInstalled, false)) return;  // once
    if (GamePlayManager* run = GamePlayManager::Current()) ++run->collectionInfo.numBulletsDestroyed;
    if (const auto* alchemy = other.FindOwner<AlchemyBangController>())
        alchemy->TransformBulletToGold(Position());
    ScaleTo(GetObject(), 0, 0.25f).Ease(Ease::InQuad).RealTime();
    // The wait outlasts the 0.25 seconds of shrinking, and both run in real time, so the bullet is
    // at scale 0 before it is ended.
    AfterReal(0.7f, [this] { SelfDestruction(); });
}

}  // namespace game
