#pragma once
// The bookkeeping at the end of a run: what was collected becomes basic values and bonuses, pets learn from
// it, and the player is paid.

#include <vector>

#include "game/catalogue/waves/TypeEnemy.h"

namespace game {

class GamePlayManager;
struct WSPostScoreResponse;

namespace UtilitiesForGamePlayManager {

// Completes the run's record, and changes nothing else. Once for each run, when its score no longer changes.
void SetDataEndGame(GamePlayManager& run);
std::vector<TypeEnemy> GenerateListMonsterKilled(const GamePlayManager& run);  // by kind
// The score was answered: gives the player all that the run brings, and leaves its result for the menu. All
// of it happens at once and is saved together.
void HandleAfterSubmitScore(GamePlayManager& run, const WSPostScoreResponse& response);
// Adds what the ship has found on its way out, since the completed record had that much gold.
void TakeAlong(GamePlayManager& run, int goldBefore);

}  // namespace UtilitiesForGamePlayManager

}  // namespace game
