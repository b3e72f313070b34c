#pragma once
// The pause screen of a run: on with it, out of it, or to the page with the settings. The run says when it is
// paused.

#include "engine/base/Hold.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "game/ui/run/counters/WaveProgressBar.h"

namespace game {

class PanelPauseManager : public Component {
    COMPONENT(PanelPauseManager, Component)
  public:
    void Show();
    void Hide();
    void OnButtonSettingClicked();
    void OnButtonCloseSetting();

    void OnCreated() override;

  private:
    void Turn(const Ref<Group>& from, const Ref<Group>& to);
    void ShowWaveProgress();

    Ref<Group> view, panelPause, panelSetting;
    Ref<Button> btnResume, btnSetting, btnQuit, btnCloseSetting;
    Ref<WaveProgressBar> waveProgressBar;
    Hold resumes, closesSetting;  // what the back key does
};

}  // namespace game
