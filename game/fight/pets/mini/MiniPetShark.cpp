/*
 * Runs the hunts of the sharks. The base class arms them, starts Act when they take flight and
 * brings them home, while each kind supplies its own Act. They share canFollow: an attack clears
 * it so that the shark can move by itself, and SwimHome sets it again on arrival. One kind circles
 * a locked target, the other alternates between a charge and a rest, and both ask IsRunEnding to
 * know when to finish.
 */
#include "game/fight/pets/mini/MiniPetShark.h"

#include "engine/motion/Smooth.h"
#include "engine/motion/Tween.h"
#include "engine/scene/World.h"
#include "game/catalogue/guns/InElement.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/Bounce.h"
#include "game/fight/combat/FindTargetController.h"
#include "game/fight/combat/effects/ShakeView.h"
#include "game/fight/guns/contact/ButtBody.h"
#include "game/fight/guns/contact/SlashLauncher.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(MiniPetShark) { AUTHORED(speedComeback); }

void MiniPetShark::Install(IMountController& ship, Object& holder, float damage, float atkSpeed) {
    // A second call would add the ship's bonuses to parameterBonus once more.
    if (isInstalled) return;
    isInstalled = true;
    host = &ship;
    element = ship.element;
    ShowInElement(GetObject(), element);
    SetUpFollow(holder);
    IGunController& launcher = *Gun();
    launcher.SetElementOfBullet(element);
    parameterBonus->Add(ship.petParameterBonus);  // it is one of its pets
    launcher.parameterBonusFromHost = parameterBonus;
    launcher.Install(this, 1);
    launcher.SetPartOfDamage(damage);
    launcher.SetBasic(GunValue::attackSpeed, atkSpeed);
}

void MiniPetShark::StartAttack() {
    acting = Act();
    StartRoutine(acting);
}

void MiniPetShark::StopAttack() {
    acting.Stop();
    // The routine may have been stopped in the middle of a turn, so the angle is put straight
    // here.
    GetObject().SetAngle(0);
}

void MiniPetShark::SwimHome() {
    if (canFollow || !objFollow) return;
    const Vec2 home = objFollow->Position(), way = home - Position();
    const float step = speedComeback * World::Current().time.delta;
    GetObject().SetAngle(AngleOf(way));
    SetPosition(Towards(Position(), home, step));
    constexpr float near = 0.1f;
    // way was measured before this frame's move, so the step is added to the limit. At 9 units a
    // second and 60 frames, the step is 0.15: from 0.25 away the shark has just moved to within
    // 0.1. Squares are compared to save the root.
    if (way.LengthSquared() > (near + step) * (near + step)) return;
    canFollow = true;
    TurnTo(*this, 0, 0.2f);
}

bool MiniPetShark::IsRunEnding() {
    const GamePlayManager* run = GamePlayManager::Current();
    return !run || run->IsEnding();
}

// ---- one that bites

DESCRIBE(MiniPetSharkBite) { AUTHORED(moveByPath, slashLauncher, lap); }

bool MiniPetSharkBite::IsTargetAvailable() const {
    return targetLocked && targetLocked->IsActive() && !IsOutOfBattle(targetLocked->Position(), {1, 1});
}

Routine MiniPetSharkBite::Act() {
    for (; !IsRunEnding(); co_await NextFrame()) {
        targetLocked = FindTargetController::FindEnemyInArea(Position(), beyondBattle);
        if (IsTargetAvailable())
            co_await Circle();
        else
            SwimHome();
    }
    if (!canFollow) objFollow = nullptr;  // it stays where it has fought
}

Routine MiniPetSharkBite::Circle() {
    // Comes before canFollow is cleared, so a shark without a proper lap doesn't leave its place.
    if (lap.size() < 3) co_return;
    canFollow = false;
    // The points of lap are relative to the target, so the shark's position is made relative too.
    // The lap is then turned to begin at the nearest point: for (2,0), (0,2), (-2,0), (0,-2) and a
    // shark at (0,3), it begins at (0,2).
    const Vec2 from = Position() - targetLocked->Position();
    std::vector<Vec2> path = lap;
    std::ranges::rotate(
        path, std::ranges::min_element(path, {}, [&](Vec2 point) { return (point - from).LengthSquared(); }));
    moveByPath->offset = targetLocked->Position();
    moveByPath->Follow(path, PathFollower::From::Here);
    // Bites at the first point and halfway round; with four points these are 0 and 2.
    for (const size_t bite : {size_t{0}, path.size() / 2})
        moveByPath->Reached(bite).Add(this, [this] { Bite(); });
    while (IsTargetAvailable() && !IsRunEnding()) {
        // Carries the whole lap along with a target that moves.
        moveByPath->offset = targetLocked->Position();
        co_await NextFrame();
    }
    moveByPath->Stop();
}

void MiniPetSharkBite::Bite() {
    // The path calls this by itself, and the target may have gone since Circle last looked.
    if (IsTargetAvailable()) slashLauncher->ShotAtTarget(*targetLocked);
}

void MiniPetSharkBite::StopAttack() {
    // Circle doesn't reach its own Stop when its routine is cut off, so the path is ended here.
    moveByPath->Stop();
    MiniPetShark::StopAttack();
}

// ---- one that charges

DESCRIBE(MiniPetSharkHead) {
    AUTHORED(body, look, aura, speed, flyTime, scalePercentOffset, randomRange, shakeTime, shakeIntensity);
}

void MiniPetSharkHead::SetUpStartAction() {
    // Cleared before the flight is set up, so that Act finds it false and charges at once.
    hasStopped = false;
    MiniPetShark::SetUpStartAction();
}

Routine MiniPetSharkHead::Act() {
    while (!IsRunEnding()) {
        if (!hasStopped) co_await Charge();
        for (; !canFollow; co_await NextFrame()) SwimHome();
        // The rest also paces the loop while hasStopped is set and there is no charge to wait for.
        co_await Seconds(Gun()->TimeDelayToShot());
    }
}

Routine MiniPetSharkHead::Charge() {
    const Object* nearest = FindTargetController::FindEnemyInArea(Position(), beyondBattle);
    // Without an enemy it sets off along positive y, at most 45 degrees to either side.
    direction = nearest ? nearest->Position() - Position() : Vec2{Chance().Between(-1, 1), 1};
    canFollow = false;
    body->bulletInfo.Init(*Gun(), body.Get());
    body->bulletInfo.canPenetrated = true;
    ShowCharge(true);
    AudioManager::PlaySound("sharkCharge");
    for (float time = 0; time < flyTime && !IsOver(); time += World::Current().time.delta) {
        co_await NextFrame();
        // Normalized in each frame, because the stray below changes the length and would change
        // the speed with it.
        const Vec2 way = direction.Normalized();
        GetObject().SetAngle(AngleOf(way));
        SetPosition(Position() + way * (speed * World::Current().time.delta));
        if (const Vec2 back = Bounced(way, Position(), BattleArea()); !(back == way)) {
            const float stray = Chance().Between(-randomRange, randomRange);
            // The stray goes to the axis that hasn't turned, as on the other it could point the
            // shark outwards again. If (0.6, 0.8) bounces to (-0.6, 0.8), a stray of 0.3 makes it
            // (-0.6, 1.1).
            direction = back.x == way.x ? Vec2{back.x + stray, back.y} : Vec2{back.x, back.y + stray};
            ShakeView(shakeTime, shakeIntensity);
        }
    }
    ShowCharge(false);
}

void MiniPetSharkHead::ShowCharge(bool on) {
    body->canMakeDamage = on;
    body->GetObject().SetActive(on);
    aura->SetActive(on);
    // An offset of 30 gives a scale of 1.3.
    ScaleTo(*look, on ? 1 + scalePercentOffset / 100 : 1, 0.15f);
}

void MiniPetSharkHead::StopAttack() {
    // A charge that is cut off never gets to its own ShowCharge(false), which would leave the body
    // doing damage.
    ShowCharge(false);
    MiniPetShark::StopAttack();
}

}  // namespace game
