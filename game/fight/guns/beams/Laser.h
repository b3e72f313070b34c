#pragma once
// A beam that only shows where a shot would go: straight ahead, and no farther than the first enemy.

#include "engine/draw/Line.h"
#include "game/Game.h"

namespace game {

class Laser : public Component {
    COMPONENT(Laser, Component)
  public:
    void OnFrame() override;

  private:
    float maxDistance = 10;
    Ref<Line> lineLaser;  // in the world
};

}  // namespace game
