#pragma once
// Mist made of particles. Told to stop, it gives off no more, and is gone once the last of it has drifted
// away.

#include "engine/particles/ParticleEmitter.h"
#include "game/Game.h"

namespace game {

class FogController : public Component {
    COMPONENT(FogController, Component)
  public:
    void ChangeSprites(std::vector<const Picture*> clouds) { myParticleSystem->pictures = std::move(clouds); }
    void Stop();

  private:
    Ref<ParticleEmitter> myParticleSystem;
    Routine actionStop;
};

}  // namespace game
