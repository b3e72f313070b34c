/*
 * On a hit the bullet halts, recoils and then bursts into a fan of rays that carry its shot's
 * data, after which it ends itself.
 */
#include "game/guns/bullets/bursting/BulletShootRayController.h"

#include "engine/motion/Tween.h"
#include "engine/scene/Pool.h"
#include "game/core/Names.h"

namespace game {

DESCRIBE(BulletShootRayController) {
    AUTHORED(rayPrefab, raySpeed, rayDegree, numberOfRays, bulletMoveBackSpeed, bulletMoveBackDelta);
}

void BulletShootRayController::OnEnemyHit(IBulletInfo& shot, Object&) {
    // The rays are made only after the recoil, so the shot's data is kept here until then.
    shotOfRays.Init(shot);
    Halt();
    StartRoutine(RecoilAndBurst());
}

Routine BulletShootRayController::RecoilAndBurst() {
    co_await MoveBy(*this, {0, bulletMoveBackDelta}, bulletMoveBackSpeed);
    for (int i = 0; i < numberOfRays; ++i) {
        // With rayDegree 60 and 6 rays, the headings are 0, -60, -120 and so on to -300.
        const float heading = -rayDegree * static_cast<float>(i);
        Object& made = Pool::Named(PoolName::bulletsOfPlayer).Take(rayPrefab, Position(), heading);
        auto& ray = made.Get<BulletController>();
        ray.Install(shotOfRays, Position());
        ray.bulletInfo.canPenetrated = false;
        ray.speed = raySpeed;
        made.SetLocalScale(GetObject().LocalScale());
        ray.SetUpFollow(nullptr, heading);
    }
    SelfDestruction();
}

void BulletShootRayController::OnReturned() {
    BulletController::OnReturned();
    shotOfRays.ResetData();
}

}  // namespace game
