/*
 * Runs a beam from SetUpMove until it is used up or its base leaves the battle area above. OnStep
 * changes the length and Stretch fits collider, picture and spark to it; OnContactStay reports
 * enemies through isHeldUp.
 */
#include "game/guns/beams/LaserDelayBullet.h"

#include "engine/scene/World.h"
#include "game/combat/BattleArea.h"
#include "game/core/Names.h"

namespace game {

DESCRIBE(LaserDelayBullet) { AUTHORED(reach, ray, spark, shotTime, width); }

void LaserDelayBullet::SetUpMove(Ease) {
    isFired = true;
    isHeldUp = false;
    age = length = 0;
    SetStriking(true);
    Stretch();
}

void LaserDelayBullet::OnStep() {
    constexpr float speedOfLeaving = 10;
    if (!isFired) return;
    const float seconds = World::Current().time.delta;
    age += seconds;
    if (age < shotTime)
        length += speed * seconds;
    else
        SetPosition(Position() + Vec2(0, speedOfLeaving * seconds));
    // While the beam still grows, this cancels the growth and the length stands still; afterwards
    // it shrinks.
    if (isHeldUp) length -= speed * seconds;
    spark->SetActive(isHeldUp);
    // Holds for one step only, so contact has to raise it again.
    isHeldUp = false;
    if (length <= 0 || Position().y > BattleArea().max.y) return SelfDestruction();
    Stretch();
}

void LaserDelayBullet::Stretch() {
    reach->size = ray->stretched = {width, length};
    // Centred at half the length, so the base stays put: length 4 puts the centre at 2 and the
    // spark at 4.
    reach->offset = {0, length / 2};
    ray->GetObject().SetLocalPosition({0, length / 2});
    spark->SetLocalPosition({0, length});
}

void LaserDelayBullet::OnContactStay(Collider& own, Collider& other) {
    static const Symbol enemy = Tag::enemy;
    isHeldUp |= other.Tag() == enemy;
    PulseAmmoController::OnContactStay(own, other);
}

void LaserDelayBullet::SelfDestruction() {
    if (IsActive()) GetObject().Return();
}

void LaserDelayBullet::OnReturned() {
    isFired = false;
    SetStriking(false);
    PulseAmmoController::OnReturned();
}

}  // namespace game
