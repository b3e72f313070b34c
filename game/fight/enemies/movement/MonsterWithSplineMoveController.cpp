/*
 * Moves a monster along waypoints and keeps its speed in step with size, level, slows and its way
 * out. SetPaths may replace its own paths with those of a wave; Install then works out the speed
 * from them, so it has to come after. Follow starts a way and hands back the arrival event.
 * Waypoints are stored without the follower's offset, and the methods that place them at the edge
 * add it and take it off again. OnFrame watches for monsters that leave or pass the ship.
 */
#include "game/fight/enemies/movement/MonsterWithSplineMoveController.h"

#include "game/fight/combat/BattleArea.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(MonsterWithSplineMoveController) { AUTHORED(pathFollower, paths, randomSizeRange); }

void MonsterWithSplineMoveController::OnCreated() {
    IMonsterController::OnCreated();
    originalSpeed = pathFollower->speed;
    // Kept apart because later steps write into paths: a wave's paths replace it, and BeginAtEdge
    // and OnRetreat move points in it. OnReturned puts this copy back.
    habit = paths;
}

void MonsterWithSplineMoveController::SetPaths(const FlightPaths& fromWave) {
    // A wave without paths leaves the monster on its own, and hasOwnPaths stays true.
    if (!fromWave.HasAny()) return;
    paths = fromWave;
    hasOwnPaths = false;
}

Vec2 MonsterWithSplineMoveController::PlaceOfPaths(Vec2 pointOnPlace) const {
    if (hasOwnPaths) return Position();
    return paths.isRelativeMove ? Position() - pointOnPlace : Vec2();
}

// Where nothing of it is seen any more.
Rect MonsterWithSplineMoveController::Edge() const {
    const Vec2 size = bodyCharInfo.sizeOnCamera * GetObject().LocalScale();
    return BattleArea().Grown(std::max(size.x, size.y) / 2 + 0.05f);
}

static Vec2 NotBeyond(const Rect& edge, Vec2 place) {
    return {std::clamp(place.x, edge.min.x, edge.max.x), std::clamp(place.y, edge.min.y, edge.max.y)};
}

// A larger screen may show the place where it would come from or be gone.
static Vec2 At(const Rect& edge, Vec2 place) {
    // With an edge of 5 to the sides and 8 up and down, (-4, 3) is 1 from the side and 5 from the
    // top, so it becomes (-5, 3). A tie goes to the side.
    place = NotBeyond(edge, place);
    const float aside = edge.max.x - std::abs(place.x), up = edge.max.y - place.y,
                down = place.y - edge.min.y;
    if (aside <= std::min(up, down)) return {std::copysign(edge.max.x, place.x), place.y};
    return {place.x, up <= down ? edge.max.y : edge.min.y};
}

void MonsterWithSplineMoveController::BeginAtEdge(std::vector<Vec2>& way, Vec2 carried) const {
    if (!hasOwnPaths) return;
    // Leading points are dropped while the next one is still out of view, so it doesn't fly unseen
    // from one to another. Two points are left at least, and then the first is pulled to the edge.
    const Rect edge = Edge();
    while (way.size() > 2 && !edge.Contains(way[1] + carried)) way.erase(way.begin());
    way.front() = At(edge, way.front() + carried) - carried;
}

void MonsterWithSplineMoveController::EndAtEdge(std::vector<Vec2>& wayOut, Vec2 carried) const {
    wayOut.back() = NotBeyond(Edge(), wayOut.back() + carried) - carried;
}

void MonsterWithSplineMoveController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IMonsterController::Install(withHpLevel, withAtkLevel, withIndex);
    const float size = randomSizeRange.Draw(Chance());
    GetObject().SetLocalScale(size);
    maxHp = hp = maxHp * size;
    pathFollower->Stop();
    // A wave's speed of 0.1 or less counts as not given.
    const float speed = paths.overideMonsterSpeed > 0.1f ? paths.overideMonsterSpeed : originalSpeed;
    // A size of 1.4 gives 1 - 0.4 / 2 = 0.8: a speed of 5 becomes 4, and a duration of 5 becomes
    // 6.25. The floor of 0.1 keeps very large ones moving and the division below away from zero.
    const float faster = moveSpeedMultiplierThisLevel * std::max(1 + (1 - size) / 2, 0.1f);
    levelSpeed = pathFollower->speedIsDuration ? speed / faster : speed * faster;
    pathFollower->speed = levelSpeed;
    pathFollower->curve = paths.pathType;
}

void MonsterWithSplineMoveController::OnReturned() {
    IMonsterController::OnReturned();
    pathFollower->speed = originalSpeed;
    paths = habit;
    hasOwnPaths = true;
    isBehindShip = false;
}

Event<>& MonsterWithSplineMoveController::Follow(std::span<const Vec2> path, PathFollower::From from,
                                                 PathLoop loop) {
    waveExtraData.idleTween.Kill();
    pathFollower->loop = loop;
    pathFollower->pace = PaceOnPath();
    pathFollower->Follow(path, from);
    return pathFollower->Arrived();
}

void MonsterWithSplineMoveController::OnRetreat() {
    IMonsterController::OnRetreat();
    pathFollower->Stop();
    const Vec2 carried = pathFollower->offset;
    if (IsOutOfBattle(BodyCentre(), bodyCharInfo.sizeOnCamera)) {
        paths.retreatPath = {Position() - carried};  // it has left already
    } else {
        // The fallback is 8 above its present place; the next line then moves the end to the edge,
        // so that it doesn't stop in view.
        if (paths.retreatPath.empty()) paths.retreatPath = {Position() - carried + Vec2(0, 8)};
        paths.retreatPath.back() = At(Edge(), paths.retreatPath.back() + carried) - carried;
    }
    Follow(paths.retreatPath, PathFollower::From::Here).Add(this, [this] { Escape(); });
}

void MonsterWithSplineMoveController::OnFrame() {
    IMonsterController::OnFrame();
    if (!IsOnWayOut()) return;
    if ((state == State::retreat || isBehindShip) && IsOutOfBattle(BodyCentre(), bodyCharInfo.bodySize))
        return Escape();
    if (isBehindShip) return;
    const GamePlayManager* run = GamePlayManager::Current();
    const IMountController* ship = run ? run->Ship() : nullptr;
    if (!ship || Position().y > ship->Position().y - 0.5f) return;
    isBehindShip = true;
    OnMovePaceChanged();
}

// With nothing before it but the edge of the screen.
bool MonsterWithSplineMoveController::IsOnWayOut() const {
    if (state != State::retreat && !paths.destroyMonsterWhenFinished) return false;
    // On the last stretch, the waypoint reached is the last but one: of 4 waypoints, index 2 is
    // reached and 2 + 2 = 4.
    const std::vector<Vec2>& way = pathFollower->Waypoints();
    return pathFollower->loop == PathLoop::Once &&
           pathFollower->LastReached() + 2 == static_cast<int>(way.size());
}

// Slow ones hurry as long as the bars hide them, and on their way out: the next wave waits for them. So does
// who has passed the ship and can't be shot any more.
float MonsterWithSplineMoveController::PaceOnPath() const {
    // At a speed of 2, a retreat gives a factor of 3 / 2 = 1.5, and passing the ship 8 / 2 = 4.
    // Faster ones keep a factor of 1, and MovePace still multiplies the result, so a full stop
    // stays a stop.
    const float leastSpeed = isBehindShip ? 8 : 3;
    const float speed = pathFollower->speed;
    const bool hurries =
        ((state == State::intro && hasOwnPaths) || state == State::retreat || isBehindShip) &&
        !pathFollower->speedIsDuration && speed > 0;
    return MovePace() * (hurries ? std::max(leastSpeed / speed, 1.0f) : 1);
}

void MonsterWithSplineMoveController::OnMovePaceChanged() {
    IMonsterController::OnMovePaceChanged();
    if (!pathFollower) return;
    const float before = std::exchange(pathFollower->pace, PaceOnPath());
    // The place is noted when the pace drops to 0. If it is elsewhere once the pace rises again,
    // something has moved it meanwhile, and it has to fly back first.
    if (before > 0 && pathFollower->pace == 0) heldAt = Position();
    if (before == 0 && pathFollower->pace > 0 && Position() != heldAt) ReturnToPath();
}

void MonsterWithSplineMoveController::ReturnToPath() {
    waveExtraData.idleTween.Kill();
    const std::vector<Vec2>& way = pathFollower->Waypoints();
    const bool isOver = pathFollower->loop == PathLoop::Once &&
                        pathFollower->LastReached() + 1 == static_cast<int>(way.size());
    if (!isOver)
        pathFollower->GoOn();
    else if (!way.empty())  // it had arrived: back to its place
        pathFollower->Follow(std::array{way.back()}, PathFollower::From::Here);
}

}  // namespace game
