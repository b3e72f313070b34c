/*
 * Flies a monster in along its intro path to the place at which it was installed, and calls
 * OnIntroPathFinished once it is there. Install must come before StartMove, which reads the
 * endPosition that it keeps.
 */
#include "game/enemies/movement/MonsterWithIntroPathController.h"

namespace game {

DESCRIBE(MonsterWithIntroPathController) { AUTHORED(onIntroPathFinished); }

void MonsterWithIntroPathController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    MonsterWithSplineMoveController::Install(withHpLevel, withAtkLevel, withIndex);
    endPosition = Position();
    didFinishIntroPath = false;
}

void MonsterWithIntroPathController::StartMove() {
    const auto settle = [this] {
        // The flag lets this through once, until Install or OnReturned clears it.
        if (!std::exchange(didFinishIntroPath, true)) OnIntroPathFinished();
    };
    if (paths.introPath.empty()) return GetObject().JumpTo(endPosition), settle();
    const Vec2 carried = PlaceOfPaths(paths.introPath.back());
    for (Vec2& waypoint : paths.introPath) waypoint += carried;
    BeginAtEdge(paths.introPath.front(), {});
    // The flight ends exactly at endPosition, even when the path stops short of it.
    if (paths.introPath.back() != endPosition) paths.introPath.push_back(endPosition);
    Follow(paths.introPath, PathFollower::From::FirstWaypoint).Add(this, settle);
}

void MonsterWithIntroPathController::OnReturned() {
    MonsterWithSplineMoveController::OnReturned();
    didFinishIntroPath = false;
}

}  // namespace game
