/*
 * Lets templates set the delay and offers the ending as an operation.
 */
#include "game/fight/guns/bullets/CallSelfDestructionBullet.h"

namespace game {

DESCRIBE(CallSelfDestructionBullet) {
    AUTHORED(timeDelay);
    OPERATIONS(CallSelfDestruction);
}

}  // namespace game
