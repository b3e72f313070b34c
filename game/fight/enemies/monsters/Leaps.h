#pragma once
// A monster that moves in leaps: at each waypoint of the path around its place it rests, then goes on to the
// next in one go. Frogs hop like that, hedgehogs roll.

#include "engine/base/Hold.h"
#include "engine/base/Random.h"
#include "engine/base/Symbol.h"
#include "engine/motion/PathFollower.h"
#include "game/Game.h"

namespace game {

class IMonsterController;

class Leaps : public Component {
    COMPONENT(Leaps, Component)
  public:
    void OnEnabled() override;
    void OnFrame() override;

  private:
    void SetOff();

    Range rest = 1.4f;      // seconds
    Symbol clip, clipLeft;  // for each leap; another one to the left, if it has that

    Ref<IMonsterController> monster;
    Ref<PathFollower> pathFollower;
    Hold still;  // on its way, while it rests
    int restedAt = -1;
    float left = 0;
};

}  // namespace game
