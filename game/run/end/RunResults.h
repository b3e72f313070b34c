#pragma once
// How the last run ended. The result is there once the score has been answered: the way back to the menu
// waits for it, and the menu shows it. The next run begins by forgetting it.

#include <memory>

#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class GamePlayManager;
struct DataSubmitScore;
struct WSPostScoreResponse;

class RunResults : public Module {
  public:
    explicit RunResults(World&) {}
    static RunResults& Current() { return World::Current().Get<RunResults>(); }

    static std::shared_ptr<DataSubmitScore> Last();  // null for none
    static void Forget();
};

// What results of all kinds tell.
void FillResult(DataSubmitScore& result, const GamePlayManager& run, const WSPostScoreResponse& response);

}  // namespace game
