#pragma once
// Leaves at a speed of its own, grows faster or slower, and turns after its target, if it has one, until it
// is out of view.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class HomingBulletController : public BulletController {
    COMPONENT(HomingBulletController, BulletController)
  public:
    void SetUpMove(Ease = Ease::Linear) override { SetUpFollow(nullptr); }
    void SetUpFollow(Object* target, std::optional<float> heading = {}) override;
    void OnStep() override;

  private:
    // Up to so far to both sides, and up: a longer way is a faster one. 0,0: as its gun has sent it.
    Vec2 originDirection;
    float originVelocty = 3, originAcceleration = 6;

    float acceleration = 0;
};

}  // namespace game
