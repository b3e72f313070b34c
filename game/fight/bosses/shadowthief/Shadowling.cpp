/*
 * Launches a homing missile into the half circle that faces away from the ship, then leaves the
 * steering to it.
 */
#include "game/fight/bosses/shadowthief/Shadowling.h"

#include "game/core/Chance.h"

namespace game {

DESCRIBE(Shadowling) { AUTHORED(missile); }

void Shadowling::StartFollow(Object* ship, float speedMultiplierByLevel) {
    // Comes before the test, so a half without a ship watches the view too.
    StartRoutine(WatchView());
    if (!ship) return;
    const float away = AngleOf(Position() - ship->Position());
    missile->originDirection = Direction(away + Chance().Between(-90, 90));
    missile->target = ship;
    missile->Shoot(speedMultiplierByLevel);
}

}  // namespace game
