/*
 * Keeps a bar at an offset from the object it follows. The fill jumps to a new share at once,
 * while the damage sprite glides after it in OnLateFrame.
 */
#include "game/enemies/base/HealthBarController.h"

namespace game {

DESCRIBE(HealthBarController) { AUTHORED(fill, damage, smoothTime); }

void HealthBarController::Install(Object& follow, Vec2 offsetFromIt) {
    followed = &follow;
    offset = offsetFromIt;
    fill->progress = damage->progress = 1;
    velocity = 0;
    // Starts out full and hidden; Install must be followed by an activation for it to show.
    GetObject().SetActive(false);
}

void HealthBarController::OnLateFrame() {
    if (followed && followed->IsActive()) SetPosition(followed->Position() + offset);
    damage->progress = Smoothed(damage->progress, fill->progress, velocity, smoothTime);
}

}  // namespace game
