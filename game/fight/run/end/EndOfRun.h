#pragma once
// What happens between the last hit of a fight and the menu: the run's record is completed and its score
// posted at once, so that who closes the game while the last scenes play has lost nothing but what still lay
// there. The way to the menu opens once that was answered. A lost connection can be tried again; whoever
// gives up begins at the login.

#include "engine/scene/Routine.h"
#include "game/Game.h"

namespace game {

class GamePlayManager;

namespace EndOfRun {

// The run's own routine: it goes with the run's scene.
Routine Play(GamePlayManager* run);

}  // namespace EndOfRun

}  // namespace game
