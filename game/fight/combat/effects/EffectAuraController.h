#pragma once
// An effect that stays around somebody for as long as its owner renews it: armour, resistance, the elements.

#include <functional>
#include <vector>

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/combat/effects/EffectController.h"

namespace game {

class EffectAuraController : public EffectController {
    COMPONENT(EffectAuraController, EffectController)
  public:
    // Once for each life; its size is that of whom it surrounds. `onFinished` is called when it ends.
    void Install(float size, std::function<void()> onFinished = {});
    void ResetCountTime() { age = 0; }
    void ForcedToDisappear() { OnTimeOver(); }

    void OnReturned() override;

  protected:
    void OnTimeOver() override;

  private:
    Vec2 sizeDefault{1, 1}, sizeMin{1, 1};
    float timeDestroyParticle = 0;  // until its last particles are gone
    std::vector<Ref<ParticleEmitter>> myParticleSystem;

    bool isInstalled = false, isEnding = false;
    std::function<void()> onFinished;
};

}  // namespace game
