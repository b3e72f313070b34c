#pragma once
// An effect that stays around somebody for as long as its owner renews it: armour, resistance, the elements.

#include <functional>
#include <vector>

#include "engine/particles/ParticleEmitter.h"
#include "game/combat/EffectController.h"

namespace game {

class EffectAuraController : public EffectController {
    COMPONENT(EffectAuraController, EffectController)
  public:
    // Once for each life; its size is that of whom it surrounds. `onFinished` is called when it ends.
    void Install(float size, std::function<void()> onFinished = {});
    void ResetCountTime() { countTimeSelfDestruction = 0; }
    void ForcedToDisappear() { forcedToDisappear = true; }

    void OnReturned() override;

  protected:
    Routine DoActionAutoDestroy() override;

  private:
    Vec2 sizeDefault{1, 1}, sizeMin{1, 1};
    bool destroyParticleBeforeSelfDestruction = false;
    float timeDestroyParticle = 0;  // until the last particles are gone
    std::vector<Ref<ParticleEmitter>> myParticleSystem;

    float countTimeSelfDestruction = 0;
    bool isInstalled = false, forcedToDisappear = false;
    std::function<void()> onFinished;
};

}  // namespace game
