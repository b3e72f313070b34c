#pragma once
// What the Candle King throws when he is furious: no ordinary shot can harm it, and it stops them all.

#include "game/fight/bosses/base/BossPartController.h"

namespace game {

class Lantern : public BossPartController {
    COMPONENT(Lantern, BossPartController)
  public:
    void StartFlyToPlayer(float speed);
};

}  // namespace game
