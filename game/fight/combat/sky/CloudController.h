#pragma once
// The clouds that close over the sky while a new one takes its place. They lie behind all that flies, and
// part around the ship, which goes on through them.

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
    void OnFrame() override;

  private:
    static constexpr float seconds = 2;

    Ref<ParticleEmitter> cloud;  // from above the view
    Ref<Sprite> fog;
};

}  // namespace game
