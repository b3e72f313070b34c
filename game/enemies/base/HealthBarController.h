#pragma once
// The small bar below an enemy that was hit. What it lost stays visible for a moment.

#include "engine/draw/Sprite.h"
#include "engine/motion/Smooth.h"
#include "game/Game.h"

namespace game {

class HealthBarController : public Component {
    COMPONENT(HealthBarController, Component)
  public:
    void Install(Object& follow, Vec2 offsetFromIt);
    void SetHealth(float share) { fill->progress = Clamp01(share); }

    void OnLateFrame() override;

  private:
    Ref<Sprite> fill, damage;
    float smoothTime = 0.25f;

    Spawned<Object> followed;
    Vec2 offset;
    float velocity = 0;
};

}  // namespace game
