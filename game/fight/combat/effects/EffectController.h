#pragma once
// A short sight in the fight: a muzzle flash, a hit, a cloud of dust. It ends by itself after its time, or
// when it is told to, and may follow somebody meanwhile.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class EffectController : public Component {
    COMPONENT(EffectController, Component)
  public:
    bool autoDestroy = false;
    float selfDestructionTime = 0.5f;

    void SelfDestruction() { GetObject().Return(); }
    // Stays beside it for as long as that is there. An effect follows one thing in its life.
    void SetFollow(Object& target, Vec2 localPos = {});

    void OnEnabled() override { age = 0; }
    void OnFrame() override;
    void OnReturned() override { followed = nullptr; }

  protected:
    virtual void OnTimeOver() { SelfDestruction(); }

    float age = 0;

  private:
    Spawned<Object> followed;
    Vec2 beside;
};

}  // namespace game
