#pragma once
// How much of the stage is done, and so how near its boss is.

#include "engine/ui/Slider.h"
#include "game/ui/run/RunPanel.h"

namespace game {

class FightBossProgressBarController : public RunPanel {
    COMPONENT(FightBossProgressBarController, RunPanel)
  public:
    void SetProgress(float percent, bool setNow);
    void AddProgress(float percent) { SetProgress(currentPercent + percent, false); }
    float Progress() const { return currentPercent; }  // that it shows, or moves to

    void OnCreated() override;

  private:
    Ref<Slider> imgProgress;
    Ref<Object> boss;  // at its end, and startled by each step
    float currentPercent = 0;
    Tween filling;
};

}  // namespace game
