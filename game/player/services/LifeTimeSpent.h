#pragma once
// Tells how long new players stay: an event for each of the first thirty minutes that somebody has played, on
// however many days. It begins by itself once the login can be seen.

#include "engine/scene/Routine.h"
#include "game/Game.h"

namespace game {

// For as long as the program runs, whichever save is played.
Routine TrackLifeTimeUserSpentInGame();

}  // namespace game
