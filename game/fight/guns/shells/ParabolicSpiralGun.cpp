/*
 * Gives shells leaving a volley the flight of the present level, the side they swing to first and
 * the trigger points they share. OnCreated makes two sets of points for each entry of flights, and
 * OnFired relies on both lists having the same length and order.
 */
#include "game/fight/guns/shells/ParabolicSpiralGun.h"

namespace game {

DESCRIBE(ParabolicSpiralGun) { AUTHORED(flights); }

void ParabolicSpiralGun::OnCreated() {
    VolleyGunController::OnCreated();
    for (const DOParabolicSpiralGunLevel& flight : flights)
        triggers.push_back({std::make_shared<ParabolicSpiralTriggerPoints>(flight.numberOfExplosions),
                            std::make_shared<ParabolicSpiralTriggerPoints>(flight.numberOfExplosions)});
}

void ParabolicSpiralGun::Install(ICharacterController* shooter, int lvBullet, const GunInfo* gunInfo) {
    VolleyGunController::Install(shooter, lvBullet, gunInfo);
    gunValueDetail.knockBackInfo = {};
    SetInfoAgain();
}

// A shell that leaves to the right swings to the right first.
void ParabolicSpiralGun::OnFired(BulletController& bullet, Object& muzzle) {
    auto* shell = dynamic_cast<ParabolicSpiralBullet*>(&bullet);
    if (!shell || flights.empty()) return;
    const bool isSuper = shotState == ShotState::SUPER_LEVEL;
    // The super level takes the entry after the normal ones. A level beyond the list uses its last
    // entry: with 2 flights, level 3 gets index 1.
    const auto level = std::min(static_cast<size_t>(isSuper ? TotalNormalLevel() : std::max(currentLevel, 0)),
                                flights.size() - 1);
    // Turned back by the muzzle's angle, so that left and right are meant as the muzzle sees them.
    const Vec2 leaves = Rotated(Direction(shell->Compass().Angle()), -muzzle.Angle());
    // A pair in the middle of the muzzle falls within the margin and uses set 0.
    const bool isRightPair = shell->Position().x > muzzle.Position().x + 0.01f;
    shell->speed = flights[level].bulletSpeed * speedOfBulletMultiplier;
    shell->SetExplosionData(flights[level], triggers[level][isRightPair], leaves.x > 0 ? 1.0f : -1.0f);
}

}  // namespace game
