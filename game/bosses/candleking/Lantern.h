#pragma once
// What the Candle King throws when he is furious: no ordinary shot can harm it, and it stops them all.

#include "game/bosses/candleking/Courtier.h"

namespace game {

class Lantern : public Courtier {
    COMPONENT(Lantern, Courtier)
  public:
    void StartFlyToPlayer(float speed);

    void TakeDamage(IBulletInfo*, float) override {}

  protected:
    void DoActionHit() override {}
};

}  // namespace game
