#pragma once
// A bar that is filled up to some part: the level of a ship, the soul stones of a pet. Bars with a number on
// them are built on it.

#include "engine/motion/Tween.h"
#include "engine/ui/Slider.h"
#include "game/Game.h"

namespace game {

class UIProgressBarController : public Component {
    COMPONENT(UIProgressBarController, Component)
  public:
    float FillAmount() const { return slider->Fraction(); }  // 0 to 1
    void SetFillAmount(float amount);
    // At an even pace; whatever is said next takes over from wherever it is.
    Tween FillTo(float amount, float seconds);

  private:
    void Show(float amount);

    Ref<Slider> slider;
    Tween filling;
};

}  // namespace game
