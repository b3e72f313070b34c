/*
 * Moves the world's time scale evenly from one value to another, with one tween at a time.
 */
#include "game/fight/combat/TimeScaleManager.h"

namespace game {

DESCRIBE(TimeScaleManager) {}

Tween TimeScaleManager::TweenTimeScale(float from, float to, float seconds) {
    // The old tween has to end first, or both would write the scale.
    StopTweenTimeScale();
    SetTimeScale(from);
    return tweenTime = Count(this, from, to, seconds, [](double scale) {
                           SetTimeScale(static_cast<float>(scale));
                       }).Ease(Ease::Linear);
}

void TimeScaleManager::Reset() {
    StopTweenTimeScale();
    SetTimeScale(currenTimeScale = 1);
}

}  // namespace game
