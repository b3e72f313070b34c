/*
 * Keeps an aura alive by counting its time up frame by frame, so that its owner can set the count
 * back and the whole span begins anew. With a span of 3 seconds and a reset after 2, it ends after
 * about 5.
 */
#include "game/combat/EffectAuraController.h"

#include <utility>

#include "engine/scene/World.h"

namespace game {

DESCRIBE(EffectAuraController) {
    AUTHORED(sizeDefault, sizeMin, destroyParticleBeforeSelfDestruction, timeDestroyParticle,
             myParticleSystem);
}

void EffectAuraController::Install(float size, std::function<void()> finished) {
    if (isInstalled) return;
    isInstalled = true;
    GetObject().SetLocalScale({std::max(size, sizeMin.x), std::max(size, sizeMin.y)});
    onFinished = std::move(finished);
    for (const Ref<ParticleEmitter>& particles : myParticleSystem) particles->Play();
}

Routine EffectAuraController::DoActionAutoDestroy() {
    while (!forcedToDisappear && countTimeSelfDestruction < selfDestructionTime) {
        co_await NextFrame();
        countTimeSelfDestruction += World::Current().time.delta;
    }
    // The member is emptied before the call, so the callback runs at most once in a life. The
    // owner hears of the end here, before the particles have gone.
    if (const auto finished = std::exchange(onFinished, {})) finished();
    if (destroyParticleBeforeSelfDestruction) {
        for (const Ref<ParticleEmitter>& particles : myParticleSystem) particles->Stop();
        co_await Seconds(timeDestroyParticle);
    }
    SelfDestruction();
}

// The object will be used again: if isInstalled stayed set, the next Install() would do nothing.
void EffectAuraController::OnReturned() {
    EffectController::OnReturned();
    GetObject().SetLocalScale(sizeDefault);
    onFinished = {};
    countTimeSelfDestruction = 0;
    isInstalled = forcedToDisappear = false;
}

}  // namespace game
