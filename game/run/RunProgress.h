#pragma once
// What a run was good for: its record, reported to missions and achievements in the save that pays it. What
// the last scene adds to it is reported once that is over.

#include "game/Game.h"

namespace game {

class GamePlayManager;

void CountRun(GamePlayManager& run);

}  // namespace game
