/*
 * Lets an anchor fall at an even speed to one unit below the battle area, where it removes itself.
 */
#include "game/fight/bosses/moonwhale/Anchor.h"

#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(Anchor) {}

void Anchor::MoveDown(float speed) {
    MoveTo(*this, {Position().x, BattleArea().min.y - 1}, AtSpeed(speed))
        .Ease(Ease::Linear)
        .Then(this, [this] { DestroyEnemy(); });
}

void Anchor::Push(float speed) {
    myAnimator->Play("Hit");
    MoveDown(speed);
}

}  // namespace game
