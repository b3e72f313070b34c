/*
 * Makes Shoot and Complete callable from the clips of a boss.
 */
#include "game/fight/bosses/base/BossAnimationEvent.h"

namespace game {

DESCRIBE(BossAnimationEvent) { OPERATIONS(Shoot, Complete); }

}  // namespace game
