/*
 * Flies to a random point in a square about its place, which stays the same, so it never strays
 * further.
 */
#include "game/fight/bosses/mouseclock/ClockMouse.h"

#include "game/core/Chance.h"

namespace game {

DESCRIBE(ClockMouse) { AUTHORED(moveSpeed, roam, pause); }

Routine ClockMouse::AttackOnce(Vec2 place) {
    // Drawn beforehand, since C++ leaves open which argument is worked out first.
    const float aside = Chance().Between(-roam, roam);
    co_await MoveAtSpeed(moveSpeed, place + Vec2(aside, Chance().Between(-roam, roam)));
    ShootFrom(GetObject());
    co_await NextFrame();
    co_await WaitForSeconds(pause);
}

}  // namespace game
