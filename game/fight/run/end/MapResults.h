#pragma once
// What becomes of a run through a map: the story moves on to the next one, with stars for the difficulty that
// was won; the tower is climbed, and a ship's dungeon opens another stage. The map's rewards are given here,
// together with all that says that they were won, so that no save has one without the other.

#include "game/Game.h"

namespace game {

class GamePlayManager;
struct WSPostScoreResponse;

void HandleAfterSubmitScoreOnStoryMode(GamePlayManager& run, const WSPostScoreResponse& response);
void HandleAfterSubmitScoreOnDungeonTowerOfTrials(GamePlayManager& run, const WSPostScoreResponse& response);
void HandleAfterSubmitScoreOnDungeonMode(GamePlayManager& run, const WSPostScoreResponse& response);

}  // namespace game
