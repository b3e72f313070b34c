#pragma once
// Flies from one side of the screen to the other and back, always as steeply as it was fired, until it has
// left the view above, or struck somebody: it stays there for a moment, harmless.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class BouncingBullet : public BulletController {
    COMPONENT(BouncingBullet, BulletController)
  public:
    void SetUpMove(Ease easing = Ease::Linear) override;
    void SelfDestruction() override;
    bool CanStrike(const IEnemyController&) const override { return !isStopping; }

    void OnReturned() override;

  protected:
    void OnDestination() override;

  private:
    bool isStopping = false;
};

}  // namespace game
