#pragma once
// A bullet that a boss sends itself, without a gun. A special skill wipes it away at once.

#include "game/guns/bullets/BulletController.h"

namespace game {

class BossBulletController : public BulletController {
    COMPONENT(BossBulletController, BulletController)
  public:
    void OnContactEnter(Collider& own, Collider& other) override;
};

}  // namespace game
