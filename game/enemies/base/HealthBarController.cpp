#include "game/enemies/base/HealthBarController.h"

namespace game {

DESCRIBE(HealthBarController) { AUTHORED(fill, damage, smoothTime); }

void HealthBarController::Install(Object& follow, Vec2 offsetFromIt, float max) {
    followed = &follow;
    offset = offsetFromIt;
    healthMax = max;
    SetHealth(max);
    damage->progress = 1;
    velocity = 0;
    GetObject().SetActive(false);
}

void HealthBarController::SetHealth(float to) {
    health = std::clamp(to, 0.0f, healthMax);
    fill->progress = healthMax > 0 ? health / healthMax : 0;
}

void HealthBarController::OnLateFrame() {
    if (followed && followed->IsActive()) SetPosition(followed->Position() + offset);
    damage->progress = Smoothed(damage->progress, fill->progress, velocity, smoothTime);
}

}  // namespace game
