/*
 * Grows a beam from its own place for shotTime, then moves it off toward the top of the area.
 * Contact with an enemy eats away its length and holds its damage back for delayAttack. The
 * contact callbacks leave isHeldUp and delayLeft for OnStep to act on.
 */
#include "game/fight/guns/beams/LaserDelayBullet.h"

#include "engine/scene/World.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(LaserDelayBullet) { AUTHORED(reach, ray, spark, shotTime, delayAttack, width); }

void LaserDelayBullet::SetUpMove(Ease) {
    isFired = true;
    isHeldUp = false;
    age = length = 0;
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
    // While the beam grows, this cancels the growth; later it shortens a beam that moves on. The
    // flag is cleared below, so contacts have to set it again for the next step.
    if (isHeldUp) length -= speed * seconds;
    spark->SetActive(isHeldUp);
    isHeldUp = false;
    if (delayLeft > 0 && (delayLeft -= seconds) <= 0) EndDelay();
    if (length <= 0 || Position().y > BattleArea().max.y) return SelfDestruction();
    Stretch();
}

void LaserDelayBullet::Stretch() {
    constexpr float widthOfReach = 0.5f;
    ray->stretched = {width, length};
    // At a length of 4 the ray is centred at 2; the reach hangs from the tip at 4, and its offset
    // of -2 covers the same stretch.
    ray->GetObject().SetLocalPosition({0, length / 2});
    reach->size = {widthOfReach, length};
    reach->offset = {0, -length / 2};
    reach->GetObject().SetLocalPosition({0, length});
}

// ---- what it strikes

static bool IsEnemy(const Collider& other) {
    static const Symbol enemy = Tag::enemy;
    return other.Tag() == enemy;
}

void LaserDelayBullet::OnContactEnter(Collider&, Collider& other) {
    if (!IsEnemy(other)) return;
    isHeldUp = true;
    if (delayLeft <= 0) delayLeft = delayAttack;
}

void LaserDelayBullet::OnContactStay(Collider&, Collider& other) { isHeldUp |= IsEnemy(other); }

void LaserDelayBullet::OnContactExit(Collider&, Collider& other) {
    if (IsEnemy(other)) EndDelay();
}

// Those that it meets in the same moment are all struck at full strength.
void LaserDelayBullet::OnLateFrame() {
    // Runs again during the delay, hence the sum: the first time takes 50 and leaves 0, the next
    // ones add 0.
    if (delayLeft > 0) saveDamage += std::exchange(bulletInfo.valueDetail.damageBasic, 0.0f);
}

void LaserDelayBullet::EndDelay() {
    delayLeft = 0;
    bulletInfo.valueDetail.damageBasic += std::exchange(saveDamage, 0.0f);
}

// ---- its end

void LaserDelayBullet::SelfDestruction() {
    if (IsActive()) GetObject().Return();
}

void LaserDelayBullet::OnReturned() {
    isFired = false;
    EndDelay();
    BulletController::OnReturned();
}

}  // namespace game
