#pragma once
// Lets a monster go wherever the ship goes, always a little beside it: in the whole screen, or at its own
// height only.

#include "engine/base/Random.h"
#include "engine/motion/PathFollower.h"
#include "game/fight/combat/FindTargetController.h"

namespace game {

class Chases : public Component {
    COMPONENT(Chases, Component)
  public:
    void Chase();  // from now on, as long as there is somebody to chase

  private:
    Ref<PathFollower> pathFollower;
    Ref<FindTargetController> findTarget;
    Range beside{-1, 1};
    bool keepsHeight = false;
};

}  // namespace game
