#pragma once
// The block of ice around a frozen monster. It cracks shortly before its time is over, or when it is told to;
// its clip then gives it back.

#include "engine/motion/Animator.h"
#include "game/fight/combat/effects/EffectController.h"

namespace game {

class EffectFreezeAuraController : public EffectController {
    COMPONENT(EffectFreezeAuraController, EffectController)
  public:
    void Install(float freezeTime, float size);
    void ForcedToDisappear() { OnTimeOver(); }

    void OnReturned() override;

  protected:
    void OnTimeOver() override;

  private:
    Ref<Animator> myAnimator;
    bool isInstalled = false;
};

}  // namespace game
