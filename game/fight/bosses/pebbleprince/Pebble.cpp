/*
 * Rolls a stone to and fro until it is broken, then lets it tremble before the base class ends it.
 * SetUpDie only starts the trembling; a second call changes nothing.
 */
#include "game/fight/bosses/pebbleprince/Pebble.h"

#include "engine/motion/Smooth.h"
#include "engine/motion/Tween.h"
#include "game/fight/guns/bullets/IBulletInfo.h"

namespace game {

DESCRIBE(Pebble) { AUTHORED(radius, timeToBurst, stone); }

void Pebble::StartRolling(float speed, float reach) {
    // A stone that is already breaking must not start to roll.
    if (!rolling && !crumbling) rolling = StartRoutine(Roll(speed, reach));
}

Routine Pebble::Roll(float speed, float reach) {
    // With a reach of 2 it heads for 2, then -2, then 2 again, at the height where it began.
    for (Vec2 end{reach, Position().y};; end.x = -end.x)
        while (Position() != end) {
            SetPosition(Towards(Position(), end, speed * FrameTime::step));
            co_await NextStep();
        }
}

void Pebble::OnStep() {
    // The way divided by the radius is the angle in radians: 0.5 to the right at radius 0.5 is 1,
    // so about 57 degrees clockwise.
    if (stone) stone->SetLocalAngle(-Degrees(Position().x / radius));
}

// ---- its end

void Pebble::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    BossPartController::SetUpHit(shot, posOfHit);
    // A special skill leaves it no time to tremble.
    if (crumbling && shot.style == IBulletInfo::BulletStyle::skill) BossPartController::SetUpDie();
}

void Pebble::SetUpDie() {
    if (!crumbling) crumbling = StartRoutine(Crumble());
}

Routine Pebble::Crumble() {
    rolling.Stop();
    co_await ShakeMove(*figure, {0.2f, 0.2f}, timeToBurst, 60);
    BossPartController::SetUpDie();
}

}  // namespace game
