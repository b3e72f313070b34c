#pragma once
// The settings that matter in a fight, on their page of the pause screen. They hold at once.

#include "game/ui/widgets/bars/UILabelSlider.h"

namespace game {

class PanelSettingInGameController : public Component {
    COMPONENT(PanelSettingInGameController, Component)
  public:
    void Refresh();
    void OnEnabled() override { Refresh(); }
    void OnCreated() override;

  private:
    Ref<UILabelSlider> sliderMusicVolume, sliderSfxVolume, sliderTouchSensitivity;
};

}  // namespace game
