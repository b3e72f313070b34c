#pragma once
// Lets the bullets of its emitter weave: out to one side, and back to where they would have flown. Two of
// them, one with its swing the other way, make a braid.

#include "engine/particles/ParticleEmitter.h"
#include "game/Game.h"

namespace game {

class Braid : public Component {
    COMPONENT(Braid, Component)
  public:
    void OnStep() override;

  private:
    Ref<ParticleEmitter> emitter;
    float swing = 50;  // degrees off their way at most
    float period = 1;  // seconds, for bullets of speed 1
};

}  // namespace game
