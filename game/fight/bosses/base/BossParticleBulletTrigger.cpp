/*
 * Reads the values that Load gives to each bullet, under the key "shot".
 */
#include "game/fight/bosses/base/BossParticleBulletTrigger.h"

namespace game {

DESCRIBE(BossParticleBulletTrigger) { AUTHORED(Key(bulletInfo, "shot")); }

}  // namespace game
