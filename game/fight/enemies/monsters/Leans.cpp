/*
 * Measures sideways speed from one frame to the next and tilts the "shaker" part smoothly against
 * it.
 */
#include "game/fight/enemies/monsters/Leans.h"

#include "engine/motion/Smooth.h"

namespace game {

DESCRIBE(Leans) {
    AUTHORED(degreesPerSpeed);
    NEEDS_RUN();
}

void Leans::OnStarted() { body = GetObject().FindDescendant("shaker"); }

void Leans::OnFrame() {
    const float delta = FrameDelta();
    if (!body || delta <= 0) return;
    constexpr float most = 13, jump = 0.5f;
    const float moved = Position().x - std::exchange(before, Position()).x;
    // More than 0.5 in one frame is a jump, not flight. At 1 unit a second to the right, 7
    // degreesPerSpeed gives -7.
    const float wanted =
        std::abs(moved) > jump ? 0 : std::clamp(-moved / delta * degreesPerSpeed, -most, most);
    lean = Smoothed(lean, wanted, velocity, 0.18f);
    body->SetLocalAngle(lean);
}

}  // namespace game
