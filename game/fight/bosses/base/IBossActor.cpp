/*
 * Carries out what the attacks of bosses and minions are written in: waits, moves, poses and
 * throws. The timed waits and moves read the pace and the level's multipliers anew at each frame
 * or step, so a slow acts on what is already under way; Leap goes at its own speed. What Bring
 * takes from the pool is kept in one list, through which guns are reached and PutAway clears up.
 * OnCreated remembers the authored shape, and OnReturned brings it back.
 */
#include "game/fight/bosses/base/IBossActor.h"

#include "engine/motion/Smooth.h"
#include "engine/motion/Tween.h"
#include "game/core/Chance.h"
#include "game/fight/bosses/base/BossAnimationEvent.h"
#include "game/fight/bosses/base/BossBulletController.h"
#include "game/fight/bosses/base/IGunOfBossController.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/FindTargetController.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/guns/bullets/skills/AlchemyBangController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(IBossActor) {}

Object* IBossActor::Target() const { return FindTargetController::FindPlayerOrDecoy(Position()); }

void IBossActor::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IEnemyController::Install(withHpLevel, withAtkLevel, withIndex);
    guns.Install(*this);
    GetObject().ForEachBelow<IGunOfBossController>(
        [this](IGunOfBossController& gun) { gun.Install(atkLevel, bulletSpeedMultiplierThisLevel); });
}

// ---- at its pace

Routine IBossActor::WaitForSeconds(float duration) {
    // The clock itself runs faster or slower: a wait of 1 at attack speed 2 takes half a second at
    // pace 1, and a whole one at pace 0.5.
    for (float time = 0; time < duration; time += attackSpeedMulplierThisLevel * FrameDelta() * Pace())
        co_await NextFrame();
}

Routine IBossActor::WaitForAttackByAttackSpeed(float perSecond) {
    constexpr float slowest = 0.01f;  // 0 would be a fight without an end
    // 4 a second gives a wait of 0.25; 0 is raised to 0.01 and gives 100.
    return WaitForSeconds(1 / std::max(perSecond, slowest));
}

Routine IBossActor::MoveIn(float duration, Vec2 to) {
    const Vec2 from = Position();
    for (float share = 0; share < 1; co_await NextStep()) {
        share += moveSpeedMultiplierThisLevel * Pace() * FrameTime::step / duration;
        // Worked out from the starting point at each step, so whatever else moves it meanwhile is
        // overwritten.
        SetPosition(Lerp(from, to, Eased(Ease::Smooth, share)));
    }
}

Routine IBossActor::MoveAtSpeed(float speed, Vec2 to) {
    do {
        co_await NextStep();
        const float reach = moveSpeedMultiplierThisLevel * speed * FrameTime::step * Pace();
        // Towards has to land exactly on the goal once that is within reach, or the loop wouldn't
        // end.
        SetPosition(Towards(Position(), to, reach));
    } while (Position() != to);
}

Routine IBossActor::Drift(float speed, Rect within) {
    const float middle = (within.min.x + within.max.x) / 2;
    while (true) {
        const float x = Position().x;
        // It aims for the other half: within -3 to 3, from x = -2 it picks an x between 0 and 3.
        // From the very middle both halves are open.
        co_await MoveAtSpeed(
            speed, {Chance().Between(x < middle ? middle : within.min.x, x > middle ? middle : within.max.x),
                    Chance().Between(within.min.y, within.max.y)});
    }
}

Routine IBossActor::Leap(Vec2 by, float seconds, Ease ease) {
    const struct Flight {
        Tween move;
        // The flight lives in the routine's frame, so this also runs when the routine is stopped;
        // without it the tween would go on alone.
        ~Flight() { move.Kill(); }
    } flight{MoveBy(*this, by, seconds).Ease(ease)};
    co_await flight.move;
}

int IBossActor::AnyBut(int last, int count) {
    const bool hasLast = last >= 0 && last < count;
    if (!hasLast || count < 2) return DrawBelow(count);
    const int next = DrawBelow(count - 1);
    // Numbers from last on move up by one: with last 1 of 3, a draw of 0 or 1 becomes 0 or 2, each
    // as likely.
    return next < last ? next : next + 1;
}

Vec2 IBossActor::OnEitherSide(Range aside, Range height) {
    const float side = Chance().Share() > 0.5f ? 1.0f : -1.0f;
    return {side * Chance().Between(aside.min, aside.max), Chance().Between(height.min, height.max)};
}

// ---- its clips

Routine IBossActor::Pose(Symbol clip) {
    myAnimator->Play(clip);
    co_await myAnimator->Played(clip);
}

Routine IBossActor::PoseUntilShot(Symbol clip) {
    // Without this a Shoot left from the last attack would end the wait at once.
    pose->ResetState();
    myAnimator->Play(clip);
    co_await pose->WaitUntilActivate();
}

Routine IBossActor::FinishPose() { return pose->WaitUntilComplete(); }

Routine IBossActor::Fired(Ref<IGunController> gun) {
    while (gun && gun->state == IGunController::State::shot) co_await NextFrame();
}

// ---- what it brings along

Object& IBossActor::Bring(TemplateRef what, Vec2 position, float angle) {
    Object& taken = Pool::Named(PoolName::boss).Take(what, position, angle);
    // Handles of what has gone are dropped here, or the list would grow through a long fight.
    std::erase_if(brought, [](const auto& one) { return !one; });
    brought.emplace_back(&taken);
    return taken;
}

BossBulletController& IBossActor::Throw(TemplateRef bullet, Vec2 from, float heading, float speed,
                                        float curve) {
    auto& thrown = Bring(bullet, from, heading).Get<BossBulletController>();
    thrown.speed = speed * bulletSpeedMultiplierThisLevel;
    thrown.curve = curve * bulletSpeedMultiplierThisLevel;
    thrown.Install(thrown.bulletInfo, from + Direction(heading) * beyondBattle);
    if (speed > 0) thrown.SetUpMove();
    return thrown;
}

template <class Call>
void IBossActor::ForEachGun(Call call) const {
    GetObject().ForEachBelow<IGunOfBossController>(call);
    for (const Spawned<Object>& one : brought)
        if (one) one->ForEachBelow<IGunOfBossController>(call);
}

int IBossActor::WipeBullets() {
    int count = 0;
    ForEachGun([&count](IGunOfBossController& gun) { count += gun.StartClearAllBullets(); });
    return count;
}

void IBossActor::LoseBulletsTo(const IBulletInfo& skill) {
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    const auto* alchemy = skill.myCompass ? skill.myCompass->FindAbove<AlchemyBangController>() : nullptr;
    ForEachGun([&](IGunOfBossController& gun) {
        // WipeBullets makes no such exception.
        if (gun.outlastsSkills) return;
        run->collectionInfo.numBulletsDestroyed +=
            alchemy ? gun.StartChangeBulletIntoGold(*alchemy) : gun.StartClearAllBullets();
    });
}

void IBossActor::PutAway() {
    guns.TakeBack();
    WipeBullets();
    // The list is emptied before its old contents go, so what Bring adds meanwhile lands in the
    // new one and is taken in the next round.
    while (!brought.empty())  // a part that goes may leave something behind
        for (const Spawned<Object>& one : std::exchange(brought, {})) {
            if (!one) continue;
            if (auto* part = one->Find<IEnemyController>()) part->DestroyEnemy();
            // DestroyEnemy may already have sent it back to the pool, so the handle is asked again
            // before each step.
            if (auto* bullet = one ? one->Find<BossBulletController>() : nullptr) bullet->SelfDestruction();
            if (one) one->Return();
        }
}

// ---- from the pool and back

void IBossActor::OnCreated() {
    IEnemyController::OnCreated();
    authored.Remember(GetObject());
    guns.Find(GetObject(), true);
    pose = GetObject().FindBelow<BossAnimationEvent>();
}

void IBossActor::OnPaceChanged() {
    IEnemyController::OnPaceChanged();
    guns.SetPace(Pace());
}

void IBossActor::TakeShape() {
    GetObject().SetLocalScale(authored.Scale());
    GetObject().SetLocalAngle(0);
    if (figure) figure->opacity = 1;
}

void IBossActor::OnReturned() {
    IEnemyController::OnReturned();
    PutAway();
    // Restore leaves the angle of the whole alone and knows no opacity; both are set here.
    TakeShape();
    authored.Restore();
}

}  // namespace game
