#pragma once
// A gift of the season: whoever has it opens some eggs without waiting, then it rests for a while. The button
// is only there for those, and tells how long it still rests.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Label;
}

namespace game {

class ClockTicker;

class ButtonInstantHatchController final : public Component {
    COMPONENT(ButtonInstantHatchController, Component)

  public:
    void RefreshUI();
    void Hide() { GetObject().SetActive(false); }

    void OnCreated() override;

  private:
    void Wake();

    Ref<Label> textCountdown;  // or that it costs nothing
    Ref<ClockTicker> countdown;
};

}  // namespace game
