/*
 * Uncovers a stroke as one particle climbs, then fades it out. Initialize picks the particle, and
 * OnFrame asks Climbed how far it has come.
 */
#include "game/fight/guns/splitting/ParticleSpriteMaskController.h"

#include "engine/draw/Sprite.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/World.h"
#include "game/core/Chance.h"

namespace game {

DESCRIBE(ParticleSpriteMaskController) { AUTHORED(stroke, height); }

void ParticleSpriteMaskController::Initialize(ParticleEmitter& by, const Color& color, int sortingOrder) {
    host = &by;
    // The host must have at least one particle here. The id is kept because Climbed looks the
    // particle up by it later.
    particle = by[by.Count() - 1].id;
    stroke->color = color;
    stroke->order = sortingOrder;
    stroke->progress = 0;
    const Vec2 size = stroke->GetObject().LocalScale();
    // Half of the strokes, by chance, are mirrored.
    stroke->GetObject().SetLocalScale({Chance().Below(2) ? size.x : -size.x, size.y});
}

float ParticleSpriteMaskController::Climbed() const {
    // A lost host or particle counts as the top, which starts the fading.
    if (!host || !host->IsActive() || !host->Has(particle)) return 1;
    return (host->WorldPosition(host->Get(particle)).y - Position().y) / height;
}

void ParticleSpriteMaskController::OnFrame() {
    constexpr float fadingPerSecond = 4.2f;
    const float climbed = Climbed();
    if (climbed < 1) {
        // The stroke doesn't shrink when its particle sinks again. With a height of 8, a particle
        // 2 units up uncovers 0.25.
        stroke->progress = std::max(stroke->progress, climbed);
        return;
    }
    stroke->color.a -= fadingPerSecond * World::Current().time.delta;
    if (stroke->color.a <= 0) GetObject().Return();
}

}  // namespace game
