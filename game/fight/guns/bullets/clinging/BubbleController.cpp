/*
 * Flies as an ordinary bullet until SetUpJoin hands it a target; from then on a routine steers it
 * there step by step, and SetUpMove is ignored. Both ways out of that routine end in
 * SelfDestruction, but onFinished is called only on arrival.
 */
#include "game/fight/guns/bullets/clinging/BubbleController.h"

#include "engine/motion/Animator.h"
#include "engine/scene/World.h"

namespace game {

DESCRIBE(BubbleController) { AUTHORED(myAnimator); }

void BubbleController::OnCreated() {
    bulletInfo.style = BulletKind::BulletStyle::bubble;
    bulletInfo.mainCollider = GetObject().FindBelow<Collider>();  // the ship finds it by that
    BulletController::OnCreated();
}

void BubbleController::OnReturned() {
    BulletController::OnReturned();
    isJoining = false;
}

void BubbleController::SetUpMove(Ease easing) {
    if (!isJoining) BulletController::SetUpMove(easing);
}

void BubbleController::SetUpJoin(Object& target, std::function<void()> onFinished) {
    if (!isInstalled || isJoining) return;
    isJoining = true;
    Halt();
    // Has to come before StartRoutine, or it would stop the joining as well.
    StopRoutines();
    targetLocked = &target;
    StartRoutine(Join(std::move(onFinished)));
}

Routine BubbleController::Join(std::function<void()> onFinished) {
    constexpr float near = 0.1f, hurry = 5;
    for (;;) {
        co_await NextStep();
        // Checked anew after each wait, since the target can vanish between steps.
        if (!targetLocked || !targetLocked->IsActive()) {
            if (myAnimator) {
                myAnimator->Play("Disappear");
                co_await myAnimator->Played("Disappear");
            }
            break;
        }
        const Vec2 way = targetLocked->Position() - Position();
        const float step = hurry * speed * World::Current().time.delta;
        Compass().SetAngle(AngleOf(way));
        SetPosition(Position() + way.Normalized() * std::min(step, way.Length()));
        // The distance is the one before this step's move. With a step of 0.2, a bubble 1 away
        // goes on, while one 0.25 away has moved to 0.05 and counts as arrived.
        if (way.Length() > step + near) continue;
        AddEffectHit(bulletInfo, nullptr, Position());
        onFinished();
        break;
    }
    SelfDestruction();
}

}  // namespace game
