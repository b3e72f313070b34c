#pragma once
// A collider that touches only for a moment each time it appears: that of a burst, say.

#include "engine/contact/Collider.h"
#include "game/Game.h"

namespace game {

class AutoDisableCollider : public Component {
    COMPONENT(AutoDisableCollider, Component)
  public:
    void OnEnabled() override {
        mainCollider->SetEnabled(true);
        StartRoutine(WaitAndDisable());
    }

  private:
    Routine WaitAndDisable() {
        co_await Seconds(timeToDisableCollider);
        mainCollider->SetEnabled(false);
    }

    Ref<Collider> mainCollider;
    float timeToDisableCollider = 0.3f;
};

}  // namespace game
