#pragma once
// What a ship that is sold can do from its first flight on, as small cards; a tap explains one.

#include <vector>

#include "game/Game.h"

namespace engine {
class Object;
class Template;
}  // namespace engine

namespace game {

struct IMountInfo;

void ShowWhatShipCan(const IMountInfo& ship, const Template& cell, Object& skills, Object& bonuses);

}  // namespace game
