#pragma once
// Strikes the first enemy that it touches and sticks to it. From then on it pulls everybody else who comes
// near to that one, until it is dead or the charge is used up.

#include "game/fight/combat/GravityInfo.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class ElectrifiedBulletController : public BulletController {
    COMPONENT(ElectrifiedBulletController, BulletController)
  public:
    void OnStep() override;
    void OnContactEnter(Collider& own, Collider& other) override;
    void OnContactStay(Collider& own, Collider& other) override;
    void OnReturned() override;

  private:
    void StickTo(IEnemyController& enemy);

    Ref<GravityInfo> gravityInfo;
    Ref<Object> myNormalCollider, myMagnetCollider;  // one while it flies, one while it sticks
    float selfDestructionTime = -1;  // seconds from its hit on; -1: as long as the enemy lives

    Spawned<IEnemyController> targetController;
    bool isStuck = false;
    float stuckFor = 0;
};

}  // namespace game
