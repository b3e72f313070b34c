/*
 * Turns the needle on by 45 degrees a tick, with a little overshoot.
 */
#include "game/ui/widgets/clocks/ClockController.h"

#include "engine/motion/Tween.h"

namespace game {

DESCRIBE(ClockController) {
    AUTHORED(needle);
    OPERATIONS(Tick);
}

void ClockController::Tick() {
    constexpr int eighth = 45;
    // Starts from the last turn's end, so one cut short leaves no drift.
    needle->SetLocalAngle(static_cast<float>(-ticks * eighth));
    LocalTurnTo(*needle, static_cast<float>(-++ticks * eighth), 0.25f).Ease(Ease::OutBack).RealTime();
}

}  // namespace game
