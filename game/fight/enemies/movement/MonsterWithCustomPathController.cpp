/*
 * Flies a way in, then an idle path. Run places the paths and the monster, StartMove follows the
 * way in, and OnArrived goes over to the idle path and tells the listeners, or lets the monster
 * escape.
 */
#include "game/fight/enemies/movement/MonsterWithCustomPathController.h"

namespace game {

DESCRIBE(MonsterWithCustomPathController) {}

void MonsterWithCustomPathController::Run() {
    const std::vector<Vec2>& first = paths.movePath.empty() ? paths.idlePath : paths.movePath;
    if (!first.empty()) {
        pathFollower->offset = PlaceOfPaths(first.front());
        if (!paths.movePath.empty()) BeginAtEdge(paths.movePath, pathFollower->offset);
        if (!paths.movePath.empty() && paths.destroyMonsterWhenFinished)
            EndAtEdge(paths.movePath, pathFollower->offset);
        GetObject().JumpTo(first.front() + pathFollower->offset);
    }
    // Comes last, since the base may call StartMove, which needs the offset.
    MonsterWithSplineMoveController::Run();
}

void MonsterWithCustomPathController::StartMove() {
    if (paths.movePath.empty()) return StartIdle(PathFollower::From::FirstWaypoint);
    // The way in ends at its destination.
    if (const std::optional<Vec2> to = waveExtraData.destinationPos)
        paths.movePath.push_back(*to - pathFollower->offset);
    // Waypoints are relative to the offset: with an offset of (0, 1), a destination of (1, 3) is
    // added as (1, 2).
    Follow(paths.movePath, PathFollower::From::FirstWaypoint).Add(this, [this] { OnArrived(); });
}

void MonsterWithCustomPathController::OnArrived() {
    // With nowhere to go on to, it stays at the end of its way unless it is to be destroyed there.
    if (!waveExtraData.destinationPos && paths.idlePath.empty()) {
        if (paths.destroyMonsterWhenFinished) Escape();
        return;
    }
    StartIdle(PathFollower::From::Here);
    onReachedDestination(GetObject());
    onReachedDestination2(GetObject());
}

void MonsterWithCustomPathController::StartIdle(PathFollower::From from) {
    if (!paths.idlePath.empty()) Follow(paths.idlePath, from, paths.idlePathLoopType);
}

}  // namespace game
