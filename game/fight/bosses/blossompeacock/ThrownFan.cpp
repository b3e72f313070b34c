/*
 * Moves a thrown fan along a path given by one value, `share`, which runs up to 1 and back to 0.5,
 * while the sign passed to `fly` chooses the side of the bow. At the end it removes itself.
 */
#include "game/fight/bosses/blossompeacock/ThrownFan.h"

#include "engine/motion/Smooth.h"
#include "game/core/AudioManager.h"

namespace game {

DESCRIBE(ThrownFan) { AUTHORED(bow, duration, whirl); }

void ThrownFan::StartShoot(float side, float down, float pace) { StartRoutine(Shoot(side, down, pace)); }

Routine ThrownFan::Shoot(float side, float down, float pace) {
    AudioManager::PlaySound("bossAtk");
    const Vec2 start = Position(), out(bow.x * side, bow.y);
    const auto fly = [&](float share, float around) {
        const float bulge = 1 - 2 * Eased(Ease::Smooth, std::abs(share - 0.5f));
        SetPosition(start + Vec2(0, down * Eased(Ease::Smooth, share)) + out * (bulge * around));
        GetObject().SetLocalAngle(GetObject().LocalAngle() + whirl * side * pace * FrameDelta());
    };
    float share = 0;
    for (; share < 1; co_await NextFrame()) {
        // Held at 1, so that a long frame can't carry it past the turn.
        share = std::min(share + FrameDelta() * pace / duration, 1.0f);
        fly(share, -1);
    }
    for (; share > 0.5f; co_await NextFrame()) {
        share -= FrameDelta() * pace / duration;
        fly(share, 1);
    }
    SelfDestruction();
}

}  // namespace game
