/*
 * A hit stores the shot, halts the bullet and starts a routine that recoils, releases the rays and
 * then destroys the bullet. The stored shot also serves as the mark by which CanStrike refuses
 * further hits, until OnReturned resets it.
 */
#include "game/fight/guns/bullets/bursting/BulletShootRayController.h"

#include "engine/motion/Tween.h"
#include "game/fight/guns/bullets/bursting/Pieces.h"

namespace game {

DESCRIBE(BulletShootRayController) {
    AUTHORED(rayPrefab, raySpeed, rayDegree, numberOfRays, bulletMoveBackSpeed, bulletMoveBackDelta);
}

void BulletShootRayController::OnEnemyHit(IBulletInfo& shot, Object&) {
    shotOfRays.Init(shot);
    Halt();
    StartRoutine(RecoilAndBurst());
}

Routine BulletShootRayController::RecoilAndBurst() {
    co_await MoveBy(*this, {0, bulletMoveBackDelta}, bulletMoveBackSpeed);
    for (int i = 0; i < numberOfRays; ++i) {
        // Eight rays at 45 degrees run from 0 to -315 and close the circle; change both numbers
        // together to keep it closed.
        BulletController& ray = MakePiece(*this, shotOfRays, rayPrefab, -rayDegree * static_cast<float>(i));
        ray.speed = raySpeed;
        ray.SetUpFollow(nullptr);
    }
    SelfDestruction();
}

void BulletShootRayController::OnReturned() {
    BulletController::OnReturned();
    shotOfRays.ResetData();
}

}  // namespace game
