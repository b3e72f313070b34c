#pragma once
// Flies from one side of the screen to the other and back, always as steeply as it was fired, until it has
// struck somebody or left the view above.

#include "game/guns/bullets/BulletController.h"

namespace game {

class BouncingBullet : public BulletController {
    COMPONENT(BouncingBullet, BulletController)
  public:
    void SetUpMove(Ease easing = Ease::Linear) override;

  protected:
    void OnDestination() override;
};

}  // namespace game
