#pragma once
// Tells how long it is until a date, second by second: "03d 12:10:05". Put it beside a label.

#include "engine/base/Date.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ClockTicker : public Component {
    COMPONENT(ClockTicker, Component)
  public:
    void Load(DateTime targetDate);  // in the time of the device's zone
    void OnEnabled() override { Show(); }
    void OnFrame() override;

  private:
    void Show();

    DateTime target;
    float untilNext = 0;
};

}  // namespace game
