/*
 * Makes timeDelay authorable and offers CallSelfDestruction as an operation.
 */
#include "game/guns/bullets/CallSelfDestructionBullet.h"

namespace game {

DESCRIBE(CallSelfDestructionBullet) {
    AUTHORED(timeDelay);
    OPERATIONS(CallSelfDestruction);
}

}  // namespace game
