/*
 * Registers Shoot and Complete as the operations of this component.
 */
#include "game/bosses/base/BossAnimationEvent.h"

namespace game {

DESCRIBE(BossAnimationEvent) { OPERATIONS(Shoot, Complete); }

}  // namespace game
