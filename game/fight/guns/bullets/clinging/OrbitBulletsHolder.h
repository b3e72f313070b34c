#pragma once
// On an enemy: the bullets that were planted on it. Those of one kind stand evenly spaced around it, the
// first below; each change spaces them anew.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class BulletOrbitController;

class OrbitBulletsHolder : public Component {
    COMPONENT(OrbitBulletsHolder, Component)
  public:
    using Bullets = std::vector<Spawned<BulletOrbitController>>;

    Bullets OfKind(const BulletOrbitController& kind) const;  // oldest first
    void Add(BulletOrbitController& bullet);
    void Remove(BulletOrbitController& bullet);

    float Time() const { return time; }  // seconds

    void OnStep() override;
    void OnReturned() override { bullets.clear(); }

  private:
    void RefreshPositions(const BulletOrbitController& kind) const;

    Bullets bullets;
    float time = 0;
};

}  // namespace game
