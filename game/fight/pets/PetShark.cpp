/*
 * Runs an endless loop: find a target, hunt it until it is gone or out of the battle, swim back to
 * the slot. From the start of Hunt to the end of SwimHome canFollow is off, so that these routines
 * alone move the pet. A bite has two halves: Snap starts the animation, and the damage comes when
 * that reaches its damage point, with the target checked again.
 */
#include "game/fight/pets/PetShark.h"

#include "engine/motion/Smooth.h"
#include "engine/scene/World.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/FindTargetController.h"
#include "game/fight/guns/contact/SlashLauncher.h"

namespace game {

DESCRIBE(PetShark) {
    AUTHORED(speedPush, speedComeback, leansBy, findTargetController, mouth, look);
    OPERATIONS(OnAnimationAttackDamagePointReached);
}

// ---- how hard it bites

void PetShark::GetItemLevelUp() {
    // Set before the base call, so that an Arm() made within it already uses full strength.
    isGrown = true;
    IPetController::GetItemLevelUp();
}

void PetShark::Arm() {
    animator->speed = 1 + parameterBonus->percentAtkSpeedBonus / 100;
    GunLevelDetail* row = Gun()->gunValueDetail.Row(currentLevel);
    // Taken from Damage() and not from the row, so arming twice doesn't halve twice: 80 gives 40
    // each time.
    if (const float full = Damage(); row && full > 0 && !isGrown) row->damage = full / 2;
}

void PetShark::Forget() {
    isGrown = false;
    targetLocked = nullptr;
    look->SetLocalAngle(0);
}

void PetShark::StopAttack() {
    IPetController::StopAttack();
    targetLocked = nullptr;  // its jaws may still be closing
    look->SetLocalAngle(0);
}

// ---- its way there and back

Routine PetShark::Act() {
    for (;; co_await NextStep()) {
        targetLocked = findTargetController->FindTarget();
        if (!IsTargetAvailable()) continue;
        co_await Hunt();
        co_await SwimHome();
    }
}

bool PetShark::IsTargetAvailable() const {
    return targetLocked && targetLocked->IsActive() && !IsOutOfBattle(targetLocked->Position(), {1, 1});
}

void PetShark::Swim(Vec2 to, float speed) {
    const Vec2 way = (to - Position()).Normalized();
    // Straight right gives -30 degrees by default, straight up 0; the look turns there by at most
    // 300 degrees a second.
    look->SetLocalAngle(AngleTowards(look->LocalAngle(), -way.x * leansBy, 300 * FrameTime::step));
    SetPosition(Towards(Position(), to, speed * FrameTime::step));
}

Routine PetShark::Hunt() {
    constexpr float near = 2, clings = 20;
    canFollow = false;
    for (; IsTargetAvailable(); co_await NextStep()) {
        const Vec2 below = targetLocked->Position() - Vec2(0, 0.5f);
        if (Distance(Position(), below) > near)
            Swim(below, speedPush);
        else
            SetPosition(Lerp(Position(), below, clings * FrameTime::step));
        if (World::Current().time.now >= nextBite && CanAttack()) Snap();
    }
}

Routine PetShark::SwimHome() {
    constexpr float near = 0.1f;
    while (animator->IsPlaying("Attack")) co_await NextStep();
    // The slot is checked at each step, because it may vanish on the way; the trip then ends where
    // the pet is.
    for (; objFollow && Distance(Position(), objFollow->Position()) > near; co_await NextStep())
        Swim(objFollow->Position(), speedComeback);
    look->SetLocalAngle(0);
    canFollow = true;
}

// ---- its bite

bool PetShark::CanAttack() const {
    return IsTargetAvailable() &&
           mouth->Area().Overlaps(Rect::Around(targetLocked->Position(), {0.4f, 0.4f}));
}

void PetShark::Snap() {
    // A delay of 1.2 seconds at a multiplier of 1.5 allows the next bite after 0.8.
    nextBite = World::Current().time.now + Gun()->TimeDelayToShot() / Gun()->attackSpeedMultiplier;
    animator->Play("Attack");
}

void PetShark::OnAnimationAttackDamagePointReached() {
    if (IsTargetAvailable()) static_cast<SlashLauncher*>(Gun())->ShotAtTarget(*targetLocked);
}

}  // namespace game
