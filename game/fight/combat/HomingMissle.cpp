/*
 * Shoot fixes heading and speeds for one flight, and OnStep then moves the object by fixed steps
 * until StopMove.
 */
#include "game/fight/combat/HomingMissle.h"

#include "engine/motion/Smooth.h"
#include "engine/scene/World.h"

namespace game {

DESCRIBE(HomingMissle) { AUTHORED(originVelocity, originAcceleration, originRotationSpeed); }

void HomingMissle::Shoot(float speed) {
    if (!IsActive()) return;
    heading = originDirection == Vec2() ? Direction(GetObject().Angle()) : originDirection.Normalized();
    velocity = originVelocity * speed;
    // Squared, so that the multiplier changes the pace but not the path of a straight flight: at 2
    // it covers the same way in half the time.
    acceleration = originAcceleration * speed * speed;
    rotationSpeed = originRotationSpeed * speed;
    isFlying = true;
}

void HomingMissle::OnStep() {
    if (!isFlying) return;
    constexpr float seconds = FrameTime::step;
    velocity += acceleration * seconds;
    if (target) {
        const float wanted = AngleOf(target->Position() - Position());
        // Turns by no more than one step's share, so a target behind it makes it fly a curve.
        heading = Direction(AngleTowards(AngleOf(heading), wanted, Degrees(rotationSpeed) * seconds));
    }
    SetPosition(Position() + heading * (velocity * seconds));
}

}  // namespace game
