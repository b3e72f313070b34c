/*
 * Moves a leveret in one of three ways: straight on, in a zigzag without end, or as a homing
 * missile. Each start runs WatchView beside the flight, since the zigzag has no end of its own.
 * SetUpHit adds those shot down to the run's count.
 */
#include "game/fight/bosses/cloverhare/Leveret.h"

#include "game/fight/guns/bullets/IBulletInfo.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(Leveret) { AUTHORED(moveDuration, moveDistance, range, missile); }

void Leveret::StartShoot(Vec2 direction, float speed) {
    StartRoutine(Shoot(direction, speed));
    StartRoutine(WatchView(0.5f));
}

Routine Leveret::Shoot(Vec2 direction, float speed) {
    co_await MoveAtSpeed(speed, Position() + direction * range);
    DestroyEnemy();
}

void Leveret::StartMoveZigzag(int side) {
    StartRoutine(MoveZigzag(static_cast<float>(side)));
    StartRoutine(WatchView(0.5f));
}

// Out to one side, down there, and back to the middle; then to the other.
Routine Leveret::MoveZigzag(float side) {
    for (;; side = -side) {
        // With side -1 and a moveDistance of (1, 0.5), one at (2, 1) goes to (1, 1), (1, 0.5) and
        // (2, 0.5): each round ends in its old column, half a unit lower.
        const Vec2 out = Position() + Vec2(moveDistance.x * side, 0), down = out - Vec2(0, moveDistance.y);
        co_await MoveIn(moveDuration, out);
        co_await MoveIn(moveDuration, down);
        co_await MoveIn(moveDuration, down - Vec2(moveDistance.x * side, 0));
    }
}

void Leveret::FlyToPlayer(float heading, Object* ship) {
    missile->originDirection = Direction(heading);
    missile->target = ship;
    missile->Shoot(1);
    StartRoutine(WatchView(0.5f));
}

void Leveret::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    // Has to be read before the base class handles the hit. Only the shot that turns it from
    // harmable to not harmable counts, so a later one on the same leveret adds nothing.
    const bool wasThere = CanBeHarmed(), isSkill = shot.style == IBulletInfo::BulletStyle::skill;
    BossPartController::SetUpHit(shot, posOfHit);  // which counts what skills break
    GamePlayManager* run = GamePlayManager::Current();
    if (run && wasThere && !isSkill && !CanBeHarmed()) ++run->collectionInfo.numBulletsDestroyed;
}

}  // namespace game
