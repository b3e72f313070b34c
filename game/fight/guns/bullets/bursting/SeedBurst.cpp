// A burst full of seeds: when it is over they fly out in a fan, and grow where they land.

#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/combat/effects/ExplosionController.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class SeedBurst : public ExplosionController {
    COMPONENT(SeedBurst, ExplosionController)
  public:
    void SelfDestruction() override {
        if (!IsActive()) return;
        ShotFrozenRay();  // with its shot, which it forgets when it goes
        ExplosionController::SelfDestruction();
    }

  private:
    void ShotFrozenRay() {
        Pool& pool = Pool::Named(PoolName::bulletsOfPlayer);
        for (int i = 0; i < numberOfBullet; ++i) {
            const float heading = startAngle - dDegree * static_cast<float>(i);
            auto& piece = pool.Take(bulletPrefab, Position()).Get<BulletController>();
            const BulletKind own = piece.bulletInfo;
            piece.Install(bulletInfo, Position() + Direction(heading) * rangeShot);
            static_cast<BulletKind&>(piece.bulletInfo) = own;
            piece.bulletInfo.SetRatioDamage(ratioDamageOfBullet);
            piece.speed = speedOfBullet;
            piece.SetUpMove();
        }
    }

    TemplateRef bulletPrefab;
    int numberOfBullet = 5;
    float startAngle = 60;  // of the first one, from straight up
    float dDegree = 30;     // to the next one, clockwise
    float speedOfBullet = 5, rangeShot = 1.5f;
    float ratioDamageOfBullet = 1;  // of the burst's damage
};
DESCRIBE(SeedBurst) {
    AUTHORED(bulletPrefab, numberOfBullet, startAngle, dDegree, speedOfBullet, rangeShot,
             ratioDamageOfBullet);
}

}  // namespace game
