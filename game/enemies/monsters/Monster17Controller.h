#pragma once
// Loses some of what it carries when it is hit.

#include "game/enemies/movement/MonsterWithCustomPathController.h"

namespace game {

class Monster17Controller : public MonsterWithCustomPathController {
    COMPONENT(Monster17Controller, MonsterWithCustomPathController)
  protected:
    void DoActionHit() override;

  private:
    float itemDropRateWhenHit = 0;  // 0 to 1
};

}  // namespace game
