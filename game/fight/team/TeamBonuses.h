#pragma once
// What the skills and equipment of the whole team add to the result of a run. The best one of its kind
// counts, not their sum; only a ship that flies alone has those of its pets added to its own.

#include "game/Game.h"

namespace game {

class PlayerManager;

namespace TeamBonuses {

void Install(const PlayerManager& team);

}  // namespace TeamBonuses

}  // namespace game
