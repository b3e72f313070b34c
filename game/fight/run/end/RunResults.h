#pragma once
// How the last run ended. The result is there once the score has been answered: the way back to the menu
// waits for it, and the menu keeps it until it has shown all that follows from it. The next run begins by
// forgetting it.

#include <memory>

#include "game/Game.h"

namespace game {

class GamePlayManager;
struct DataSubmitScore;
struct WSPostScoreResponse;

namespace RunResults {

std::shared_ptr<DataSubmitScore> Last();  // null for none
void Forget();

// Keeps the result of this run, and returns it for what only its kind can tell.
DataSubmitScore& Keep(const GamePlayManager& run, const WSPostScoreResponse& response);

}  // namespace RunResults

}  // namespace game
