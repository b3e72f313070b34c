#pragma once
// What a monster drags behind it: smoke, fog, a smell. It comes out of a place on the monster, and hangs in
// the air for a while after that is gone; a skill blows away what is left.

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/combat/effects/EffectController.h"

namespace game {

class TrailController : public Component {
    COMPONENT(TrailController, Component)
  public:
    void Follow(Object& place);
    void LetGo() { followed = nullptr; }
    void BlowAway() { GetObject().Return(); }

    void OnFrame() override;
    void OnContactEnter(Collider& own, Collider& other) override;
    void OnContactExit(Collider& own, Collider& other) override;
    void OnReturned() override;

  private:
    void DragTo(Vec2 place);

    Ref<ParticleEmitter> particles;
    Ref<Object> puffs;  // hang back in its way, one behind the other; none: it is felt at its head only
    TemplateRef effectOnShip;  // for as long as that is in it
    Spawned<EffectController> shownOnShip;
    Spawned<Object> followed;
    float left = 0;  // seconds, once nobody drags it any more
    bool isFading = false;
    int partsOnShip = 0;
};

}  // namespace game
