/*
 * Sends the lantern 12 units straight towards where its target is at the throw, or towards the
 * origin without one, and destroys it at the end of that way.
 */
#include "game/fight/bosses/candleking/Lantern.h"

#include "engine/motion/Tween.h"

namespace game {

DESCRIBE(Lantern) {}

void Lantern::StartFlyToPlayer(float speed) {
    if (!IsActive()) return;
    constexpr float range = 12;
    const Object* target = Target();
    const Vec2 aim = target ? target->Position() : Vec2();
    MoveBy(*this, (aim - Position()).Normalized() * range, AtSpeed(speed))
        .Ease(Ease::Linear)
        .Then(this, [this] { DestroyEnemy(); });
}

}  // namespace game
