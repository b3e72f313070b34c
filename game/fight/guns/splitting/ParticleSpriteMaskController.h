#pragma once
// A stroke of colour that a particle pulls up the sky: as much of it is seen as the particle has climbed. At
// the top, or when the particle is gone, it fades and returns to its pool.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ParticleEmitter;
class Sprite;
}  // namespace engine

namespace game {

class ParticleSpriteMaskController : public Component {
    COMPONENT(ParticleSpriteMaskController, Component)
  public:
    // Behind the newest particle of the host.
    void Initialize(ParticleEmitter& host, const Color& color, int sortingOrder);

    void OnFrame() override;

  private:
    float Climbed() const;  // share of its height; 1 when there is nothing left to follow

    Ref<Sprite> stroke;
    float height = 8;  // units from its foot to its top
    Ref<ParticleEmitter> host;
    uint32_t particle = 0;
};

}  // namespace game
