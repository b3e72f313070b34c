#pragma once
// Falls from the crown of the moon whale, and faster once she has spat at it. Only special skills break it.

#include "engine/motion/Tween.h"
#include "game/fight/bosses/base/BossPartController.h"

namespace game {

class Anchor : public BossPartController {
    COMPONENT(Anchor, BossPartController)
  public:
    void MoveDown(float speed);  // again for another speed
    void Push(float speed);      // somebody has spat at it
};

}  // namespace game
