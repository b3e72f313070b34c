#pragma once
// Tells how long it takes until gift boxes can be filled again, "05:12:40", on a label and beside a clock
// that ticks, where there is one.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Label;
}

namespace game {

class ClockController;

class PanelGiftBox_TimeLeft_Controller final : public Component {
    COMPONENT(PanelGiftBox_TimeLeft_Controller, Component)

  public:
    void Show(int seconds);

  private:
    Routine CountDown(int seconds);

    Ref<Label> txtTimeLeft;
    Ref<ClockController> clock;
};

}  // namespace game
