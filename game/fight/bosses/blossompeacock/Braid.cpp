/*
 * Turns each bullet's velocity by the change of a sine over one step, so that the turns add up to
 * the sine itself and don't pile up.
 */
#include "game/fight/bosses/blossompeacock/Braid.h"

#include <numbers>

namespace game {

DESCRIBE(Braid) { AUTHORED(emitter, swing, period); }

void Braid::OnStep() {
    const auto offAt = [this](float age) {
        return swing * std::sin(2 * std::numbers::pi_v<float> * age * emitter->speedMultiplier / period);
    };
    for (size_t i = 0; i < emitter->Count(); ++i) {
        const Particle petal = (*emitter)[i];
        const float age = petal.fullLife - petal.life;
        petal.velocity = Rotated(petal.velocity, offAt(age + FrameTime::step) - offAt(age));
    }
}

}  // namespace game
