#pragma once
// A mouse that has fallen off the clock. She flits about her place, and shoots wherever she stops.

#include "game/fight/bosses/mouseclock/ClockForm.h"

namespace game {

class ClockMouse : public ClockForm {
    COMPONENT(ClockMouse, ClockForm)
  protected:
    Routine AttackOnce(Vec2 place) override;

  private:
    float moveSpeed = 1;
    float roam = 1;  // how far from her place, to each side
    float pause = 0.1f;
};

}  // namespace game
