/*
 * Carries a bullet in a circle around its target and destroys it once there is none.
 * SetAutoRotation must therefore come before the first OnFrame.
 */
#include "game/guns/rings/SawAlternativeBullet.h"

#include "engine/scene/World.h"

namespace game {

DESCRIBE(SawAlternativeBullet) {}

void SawAlternativeBullet::SetAutoRotation(Object& target, float initialAngle, float degreesPerSecond,
                                           float initialRadius) {
    targetToFollow = &target;
    rotationAngle = initialAngle;
    rotationSpeed = degreesPerSecond;
    rotationRadius = initialRadius;
    Follow();
}

void SawAlternativeBullet::Follow() {
    SetPosition(targetToFollow->Position() + Rotated({rotationRadius, 0}, rotationAngle));
}

void SawAlternativeBullet::OnFrame() {
    if (!targetToFollow) return SelfDestruction();
    Follow();
    // Keeps the angle small however long it circles: 350 + 20 becomes 10.
    rotationAngle = std::fmod(rotationAngle + rotationSpeed * World::Current().time.delta, 360.0f);
}

void SawAlternativeBullet::OnReturned() {
    BulletController::OnReturned();
    // Its next use must not begin around the former target.
    targetToFollow = nullptr;
}

}  // namespace game
