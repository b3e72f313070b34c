#pragma once
// Makes a run go by quickly, for tests and measurements that want to see many waves: enemies die soon after
// they have come, and the ship takes all that falls. Put it on the run's object.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class Harvest : public Component {
    COMPONENT(Harvest, Component)
  public:
    float every = 1.5f;  // seconds

    void OnStarted() override { StartRoutine(Reap()); }
    void OnFrame() override;

  private:
    Routine Reap();
};

}  // namespace game
