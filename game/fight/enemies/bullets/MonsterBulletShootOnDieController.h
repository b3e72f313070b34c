#pragma once
// Shots that can be shot down and carry a gun of their own, which fires once: when they are shot down, or
// also where their flight ends.

#include "game/fight/enemies/bullets/MonsterBulletController.h"

namespace game {

class MonsterBulletShootOnDieController : public MonsterBulletController {
    COMPONENT(MonsterBulletShootOnDieController, MonsterBulletController)
  public:
    void SetUpDie() override;

  protected:
    void Fire();

  private:
    Ref<GunController> gunController;
};

class MonsterBulletShootOnDestroyController : public MonsterBulletShootOnDieController {
    COMPONENT(MonsterBulletShootOnDestroyController, MonsterBulletShootOnDieController)
  protected:
    void OnBulletMovementFinished() override;
};

}  // namespace game
