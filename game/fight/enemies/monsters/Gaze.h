#pragma once
// A monster's eyes follow the ship.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class Gaze : public Component {
    COMPONENT(Gaze, Component)
  public:
    void OnCreated() override;
    void OnFrame() override;

  private:
    float eyeHoleRadius = 0.025f;  // how far they move

    Ref<Object> eyes;
    Vec2 atRest;
};

}  // namespace game
