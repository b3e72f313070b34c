/*
 * Puts a share from 0 to 1 on a slider with ends of its own: 0.5 between 2 and 10 is 6. A new
 * amount stops the filling under way, so two never compete.
 */
#include "game/ui/widgets/bars/UIProgressBarController.h"

namespace game {

DESCRIBE(UIProgressBarController) { AUTHORED(slider); }

void UIProgressBarController::SetFillAmount(float amount) {
    filling.Kill();
    Show(amount);
}

Tween UIProgressBarController::FillTo(float amount, float seconds) {
    filling.Kill();
    filling = Count(this, FillAmount(), Clamp01(amount), seconds, [this](double now) {
                  Show(static_cast<float>(now));
              }).Ease(Ease::Linear);
    return filling;
}

void UIProgressBarController::Show(float amount) {
    slider->SetSilently(Lerp(slider->lowest, slider->highest, Clamp01(amount)));
}

}  // namespace game
