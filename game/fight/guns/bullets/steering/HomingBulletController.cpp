/*
 * SetUpFollow picks the starting direction, speed and acceleration, then leaves the steering to
 * the base class. OnStep changes the speed before the base class moves the bullet, so each step
 * uses the new value.
 */
#include "game/fight/guns/bullets/steering/HomingBulletController.h"

#include "engine/motion/Smooth.h"
#include "game/core/Chance.h"

namespace game {

DESCRIBE(HomingBulletController) { AUTHORED(originDirection, originVelocty, originAcceleration); }

void HomingBulletController::SetUpFollow(Object* target, std::optional<float>) {
    if (!isInstalled || GetState() == State::move) return;
    float length = 1;
    if (originDirection != Vec2()) {
        const Vec2 way(Chance().Between(-originDirection.x, originDirection.x), originDirection.y);
        // With originDirection 3,4, a draw of 3 gives length 5, and speed 3 and acceleration 6
        // become 15 and 30.
        length = way.Length();
        Compass().SetAngle(AngleOf(way));
    }
    speed = originVelocty * length;
    acceleration = originAcceleration * length;
    BulletController::SetUpFollow(target);
}

void HomingBulletController::OnStep() {
    if (GetState() == State::move) speed += acceleration * FrameDelta();
    if (speed <= -1) rotSpeed = 0;  // it is falling back
    BulletController::OnStep();
}

}  // namespace game
