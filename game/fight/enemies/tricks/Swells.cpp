/*
 * Scales a body part by the hit points lost, starting from a smaller size that it keeps until the
 * first hit.
 */
#include "game/fight/enemies/tricks/Swells.h"

#include "engine/motion/Smooth.h"

namespace game {

DESCRIBE(Swells) {
    AUTHORED(monster, scaledBodyPartOnHit, maxScale);
    NEEDS_RUN();
}

void Swells::OnEnabled() {
    shown = untouched;
    wasHit = false;
    monster->onStruck.Set(this, [this](IBulletInfo&) { wasHit = true; });
}

void Swells::OnFrame() {
    constexpr float perSecond = 10;
    // With a maxScale of 2 and a quarter of its hit points left, it wants 1 * 0.75 + 1 = 1.75.
    const float wanted = wasHit ? (maxScale - 1) * (1 - monster->RatioCurrentHp()) + 1 : untouched;
    shown = Towards(shown, wanted, perSecond * FrameDelta());
    scaledBodyPartOnHit->SetLocalScale(shown);
}

}  // namespace game
