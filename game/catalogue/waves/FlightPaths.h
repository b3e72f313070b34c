#pragma once
// The ways that a monster flies. Its template has its habit, written around the place where its wave puts it;
// a wave may give it others, written in the world.

#include <vector>

#include "engine/base/Symbol.h"
#include "engine/motion/PathFollower.h"
#include "game/Game.h"

namespace game {

// One leg of a flight in several; after it the monster waits.
struct MovePathContainer {
    std::vector<Vec2> path;
    bool moveToPath = false;   // flies to its beginning, otherwise it is there at once
    float speed = 0;           // 0: the monster's own
    float delay = 0;           // seconds until the next leg
    bool aimToPlayer = false;  // its end is moved to beyond the ship
    Symbol clip, clipInDelay;  // for the monster to play
    FIELDS(MovePathContainer, path, moveToPath, speed, delay, aimToPlayer, clip, clipInDelay)
};

struct FlightPaths {
    std::vector<Vec2> introPath;  // into the screen, to the place where the wave has put it
    std::vector<Vec2> movePath;   // into the screen, then on to its destination or its idle path
    std::vector<Vec2> idlePath;   // until it retreats
    std::vector<Vec2> retreatPath;
    std::vector<MovePathContainer> movePaths;
    PathLoop idlePathLoopType = PathLoop::PingPong;
    PathCurve pathType = PathCurve::CatmullRom;
    bool repeatsMovePaths = false;  // after the last leg
    int repeatsFrom = 0;            // that leg: the way in may come only once
    bool isRelativeMove = false;    // the paths in begin, or end, where the wave has put it
    bool destroyMonsterWhenFinished = false;
    float overideMonsterSpeed = 0;  // above 0.1: in place of its own

    bool HasAny() const {
        return !(introPath.empty() && movePath.empty() && idlePath.empty() && movePaths.empty());
    }
    FIELDS(FlightPaths, introPath, movePath, idlePath, retreatPath, movePaths, repeatsMovePaths, repeatsFrom,
           idlePathLoopType, pathType, isRelativeMove, destroyMonsterWhenFinished, overideMonsterSpeed)
};

}  // namespace game
