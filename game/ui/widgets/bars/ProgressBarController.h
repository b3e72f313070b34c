#pragma once
// A bar that says how much of how much there is, "37/100", and counts up to a new value: points of a
// privileged player, trophies on the way to the next league.

#include "engine/base/Event.h"
#include "engine/ui/Label.h"
#include "game/ui/widgets/bars/UIProgressBarController.h"

namespace game {

class ProgressBarController : public UIProgressBarController {
    COMPONENT(ProgressBarController, UIProgressBarController)
  public:
    Event<> onReachMaxBar;  // it was below, and has been counted up to it

    void Init(float minValue, float maxValue);
    float MaxValue() const { return maxValue; }

    void UpdateValue(float value);  // the number may go beyond the ends, the bar doesn't
    void SetValue(float value, bool animated);

    void ShowTextProgress() { txtProgress->GetObject().SetActive(true); }
    void HideTextProgress() { txtProgress->GetObject().SetActive(false); }

    void OnReturned() override;

  private:
    void ShowValue(float value);

    Ref<Label> txtProgress;
    float minValue = 0, maxValue = 1;
    float currentValue = 0;
    Tween counting;
};

}  // namespace game
