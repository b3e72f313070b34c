/*
 * Shows a value between two ends as text and filling, at once or counted over 0.4 seconds. Either
 * way stops a count still running, which would overwrite the new value.
 */
#include "game/ui/widgets/bars/ProgressBarController.h"

#include "engine/base/Format.h"

namespace game {

DESCRIBE(ProgressBarController) { AUTHORED(txtProgress); }

void ProgressBarController::OnReturned() {
    onReachMaxBar.EndLife();
    Init(0, 1);
    currentValue = 0;
    ShowTextProgress();
}

// Draws nothing: the new ends are seen with the next value.
void ProgressBarController::Init(float from, float to) {
    minValue = from;
    maxValue = to;
}

void ProgressBarController::UpdateValue(float value) {
    counting.Kill();
    ShowValue(value);
}

void ProgressBarController::SetValue(float value, bool animated) {
    if (!animated) return UpdateValue(value);
    counting.Kill();
    counting = Count(this, currentValue, value, 0.4f, [this](double now) {
                   // Counting from 80 to 120 with an end of 100 raises the event once, on the step
                   // that crosses it.
                   const bool wasBelow = currentValue < maxValue;
                   ShowValue(static_cast<float>(now));
                   if (wasBelow && currentValue >= maxValue) onReachMaxBar();
               }).Ease(Ease::Linear);
}

void ProgressBarController::ShowValue(float value) {
    currentValue = value;
    txtProgress->SetText(Format("{0:0}/{1:0}", std::trunc(value), std::trunc(maxValue)));
    SetFillAmount(maxValue > minValue ? (value - minValue) / (maxValue - minValue) : 0);
}

}  // namespace game
