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
    void SetHealth(float share) { health = Clamp01(share); }

    void OnCreated() override;
    void OnLateFrame() override;

  private:
    void Show(Sprite& strip, float share) const;

    Ref<Sprite> fill, damage;
    float smoothTime = 0.25f;

    Spawned<Object> followed;
    Vec2 offset;
    float width = 0;             // of a full strip
    float health = 1, lost = 1;  // as shares of it; the second comes a little later
    float velocity = 0;
};

}  // namespace game
