#include "game/guns/shells/ParabolicSpiralBullet.h"

namespace game {

DESCRIBE(ParabolicSpiralBullet) {
    AUTHORED(look, numberOfExplosions, secondsBetweenExplosions, lastExplosion);
}

void ParabolicSpiralBullet::SetUpMove(Ease easing) {
    StraightExplosiveBullet::SetUpMove(easing);
    StartRoutine(SetOffExplosions());
}

Routine ParabolicSpiralBullet::SetOffExplosions() {
    const TemplateRef usual = effects.explosionBonus;
    for (int left = numberOfExplosions; left > 0; --left) {
        co_await Seconds(secondsBetweenExplosions);
        effects.explosionBonus = left == 1 && lastExplosion ? lastExplosion : usual;
        AddEffectExplode(bulletInfo, nullptr, look->Position());
    }
    effects.explosionBonus = usual;
    SelfDestruction();
}

}  // namespace game
