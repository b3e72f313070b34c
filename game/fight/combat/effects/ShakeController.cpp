/*
 * Throws its object about its place of rest for as long as `current`, the strength, is above zero.
 * SetUpShake sets strength and time, OnFrame cuts real time into fixed steps, and each Tick counts
 * down, weakens the shake once its time is up and moves the object. The last Tick puts it back at
 * rest.
 */
#include "game/fight/combat/effects/ShakeController.h"

#include "game/core/Chance.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(ShakeController) {
    AUTHORED(shakeIntensity, shakeDecay, isChangePosition, isChangeRotation, canShake);
}

void ShakeController::OnCreated() {
    if (GamePlayManager* run = GamePlayManager::Current()) run->shakeController = this;
}

void ShakeController::SetUpShake(float time, float intensity, float withPace) {
    if (intensity < current) return;
    // In a running shake the object is off its place; noting that as rest would let it wander.
    if (!IsShaking()) {
        restPosition = GetObject().LocalPosition();
        restAngle = GetObject().LocalAngle();
        untilTick = 0;
    }
    current = intensity > 0 ? intensity : shakeIntensity;
    timeLeft = time;
    pace = withPace;
    canDecay = false;
}

void ShakeController::OnFrame() {
    if (!IsShaking()) return;
    for (untilTick -= FrameTime::realFrame; untilTick <= 0 && IsShaking(); untilTick += FrameTime::step)
        Tick();
}

void ShakeController::Tick() {
    const float strength = current;
    // At pace 10, a time of 0.5 is used up in about 0.05 seconds.
    if (timeLeft != forever && (timeLeft -= pace * FrameTime::step) <= 0) canDecay = true;
    if (canDecay) current = std::max(current - shakeDecay, 0.0f);
    if (canShake) Tremble(IsShaking() ? strength : 0);
}

void ShakeController::Tremble(float strength) {
    Random& random = Chance();
    const float turn = random.Between(-180, 180), distance = strength * std::sqrt(random.Share());
    if (isChangePosition) GetObject().SetLocalPosition(restPosition + Direction(turn) * distance);
    if (isChangeRotation) GetObject().SetLocalAngle(restAngle + random.Between(-11, 11) * strength);
}

}  // namespace game
