#include "game/fight/guns/bullets/steering/SharkGunBullet.h"

namespace game {

DESCRIBE(SharkGunBullet) { AUTHORED(existTime); }

void SharkGunBullet::SetUpMove(Ease) {
    SetUpFollow(nullptr);
    StayOutOfView();  // one that leaves beside a wall comes back
    After(existTime, [this] { SelfDestruction(); });
}

}  // namespace game
