#pragma once
// Where each place of the menu is, and how the player gets there: to its tab, to its part of the page behind
// that, or to the panel that opens over it. For MainMenuScreenController::GoToScreen.

#include "engine/scene/Routine.h"
#include "game/ui/menu/ScreenID.h"
#include "game/ui/menu/frame/Destination.h"

namespace game {

class MainMenuScreenController;

namespace MenuWays {

bool LeadTo(const MainMenuScreenController& menu, ScreenID screen);
Routine Go(MainMenuScreenController* menu, ScreenID screen, Destination to);

}  // namespace MenuWays

}  // namespace game
