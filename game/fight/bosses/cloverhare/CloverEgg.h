#pragma once
// One of the seven eggs that ride on the clover hare's wreath. It can be shot down; one that she lets hatch
// trembles first, and then bursts into clovers.

#include "game/fight/bosses/base/BossPartController.h"

namespace game {

class CloverEgg : public BossPartController {
    COMPONENT(CloverEgg, BossPartController)
  public:
    // Glides to its place, and stays there wherever that goes.
    Routine Ride(Ref<Object> place, float glideDuration);
    Routine Warn(float duration);
};

}  // namespace game
