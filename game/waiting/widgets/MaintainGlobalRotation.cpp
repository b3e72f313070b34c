/*
 * Only makes the target and the angle authorable; the turning is inline in the class.
 */
#include "game/waiting/widgets/MaintainGlobalRotation.h"

namespace game {

DESCRIBE(MaintainGlobalRotation) { AUTHORED(targetTransform, angle); }

}  // namespace game
