#pragma once
// The home of some of the clover hare's children: a ball of earth that hangs in the sky. She digs them in a
// new player's first run; her children jump out of the door, and all of them at once when it bursts.

#include "game/fight/bosses/base/BossPartController.h"

namespace game {

class Burrow : public BossPartController {
    COMPONENT(Burrow, BossPartController)
  public:
    Routine CircleAround(Ref<Object> centre, float speed);  // degrees a second, for as long as both are there
    void OpenDoor();
};

}  // namespace game
