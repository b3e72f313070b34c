/*
 * Sets the boomerangs of a wave in a row centred on the gun, all with its heading; charging and
 * aiming stay those of the normal gun.
 */
#include "game/fight/guns/patterns/GunBoomerangController.h"

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(GunBoomerangController) { AUTHORED(catchingSize); }

// Side by side, out of its hand.
void GunBoomerangController::FireBullet(int wave, int index) {
    const float width = CurrentBulletPrefab()->Find<BulletController>()->bodyInfo.bodySize.x;
    // Three boomerangs of width 1 start at -1, 0 and 1.
    const float across =
        width * (static_cast<float>(index) - static_cast<float>(numerOfBulletPerWave - 1) / 2);
    const float heading = GetObject().Angle();
    CreateBullet(index + numerOfBulletPerWave * wave, Position() + Rotated({across, 0}, heading), heading)
        .SetUpMove(easing);
}

}  // namespace game
