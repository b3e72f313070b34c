#pragma once
// Tells before a run how near the next gift is: so many foes until the gift box of the day is full, or the
// win that brings one. It leaves when the ship takes off.

#include "game/ui/run/RunPanel.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace game {

class PanelGiftBox_TimeLeft_Controller;
struct RunPlan;

class PanelGiftBox_StartGameplay_Controller final : public RunPanel {
    COMPONENT(PanelGiftBox_StartGameplay_Controller, RunPanel)

  public:
    void OnCreated() override;

  private:
    void ShowFor(const RunPlan& plan);
    void ShowEndlessMode();

    Ref<Label> textDescription, textLimit;
    Ref<Slider> progress;
    Ref<Group> imageGiftBox;
    Ref<PanelGiftBox_TimeLeft_Controller> timeLeft;
};

}  // namespace game
