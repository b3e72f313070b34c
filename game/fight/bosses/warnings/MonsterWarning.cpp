/*
 * Switches a sign on for a set time, after a delay during which it is kept hidden if there is one.
 */
#include "game/fight/bosses/warnings/MonsterWarning.h"

namespace game {

DESCRIBE(MonsterWarning) { AUTHORED(startDelay, warningTime, animHolder); }

Routine MonsterWarning::Warn() {
    if (startDelay > 0) {
        animHolder->SetActive(false);
        co_await RealSeconds(startDelay);
    }
    animHolder->SetActive(true);
    co_await RealSeconds(warningTime);
    animHolder->SetActive(false);
}

}  // namespace game
