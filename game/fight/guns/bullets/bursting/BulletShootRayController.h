#pragma once
// Recoils from whom it hits, and bursts into a wheel of smaller bullets.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class BulletShootRayController : public BulletController {
    COMPONENT(BulletShootRayController, BulletController)
  public:
    bool CanStrike(const IEnemyController&) const override { return !shotOfRays.isInstalled; }  // once
    void OnEnemyHit(IBulletInfo& shot, Object& struck) override;
    void OnReturned() override;

  private:
    Routine RecoilAndBurst();

    TemplateRef rayPrefab;
    float raySpeed = 8;    // until they are out of view
    float rayDegree = 45;  // from one to the next
    int numberOfRays = 8;
    float bulletMoveBackSpeed = 0.2f;   // seconds
    float bulletMoveBackDelta = -0.5f;  // upwards

    IBulletInfo shotOfRays;
};

}  // namespace game
