/*
 * Starts following with no target given and ends after existTime seconds.
 */
#include "game/guns/bullets/steering/SharkGunBullet.h"

namespace game {

DESCRIBE(SharkGunBullet) { AUTHORED(existTime); }

void SharkGunBullet::SetUpMove(Ease) {
    SetUpFollow(nullptr);
    After(existTime, [this] { SelfDestruction(); });
}

}  // namespace game
