/*
 * Follows an object and draws its health as two strips: one jumps to the new share, the other
 * glides after it. Install resets both to full and hides the bar until its owner activates it.
 */
#include "game/fight/enemies/base/HealthBarController.h"

namespace game {

DESCRIBE(HealthBarController) { AUTHORED(fill, damage, smoothTime); }

// Read before Show first shortens the strip; both strips are measured by it.
void HealthBarController::OnCreated() { width = fill->stretched.x; }

void HealthBarController::Install(Object& follow, Vec2 offsetFromIt) {
    followed = &follow;
    offset = offsetFromIt;
    health = lost = 1;
    velocity = 0;
    GetObject().SetActive(false);
}

void HealthBarController::OnLateFrame() {
    if (followed && followed->IsActive()) SetPosition(followed->Position() + offset);
    lost = Smoothed(lost, health, velocity, smoothTime);
    Show(*damage, lost);
    Show(*fill, health);
}

// Shorter, not cut: its end stays round.
void HealthBarController::Show(Sprite& strip, float share) const {
    Object& object = strip.GetObject();
    strip.stretched.x = width * share;
    // Moves a centred strip so that its left end stays: width 1 at a share of 0.6 goes to -0.2 and
    // still begins at -0.5.
    object.SetLocalPosition({width * (share - 1) / 2, object.LocalPosition().y});
}

}  // namespace game
