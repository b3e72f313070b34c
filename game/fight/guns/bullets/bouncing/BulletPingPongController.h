#pragma once
// Jumps from each enemy that it hits to the nearest other one, a few times. Any gun can fire it.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class BulletPingPongController : public BulletController {
    COMPONENT(BulletPingPongController, BulletController)
  public:
    int maxCountPingPong = 3;
    float radiusFindNextTarget = 3;

    bool CanStrike(const IEnemyController& enemy) const override;
    void OnEnemyHit(IBulletInfo& shot, Object& struck) override;
    void OnReturned() override;

  private:
    int countPingPong = 0;
    Spawned<Object> lastEnemy;  // passes through it
};

}  // namespace game
