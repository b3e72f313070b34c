/*
 * Removes the gun's saved beams once the base class is disabled.
 */
#include "game/guns/beams/LaserDelayGun.h"

namespace game {

DESCRIBE(LaserDelayGun) {}

void LaserDelayGun::OnDisabled() {
    VolleyGunController::OnDisabled();
    RemoveAllBulletFromSaveList();
}

}  // namespace game
