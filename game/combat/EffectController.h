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
    // Stays beside it, until it is gone. One effect follows one thing only.
    Routine SetFollow(Object& target, Vec2 localPos = {});

    void OnEnabled() override;
    void OnReturned() override { following = {}; }

  protected:
    virtual Routine DoActionAutoDestroy();

  private:
    Routine Follow(Spawned<Object> target, Vec2 localPos);
    Routine following;
};

}  // namespace game
