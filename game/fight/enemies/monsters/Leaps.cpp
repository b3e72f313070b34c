/*
 * Makes a path follower's steady movement into leaps. At each newly reached waypoint OnFrame takes
 * a hold on the monster and counts down a drawn rest; SetOff then lets go and plays the clip.
 */
#include "game/fight/enemies/monsters/Leaps.h"

#include "engine/motion/Smooth.h"
#include "game/core/Chance.h"
#include "game/fight/enemies/movement/IMonsterController.h"

namespace game {

DESCRIBE(Leaps) {
    AUTHORED(rest, clip, clipLeft, monster, pathFollower);
    NEEDS_RUN();
}

void Leaps::OnEnabled() {
    still = {};
    restedAt = -1;
    left = 0;
}

void Leaps::OnFrame() {
    // Letting go here keeps it from being stuck if its state changes during a rest.
    if (monster->state != IEnemyController::State::attack || pathFollower->loop == PathLoop::Once) {
        still = {};
        return;
    }
    if (left > 0) {
        if ((left -= FrameDelta() * monster->Pace()) <= 0) SetOff();
    } else if (const int at = pathFollower->LastReached(); at >= 0 && at != restedAt) {
        restedAt = at;
        left = rest.Draw(Chance());
        still = monster->HoldStill();
    }
}

void Leaps::SetOff() {
    const std::vector<Vec2>& way = pathFollower->Waypoints();
    // The modulo leads from the last waypoint back to the first.
    const float ahead = way[static_cast<size_t>(restedAt + 1) % way.size()].x - way[restedAt].x;
    still = {};
    monster->PlayClip(ahead < 0 && !clipLeft.IsEmpty() ? clipLeft : clip);
}

}  // namespace game
