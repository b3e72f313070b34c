#pragma once
// What fighters may do now. Everybody asks here, so that all of them stop together: between stages, after the
// end, while the ship is changed.

#include "game/Game.h"

namespace game {

class IGunController;

namespace CheckLogicGamePlay {

// Guns that are shown in the menu always may.
bool CanAttack(const IGunController& gun);

}  // namespace CheckLogicGamePlay

}  // namespace game
