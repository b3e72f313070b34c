#pragma once
// The clouds that close over the view while a new sky takes the old one's place.

#include <functional>

#include "engine/draw/Sprite.h"
#include "engine/particles/ParticleEmitter.h"
#include "game/Game.h"

namespace game {

class CloudController : public Component {
    COMPONENT(CloudController, Component)
  public:
    // Another call takes the place of one that is not over yet, with whatever that would have done then.
    Routine Show();
    Routine Hide();

    void OnCreated() override;

  private:
    static constexpr float seconds = 2, cloudsPerSecond = 80;

    Ref<ParticleEmitter> cloud;
    Ref<Sprite> fog;
};

}  // namespace game
