/*
 * Puts a bullet on a circle around its target and moves it on each frame. SetAutoRotation fills
 * eachRound from bulletInfo, so the damage has to be set before that call.
 */
#include "game/fight/guns/rings/SawAlternativeBullet.h"

#include "engine/scene/World.h"

namespace game {

DESCRIBE(SawAlternativeBullet) {}

void SawAlternativeBullet::SetAutoRotation(Object& target, float initialAngle, float degreesPerSecond,
                                           float initialRadius) {
    targetToFollow = &target;
    rotationAngle = initialAngle;
    rotationSpeed = degreesPerSecond;
    rotationRadius = initialRadius;
    eachRound.Init(bulletInfo);
    Follow();
}

void SawAlternativeBullet::Follow() {
    SetPosition(targetToFollow->Position() + Rotated({rotationRadius, 0}, rotationAngle));
}

void SawAlternativeBullet::OnFrame() {
    // This check must come before Follow, which uses the target unchecked.
    if (!targetToFollow) return SelfDestruction();
    Follow();
    rotationAngle += rotationSpeed * World::Current().time.delta;
    if (std::abs(rotationAngle) < 360) return;
    // Keeps the sign and the remainder, so either direction runs on smoothly: 365 becomes 5, and
    // -365 becomes -5.
    rotationAngle = std::fmod(rotationAngle, 360.0f);
    bulletInfo.Init(eachRound, this);  // what it has gained by its hits would grow without an end
}

void SawAlternativeBullet::OnReturned() {
    BulletController::OnReturned();
    targetToFollow = nullptr;
    eachRound.ResetData();
}

}  // namespace game
