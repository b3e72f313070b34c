/*
 * Fades a fog sprite in and out around a burst of cloud particles, and pushes those particles out
 * of the ship's way in each frame. The object is inactive until Show wakes it; Hide leaves it
 * active, so the caller has to switch it off.
 */
#include "game/fight/combat/sky/CloudController.h"

#include "engine/motion/Looks.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(CloudController) { AUTHORED(cloud, fog); }

void CloudController::OnCreated() { GetObject().SetActive(false); }

Routine CloudController::Show() {
    GetObject().SetActive(true);
    fog->color.a = 0;
    cloud->Play();
    co_await FadeTo(*fog, 1, seconds).Ease(Ease::Linear);
}

Routine CloudController::Hide() {
    cloud->Stop();
    fog->color.a = 1;
    co_await FadeTo(*fog, 0, seconds).Ease(Ease::Linear);
}

// Each gives way as the ship comes near.
void CloudController::OnFrame() {
    const GamePlayManager* run = GamePlayManager::Current();
    if (!run || !run->ship) return;
    constexpr float ahead = 5, behind = 1, room = 0.8f, haste = 16;
    const Vec2 ship = run->ship->Position();
    for (size_t i = 0; i < cloud->Count(); ++i) {
        const Particle one = (*cloud)[i];
        const Vec2 away = one.position - ship;
        // How far the cloud still overlaps the free lane: size 2 and 0.5 aside give 1 + 0.8 - 0.5
        // = 1.3, which adds 20.8 to its sideways speed per second. One straight ahead is pushed to
        // the right or left by the sign of its zero.
        const float inTheWay = one.size / 2 + room - std::abs(away.x);
        if (inTheWay > 0 && away.y < ahead && away.y > -behind)
            one.velocity.x += std::copysign(inTheWay * haste, away.x) * World::Current().time.delta;
    }
}

}  // namespace game
