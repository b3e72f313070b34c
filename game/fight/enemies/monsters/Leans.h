#pragma once
// A monster leans the way that it flies, and swings back when it stops.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class Leans : public Component {
    COMPONENT(Leans, Component)
  public:
    void OnStarted() override;
    void OnEnabled() override { before = Position(); }
    void OnFrame() override;

  private:
    float degreesPerSpeed = 7;

    Ref<Object> body;  // what shakes when it is hit: clips move the figure itself
    Vec2 before;
    float lean = 0, velocity = 0;
};

}  // namespace game
