#pragma once
// What a run was good for: its record, reported to missions and achievements once the score was answered.
// For every run that counts.

#include "game/Game.h"

namespace game {

class GamePlayManager;

void CountRun(const GamePlayManager& run);

}  // namespace game
