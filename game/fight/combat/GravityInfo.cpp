/*
 * Names the settings of the pull that templates may author.
 */
#include "game/fight/combat/GravityInfo.h"

namespace game {

DESCRIBE(GravityInfo) { AUTHORED(hasDraggedOn, letEnemyOut, rangeTimeGetOut, canMagnet); }

}  // namespace game
