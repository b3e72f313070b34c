#pragma once
// Ends its bullet some time after that has appeared, wherever it is by then.

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class CallSelfDestructionBullet : public Component {
    COMPONENT(CallSelfDestructionBullet, Component)
  public:
    void OnEnabled() override {
        After(timeDelay, [this] { CallSelfDestruction(); });
    }
    void CallSelfDestruction() { GetObject().Get<BulletController>().SelfDestruction(); }

  private:
    float timeDelay = 1;
};

}  // namespace game
