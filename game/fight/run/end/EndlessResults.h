#pragma once
// What an endless run brings home besides its gold: an egg, points towards the day's next gift box, a better
// place in the week's league. Flights of score events bring a better place on the board of their event.

#include <memory>
#include <optional>
#include <vector>

#include "game/Game.h"

namespace game {

class GamePlayManager;
struct WSLeaderBoardItem;
struct WSPostScoreResponse;
struct WSRankChanged;

void HandleAfterSubmitScoreOnEndlessMode(const GamePlayManager& run, const WSPostScoreResponse& response);
void HandleAfterSubmitScoreOnDungeonEvent(const GamePlayManager& run, const WSPostScoreResponse& response);

// Whom the player would pass with that score: none when it leads to no better rank, or when the player is not
// on the board. The board stays as it is.
std::optional<WSRankChanged> GenerateRankChanged(
    const std::vector<std::shared_ptr<WSLeaderBoardItem>>& leaderboard, int score);

}  // namespace game
