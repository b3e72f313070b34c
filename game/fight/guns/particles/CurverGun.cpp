/*
 * Gives each bullet its own random curve as it is fired, by default from -40 to 40.
 */
#include "game/fight/guns/particles/CurverGun.h"

#include "game/core/Chance.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(CurverGun) { AUTHORED(curveRandomOffset); }

void CurverGun::OnFired(BulletController& bullet, Object&) {
    bullet.curve = curveRandomOffset.Draw(Chance());
}

}  // namespace game
