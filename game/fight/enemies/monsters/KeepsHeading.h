#pragma once
// What a monster carries points the same way, however its bearer turns.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class KeepsHeading : public Component {
    COMPONENT(KeepsHeading, Component)
  public:
    void OnCreated() override { heading = GetObject().Angle(); }
    void OnLateFrame() override { GetObject().SetAngle(heading); }

  private:
    float heading = 0;
};

}  // namespace game
