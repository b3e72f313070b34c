/*
 * Runs a timer beside the base's movement: it sets off the explosions at even intervals, then
 * destroys the shell. Four explosions 0.25 seconds apart take one second, as the first one waits
 * too.
 */
#include "game/guns/shells/ParabolicSpiralBullet.h"

namespace game {

DESCRIBE(ParabolicSpiralBullet) {
    AUTHORED(look, numberOfExplosions, secondsBetweenExplosions, lastExplosionScale);
}

void ParabolicSpiralBullet::SetUpMove(Ease easing) {
    StraightExplosiveBullet::SetUpMove(easing);
    StartRoutine(SetOffExplosions());
}

Routine ParabolicSpiralBullet::SetOffExplosions() {
    for (int left = numberOfExplosions; left > 0; --left) {
        co_await Seconds(secondsBetweenExplosions);
        if (left == 1) GetObject().SetLocalScale(GetObject().LocalScale() * lastExplosionScale);
        AddEffectExplode(bulletInfo, nullptr, look->Position());
    }
    SelfDestruction();
}

}  // namespace game
