#pragma once
// Swims the way it was fired, and turns after the nearest enemy until it has bitten or its time is over.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class SharkGunBullet : public BulletController {
    COMPONENT(SharkGunBullet, BulletController)
  public:
    void SetUpMove(Ease easing = Ease::Linear) override;

  private:
    float existTime = 2.5f;
};

}  // namespace game
