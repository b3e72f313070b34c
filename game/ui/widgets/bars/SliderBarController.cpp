/*
 * Writes a value into the text and sets or animates the filling to match. The text has the final
 * numbers from the start, and only the bar takes its time.
 */
#include "game/ui/widgets/bars/SliderBarController.h"

#include "engine/base/Format.h"

namespace game {

DESCRIBE(SliderBarController) { AUTHORED(textMiddle); }

namespace {
// A total of 0 gives an empty bar instead of a division by zero.
float Share(float value, float total) { return total > 0 ? value / total : 0; }
std::string OfTotal(float value, float total) {
    // Cut off, not rounded: 9.9 of 10 reads 9 and not yet 10.
    return Format("{0:0} / {1:0}", std::trunc(value), std::trunc(total));
}
}  // namespace

void SliderBarController::SetValue(float currentValue, float totalValue, bool textEnable) {
    SetFillAmount(Share(currentValue, totalValue));
    ShowText(OfTotal(currentValue, totalValue), textEnable);
}

void SliderBarController::SetValuePercent(float percent, bool textEnable) {
    SetFillAmount(percent);
    // The small addition saves a share that float arithmetic left a hair too low: 28.9999 still
    // says 29, and 28.5 says 28.
    ShowText(Format("{0:0} %", std::trunc(percent * 100 + 1e-3f)), textEnable);
}

void SliderBarController::SetValueForAnimation(float endValue, float totalValue, float runTime,
                                               bool textEnable) {
    ShowText(OfTotal(endValue, totalValue), textEnable);
    FillTo(Share(endValue, totalValue), runTime);
}

void SliderBarController::SetValueForAnimation(float currentValue, float endValue, float totalValue,
                                               float runTime, bool textEnable) {
    // Placed first, since FillTo starts from where the bar is.
    SetFillAmount(Share(currentValue, totalValue));
    SetValueForAnimation(endValue, totalValue, runTime, textEnable);
}

void SliderBarController::PlayAnimationFillBar(float currentPercent, float endPercent, float time) {
    SetFillAmount(currentPercent);
    FillTo(endPercent, time);
}

void SliderBarController::ShowText(std::string text, bool textEnable) {
    textMiddle->SetText(std::move(text));
    textMiddle->GetObject().SetActive(textEnable);
}

}  // namespace game
