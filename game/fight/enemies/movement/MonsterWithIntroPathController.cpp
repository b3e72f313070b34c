/*
 * Flies a monster along its intro path to the spot where it stood when Install ran, so Install has
 * to come before StartMove; the arrival is reported once until OnReturned clears the flag.
 */
#include "game/fight/enemies/movement/MonsterWithIntroPathController.h"

namespace game {

DESCRIBE(MonsterWithIntroPathController) { AUTHORED(onIntroPathFinished); }

void MonsterWithIntroPathController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    MonsterWithSplineMoveController::Install(withHpLevel, withAtkLevel, withIndex);
    endPosition = Position();
    didFinishIntroPath = false;
}

void MonsterWithIntroPathController::StartMove() {
    const auto settle = [this] {
        if (!std::exchange(didFinishIntroPath, true)) OnIntroPathFinished();
    };
    std::vector<Vec2>& way = paths.introPath;
    const Vec2 carried = pathFollower->offset = PlaceOfPaths(way.empty() ? endPosition : way.back());
    if (way.empty()) return GetObject().JumpTo(endPosition), settle();
    BeginAtEdge(way, carried);
    // On its own paths, with a place of (2, 3), a last waypoint of (0, 1) lies at (2, 4), so (0,
    // 0) is appended.
    if (way.back() + carried != endPosition) way.push_back(endPosition - carried);
    Follow(paths.introPath, PathFollower::From::FirstWaypoint).Add(this, settle);
}

void MonsterWithIntroPathController::OnReturned() {
    MonsterWithSplineMoveController::OnReturned();
    didFinishIntroPath = false;
}

}  // namespace game
