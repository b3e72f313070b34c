/*
 * Keeps handles to the beams of the newest volley, so that OnDisabled can end them.
 */
#include "game/fight/guns/beams/LaserDelayGun.h"

#include "engine/scene/World.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(LaserDelayGun) {}

void LaserDelayGun::IncreaseLevel() {
    // With five normal levels the last call that passes is at currentLevel 3.
    if (currentLevel + 1 < TotalNormalLevel()) VolleyGunController::IncreaseLevel();
}

// The beams of a volley are planted in the same frame.
void LaserDelayGun::OnFired(BulletController& beam, Object&) {
    const double now = World::Current().time.now;
    // The first beam of a volley finds another time stored and drops the handles of the volley
    // before.
    if (std::exchange(plantedAt, now) != now) currentBullet.clear();
    currentBullet.emplace_back(&beam);
}

void LaserDelayGun::OnDisabled() {
    VolleyGunController::OnDisabled();
    for (const Spawned<BulletController>& beam : std::exchange(currentBullet, {}))
        if (beam) beam->SelfDestruction();
}

}  // namespace game
