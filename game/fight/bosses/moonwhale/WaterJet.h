#pragma once
// What the moon whale spits at an anchor, to push it down. When that is gone, it flies on.

#include "game/fight/bosses/base/BossBulletController.h"

namespace game {

class Anchor;

class WaterJet : public BossBulletController {
    COMPONENT(WaterJet, BossBulletController)
  public:
    void ShootAt(Anchor& anchor, float speed, float speedOfAnchorHit);

    void OnStep() override;

  private:
    TemplateRef splash;
    Spawned<Anchor> target;
    float push = 0;
};

}  // namespace game
