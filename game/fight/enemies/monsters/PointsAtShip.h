#pragma once
// Turns a part of a monster to the ship, such as the line that says whom it means.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class PointsAtShip : public Component {
    COMPONENT(PointsAtShip, Component)
  public:
    void OnEnabled() override { OnFrame(); }
    void OnFrame() override;
};

}  // namespace game
