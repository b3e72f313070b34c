#pragma once
// The player's way into the menu, after the login and after every run: what came of the run, what is new at
// home, what greets the player, and from there to where the run was begun.

#include "engine/scene/Routine.h"
#include "game/Game.h"

namespace game {

class MainMenuScreenController;

namespace MenuStart {

// The menu's own routine.
Routine Play(MainMenuScreenController* menu);

}  // namespace MenuStart

}  // namespace game
