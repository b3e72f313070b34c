#pragma once
// Makes its object a missile: it flies on along its heading and turns to its target, if it has one, as fast
// as it can. For minions that a boss sends after the ship.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class HomingMissle : public Component {
    COMPONENT(HomingMissle, Component)
  public:
    Vec2 originDirection;  // (0, 0): its object's up
    Spawned<Object> target;

    void Shoot(float speedMultiplierByLevel);  // nothing while its object is switched off
    void StopMove() { isFlying = false; }
    bool IsFlying() const { return isFlying; }

    void OnStep() override;
    void OnDisabled() override { StopMove(); }

  private:
    float originVelocity = 4, originAcceleration = 0,
          originRotationSpeed = 1;  // units, and radians, a second

    bool isFlying = false;
    Vec2 heading;
    float velocity = 0, acceleration = 0, rotationSpeed = 0;
};

}  // namespace game
