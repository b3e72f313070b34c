/*
 * Switches reach off as the piece sets out and on again after a third of its flight time.
 */
#include "game/fight/guns/splitting/CloneSelfBulletPiece.h"

namespace game {

DESCRIBE(CloneSelfBulletPiece) { AUTHORED(reach); }

void CloneSelfBulletPiece::SetUpMove(Ease easing) {
    BulletController::SetUpMove(easing);
    reach->SetActive(false);
    // 6 units at speed 4 give 6 / 4 / 3 = 0.5 s; the lower limit on speed avoids dividing by zero.
    After(Distance(Position(), destination) / std::max(speed, 0.1f) / 3, [this] { reach->SetActive(true); });
}

}  // namespace game
