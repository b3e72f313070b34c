/*
 * Flies the legs in paths.movePaths one after the other. StartMove follows the leg at
 * currentPathIndex, its arrival sets waited to 0, and OnFrame counts that up to the leg's delay,
 * moves the index on and calls StartMove again. An empty waited means that no pause is running; a
 * retreat empties it, so no further leg begins.
 */
#include "game/fight/enemies/movement/MonsterWithGenericMovePathController.h"

#include "engine/motion/Smooth.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(MonsterWithGenericMovePathController) {
    AUTHORED(findTargetController, leavesAfterLastPath, isGoneOutOfView);
}

void MonsterWithGenericMovePathController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    MonsterWithSplineMoveController::Install(withHpLevel, withAtkLevel, withIndex);
    pathFollower->speedIsDuration = false;
    currentPathIndex = 0;
    waited.reset();
    if (paths.movePaths.empty() || paths.movePaths.front().path.empty()) return;
    std::vector<Vec2>& way = paths.movePaths.front().path;
    pathFollower->offset = PlaceOfPaths(way.front());
    BeginAtEdge(way, pathFollower->offset);
    GetObject().JumpTo(way.front() + pathFollower->offset - Vec2(0, 1));
}

void MonsterWithGenericMovePathController::StartMove() {
    if (paths.movePaths.empty()) return;
    // OnFrame doesn't call this past the last leg, but another caller may, and then it leaves.
    if (currentPathIndex >= paths.movePaths.size()) return Retreat();
    MovePathContainer& leg = paths.movePaths[currentPathIndex];
    WillMoveOnPathAtIndex(currentPathIndex);
    PlayClip(leg.clip);
    if (leg.aimToPlayer && leg.path.size() > 1)
        AimAtTarget(leg);
    else if (!pathFollower->facesAhead)
        GetObject().SetAngle(0);
    pathFollower->speed = leg.speed > 0 ? leg.speed * moveSpeedMultiplierThisLevel : levelSpeed;
    Follow(leg.path, leg.moveToPath ? PathFollower::From::Here : PathFollower::From::FirstWaypoint)
        .Add(this, [this] {
            DidMoveOnPathAtIndex(currentPathIndex);
            // Of three legs, the one at index 2 ends in the retreat. A flight of a single leg
            // never leaves this way.
            if (leavesAfterLastPath && currentPathIndex > 0 && currentPathIndex + 1 == paths.movePaths.size())
                return Retreat();
            PlayClip(paths.movePaths[currentPathIndex].clipInDelay);
            waited = 0;
        });
}

// Its end comes to lie behind the target. It leaves from there, if it was to leave at all.
void MonsterWithGenericMovePathController::AimAtTarget(MovePathContainer& leg) {
    Object* target = !findTargetController                     ? nullptr
                     : findTargetController->HasLockedTarget() ? findTargetController->TargetLocked()
                                                               : findTargetController->FindTarget();
    if (!target || !target->IsActive()) return;
    constexpr float reach = 12;
    const Vec2 direction = (target->Position() - Position()).Normalized();
    // Changes the leg itself. With the last waypoint but one at (0, 4) and the target straight
    // below, the end is (0, -8). This is why the leg needs two waypoints.
    leg.path.back() = leg.path[leg.path.size() - 2] + direction * reach;
    for (Vec2& waypoint : paths.retreatPath) waypoint = leg.path.back();
    TurnTo(*this, AngleOf(direction) + pathFollower->front, 0.3f).Ease(Ease::InOutSine);
}

void MonsterWithGenericMovePathController::OnFrame() {
    MonsterWithSplineMoveController::OnFrame();
    if (isGoneOutOfView && state == State::attack && IsOutOfBattle(BodyCentre(), bodyCharInfo.sizeOnCamera))
        return DestroyEnemy();
    if (!waited || !CanBeHarmed() || IsFreeze()) return;
    // The pause follows the animator: at speed 0.5, a delay of 2 takes 4 seconds.
    if (*waited < paths.movePaths[currentPathIndex].delay) {
        *waited += FrameDelta() * animatorSpeed;
        return;
    }
    waited.reset();
    // With four legs and repeatsFrom 1 the order is 0, 1, 2, 3, 1, 2, 3. Without repeats the index
    // stays at 4, and it waits at the end of its last leg.
    if (++currentPathIndex == paths.movePaths.size() && paths.repeatsMovePaths)
        currentPathIndex = static_cast<size_t>(std::max(paths.repeatsFrom, 0));
    if (currentPathIndex < paths.movePaths.size()) StartMove();
}

void MonsterWithGenericMovePathController::OnRetreat() {
    waited.reset();
    MonsterWithSplineMoveController::OnRetreat();
}

}  // namespace game
