#pragma once
// The clock of a stage that is played against it, and its stars, each at the score that earns it. The stage
// is over when its time is, or once the last star is earned.

#include "game/ui/run/RunPanel.h"
#include "game/ui/widgets/bars/UIProgressBarMilestone.h"
#include "game/ui/widgets/clocks/UITimer.h"

namespace game {

class ChallengePanel : public RunPanel {
    COMPONENT(ChallengePanel, RunPanel)
  public:
    void Begin();  // in a run that has a clock

  private:
    Ref<UITimer> timer;
    Ref<UIProgressBarMilestone> milestones;
};

}  // namespace game
