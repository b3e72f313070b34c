/*
 * Turns its object to face the ship on each frame; without a ship it keeps its last angle.
 */
#include "game/fight/enemies/monsters/PointsAtShip.h"

#include "game/fight/combat/FindTargetController.h"

namespace game {

DESCRIBE(PointsAtShip) { NEEDS_RUN(); }

void PointsAtShip::OnFrame() {
    if (const Object* ship = FindTargetController::FindPlayer())
        GetObject().SetAngle(AngleOf(ship->Position() - Position()));
}

}  // namespace game
