#pragma once
// The small clock beside a countdown. Whoever counts lets it tick: its hand jumps on by an eighth.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ClockController : public Component {
    COMPONENT(ClockController, Component)
  public:
    void Tick();

  private:
    Ref<Object> needle;
    int ticks = 0;
};

}  // namespace game
