#pragma once
// Counts foes that fall closely one after the other, until there was none for a while. A way to play that
// wants it puts waiting/runs/combo among its panels, installs it and starts it with the fight; others may
// listen.

#include "engine/base/Event.h"
#include "game/ui/run/RunPanel.h"

namespace engine {
class Label;
}

namespace game {

class PanelComboInfoController final : public RunPanel {
    COMPONENT(PanelComboInfoController, RunPanel)

  public:
    Event<> callbackIncrease, callbackDecrease;  // it grew, and it broke

    void Install();     // once
    void StartCount();  // from the next foe on
    void StopCount();   // for the rest of the run, as its end does
    int NumCombo() const { return numCombo; }

    void OnStep() override;

  protected:
    bool CanBeShown() const override { return isInstalled; }

  private:
    void SetDataAndShow();
    void SetCombo(int to);

    Ref<Label> txtQuantity;
    float timeOver = 2;      // seconds of game time that may lie between two
    float tmpCountTime = 0;  // since the last one
    int numCombo = 0;
    bool isInstalled = false, isCounting = false;
};

}  // namespace game
