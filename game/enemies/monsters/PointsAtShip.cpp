/*
 * Turns its object towards the ship in every frame; without an active ship the last angle stays.
 */
#include "game/enemies/monsters/PointsAtShip.h"

#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(PointsAtShip) { NEEDS_RUN(); }

void PointsAtShip::OnFrame() {
    const GamePlayManager* run = GamePlayManager::Current();
    if (run && run->ship && run->ship->IsActive())
        GetObject().SetAngle(AngleOf(run->ship->Position() - Position()));
}

}  // namespace game
