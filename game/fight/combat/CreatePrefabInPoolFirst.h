#pragma once
// What the player's side will need in the middle of a fight is made ahead, a little each frame.

#include <vector>

#include "game/fight/combat/PrefabNeedToCreateInPool.h"

namespace game {

// The routines that fill the pools belong to `by`. What was asked for before is made at once: both need
// theirs.
void CreatePrefabInPoolFirst(const std::vector<PrefabNeedToCreateInPool>& list, Component& by);

}  // namespace game
