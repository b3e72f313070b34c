#pragma once
// A bar with "3 / 10" or "30 %" in its middle, which says the new numbers at once and lets the filling
// follow: what a patrol has brought, how long a hunt still takes.

#include "engine/ui/Label.h"
#include "game/ui/widgets/bars/UIProgressBarController.h"

namespace game {

class SliderBarController : public UIProgressBarController {
    COMPONENT(SliderBarController, UIProgressBarController)
  public:
    void SetValue(float currentValue, float totalValue, bool textEnable);
    void SetValuePercent(float percent, bool textEnable);  // a share: 0.3 is 30 %

    // From where it is, or from a value that is said, in so many seconds.
    void SetValueForAnimation(float endValue, float totalValue, float runTime, bool textEnable);
    void SetValueForAnimation(float currentValue, float endValue, float totalValue, float runTime,
                              bool textEnable);
    void PlayAnimationFillBar(float currentPercent, float endPercent, float time);

  private:
    void ShowText(std::string text, bool textEnable);

    Ref<Label> textMiddle;
};

}  // namespace game
