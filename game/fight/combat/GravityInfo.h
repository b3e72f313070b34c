#pragma once
// Pulls enemies to its place: a dark hole, a heavy bullet. Whoever touches it is held until it lets go.

#include "engine/base/Random.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class GravityInfo : public Component {
    COMPONENT(GravityInfo, Component)
  public:
    bool hasDraggedOn = false;  // takes them along when it moves
    bool letEnemyOut = false;   // after a time from the range
    Range rangeTimeGetOut;
    bool canMagnet = false;  // they are free once this ends
};

}  // namespace game
