/*
 * Adds 50 to the critical chance of particles that rise slower than 5 or fall: 10 becomes 60.
 */
#include "game/fight/guns/particles/StraightGravityGun.h"

namespace game {

DESCRIBE(StraightGravityGun) {}

void StraightGravityGun::ReCaculateBulletInfo(IBulletInfo& shot, const Particle& bullet) {
    constexpr float hardlyRises = 5, criticalChance = 50;
    if (bullet.velocity.y < hardlyRises) shot.valueDetail.criticalChance += criticalChance;
}

}  // namespace game
