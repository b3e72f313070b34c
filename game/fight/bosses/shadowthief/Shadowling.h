#pragma once
// Half of a stolen shadow that was torn in two. It darts off, away from the ship, and comes back for it in a
// wide curve.

#include "game/fight/bosses/base/BossBulletController.h"
#include "game/fight/combat/HomingMissle.h"

namespace game {

class Shadowling : public BossBulletController {
    COMPONENT(Shadowling, BossBulletController)
  public:
    // Without a ship it stays where it is.
    void StartFollow(Object* ship, float speedMultiplierByLevel);

  private:
    Ref<HomingMissle> missile;
};

}  // namespace game
