/*
 * Carries a bubble to another place on a half ellipse, and makes it proof against harm as soon as
 * it runs.
 */
#include "game/fight/bosses/moonwhale/Bubble.h"

#include <cmath>

#include "engine/motion/Ease.h"

namespace game {

DESCRIBE(Bubble) {}

void Bubble::Run() {
    BossPartController::Run();
    canBeDamaged = false;
}

Routine Bubble::Swap(float toX, int sign, float duration) {
    const Vec2 from = Position();
    for (float share = 0; share < 1; co_await NextStep()) {
        share = std::min(share + FrameTime::step / duration, 1.0f);
        // Goes from -1 to 1, so the root is 0 at both ends and 1 halfway: one unit at most. The
        // cap on share keeps the root real and ends the ride exactly at toX.
        const float across = 2 * share - 1;
        SetPosition({Lerp(from.x, toX, Eased(Ease::Smooth, share)),
                     from.y + static_cast<float>(sign) * std::sqrt(1 - across * across)});
    }
}

}  // namespace game
