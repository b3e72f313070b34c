/*
 * Makes the place the volley gave a shell its destination, before the jump to the muzzle
 * overwrites it.
 */
#include "game/fight/guns/shells/MortarGun.h"

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(MortarGun) {}

void MortarGun::OnFired(BulletController& shell, Object& muzzle) {
    shell.destination = shell.Position();
    shell.GetObject().JumpTo(muzzle.Position());
}

}  // namespace game
