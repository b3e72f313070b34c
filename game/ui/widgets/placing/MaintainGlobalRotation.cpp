/*
 * Describes the two authored fields of the component, targetTransform and angle.
 */
#include "game/ui/widgets/placing/MaintainGlobalRotation.h"

namespace game {

DESCRIBE(MaintainGlobalRotation) { AUTHORED(targetTransform, angle); }

}  // namespace game
