#pragma once
// A monster that loses some of what it carries when it is hit: wire its onHit to Drop.

#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

class DropsWhenHit : public Component {
    COMPONENT(DropsWhenHit, Component)
  public:
    void Drop();

  private:
    Ref<IEnemyController> enemy;
    float itemDropRateWhenHit = 0;  // 0 to 1
};

}  // namespace game
