/*
 * Runs a bar from zero to the number of waves already finished.
 */
#include "game/ui/run/counters/WaveProgressBar.h"

#include "engine/base/Format.h"
#include "engine/motion/Tween.h"

namespace game {

DESCRIBE(WaveProgressBar) { AUTHORED(progressText, shipIcon, fillBar); }

void WaveProgressBar::Show(int current, int total, const Picture* ship) {
    // The boss's wave isn't a step: the fourth of 10 waves gives 3/9, the tenth 9/9. A single wave
    // still counts one step, which keeps the bar's range above zero.
    const int steps = std::max(total - 1, 1), done = std::clamp(current - 1, 0, steps);
    shipIcon->Show(ship);
    progressText->SetText(Format("{0}/{1}", done, steps));
    fillBar->highest = static_cast<float>(steps);
    fillBar->SetSilently(0);
    Count(this, 0, done, 0.5f, [this](double value) { fillBar->SetSilently(static_cast<float>(value)); })
        .Ease(Ease::InOutSine)
        .Delay(0.2f)
        .RealTime();
}

}  // namespace game
