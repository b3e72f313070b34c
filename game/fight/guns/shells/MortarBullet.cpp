/*
 * Moves the shell in a straight line from muzzle to destination and fakes its height by raising
 * and enlarging look.
 */
#include "game/fight/guns/shells/MortarBullet.h"

namespace game {

DESCRIBE(MortarBullet) { AUTHORED(look, mark, secondsOfFlight, height, growth); }

void MortarBullet::SetUpMove(Ease easing) {
    from = Position();
    // A longer way gives a higher speed, so the flight takes secondsOfFlight: 4 units in 0.8 s
    // need 5 units a second.
    speed = std::max(Distance(from, destination), 0.1f) / secondsOfFlight;
    StraightExplosiveBullet::SetUpMove(easing);
    OnFrame();
}

void MortarBullet::OnFrame() {
    const float way = std::max(Distance(from, destination), 0.1f);
    const float share = std::clamp(Distance(from, Position()) / way, 0.0f, 1.0f);
    // A parabola, 0 at both ends and 1 halfway: a share of 0.25 gives 4 * 0.25 * 0.75 = 0.75.
    const float arc = 4 * share * (1 - share);
    look->SetLocalPosition({0, height * arc});
    look->SetLocalScale(1 + growth * arc);
    mark->SetPosition(destination);
}

void MortarBullet::OnDestination() {
    AddEffectExplode(bulletInfo, nullptr, Position());
    SelfDestruction();
}

}  // namespace game
