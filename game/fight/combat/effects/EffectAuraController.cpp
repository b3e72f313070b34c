/*
 * Install starts the particles and OnTimeOver ends them, calling the owner back once; OnReturned
 * makes the object ready for its next life.
 */
#include "game/fight/combat/effects/EffectAuraController.h"

#include <utility>

namespace game {

DESCRIBE(EffectAuraController) { AUTHORED(sizeDefault, sizeMin, timeDestroyParticle, myParticleSystem); }

void EffectAuraController::Install(float size, std::function<void()> finished) {
    if (isInstalled) return;
    isInstalled = true;
    // Neither side falls below its minimum: a size of 0.5 with a minimum of 1,1 gives 1,1.
    GetObject().SetLocalScale({std::max(size, sizeMin.x), std::max(size, sizeMin.y)});
    onFinished = std::move(finished);
    for (const Ref<ParticleEmitter>& particles : myParticleSystem) particles->Play();
}

void EffectAuraController::OnTimeOver() {
    // OnFrame calls this again in each frame while the last particles fade, so only the first call
    // may act.
    if (std::exchange(isEnding, true)) return;
    if (const auto finished = std::exchange(onFinished, {})) finished();
    for (const Ref<ParticleEmitter>& particles : myParticleSystem) particles->Stop();
    if (timeDestroyParticle > 0)
        After(timeDestroyParticle, [this] { SelfDestruction(); });
    else
        SelfDestruction();
}

void EffectAuraController::OnReturned() {
    EffectController::OnReturned();
    GetObject().SetLocalScale(sizeDefault);
    onFinished = {};
    isInstalled = isEnding = false;
}

}  // namespace game
