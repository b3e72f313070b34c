#pragma once
// What a run was good for: all that missions and achievements hear of it, reported in the save that pays it.
// What the last scene adds to it is reported once that is over.

#include "game/Game.h"

namespace game {

class GamePlayManager;

void CountRun(GamePlayManager& run);

}  // namespace game
