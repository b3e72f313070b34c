/*
 * Holds bullets of different kinds in one list, in the order in which they were added. Add and
 * Remove hand the live bullets of the kind concerned a new place: index, count and the time of the
 * change. OnStep merely runs the clock.
 */
#include "game/fight/guns/bullets/clinging/OrbitBulletsHolder.h"

#include "engine/scene/World.h"
#include "game/fight/guns/bullets/clinging/BulletOrbitController.h"

namespace game {

DESCRIBE(OrbitBulletsHolder) {}

OrbitBulletsHolder::Bullets OrbitBulletsHolder::OfKind(const BulletOrbitController& kind) const {
    Bullets found;
    for (const Spawned<BulletOrbitController>& bullet : bullets)
        if (bullet && &bullet->GetType() == &kind.GetType()) found.push_back(bullet);
    return found;
}

void OrbitBulletsHolder::Add(BulletOrbitController& bullet) {
    bullets.emplace_back(&bullet);
    RefreshPositions(bullet);
}

void OrbitBulletsHolder::Remove(BulletOrbitController& bullet) {
    // Handles whose bullet is gone are swept out too. Erasing comes before the spacing: of three
    // places 0, 1, 2, losing the middle one leaves 0 and 1 of 2.
    std::erase_if(bullets, [&](const auto& held) { return !held || held == &bullet; });
    RefreshPositions(bullet);
}

void OrbitBulletsHolder::RefreshPositions(const BulletOrbitController& kind) const {
    const Bullets all = OfKind(kind);
    for (size_t i = 0; i < all.size(); ++i)
        all[i]->place = {static_cast<int>(i), static_cast<int>(all.size()), time};
}

void OrbitBulletsHolder::OnStep() { time += World::Current().time.delta; }

}  // namespace game
