/*
 * Sends the follower on one straight leg to a point near the target and picks a new one on
 * arrival; without a target the chain ends until Chase is called again.
 */
#include "game/fight/enemies/movement/Chases.h"

#include "game/core/Chance.h"

namespace game {

DESCRIBE(Chases) {
    AUTHORED(pathFollower, findTarget, beside, keepsHeight);
    OPERATIONS(Chase);
    NEEDS_RUN();
}

void Chases::Chase() {
    const Object* target = findTarget->FindTarget();
    if (!target) return;
    Vec2 to = target->Position() + Vec2(beside.Draw(Chance()), beside.Draw(Chance()));
    if (keepsHeight) to.y = Position().y;
    pathFollower->loop = PathLoop::Once;
    pathFollower->Follow(std::array{to - pathFollower->offset}, PathFollower::From::Here);
    pathFollower->Arrived().Add(this, [this] { Chase(); });
}

}  // namespace game
