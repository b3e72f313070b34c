#pragma once
// Lends the player a ship for a flight on which it is only tried out, as good as it can become. The screen
// that shows a ship asks for it, sets GameSetting::isDemoShip and starts a map of the story: that costs no
// stamina, and nothing is earned.

#include "game/catalogue/Kinds.h"

namespace game {

void LendForDemo(MountType ship);  // None: the player's own flies

}  // namespace game
