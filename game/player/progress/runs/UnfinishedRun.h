#pragma once
// What an endless run has earned so far, put down whenever the player may leave the game for good. Who comes
// back without having finished it gets that all the same.

#include <string>
#include <vector>

#include "engine/base/Request.h"
#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct CollectionInfo;
struct WSRewardData;

struct UnfinishedRun {
    std::string gameId;
    int score = 0, gold = 0, eggs = 0, beaten = 0;
    std::string letters;  // for the word of an event
    FIELDS(UnfinishedRun, gameId, score, gold, eggs, beaten, letters)

    static void Keep(const CollectionInfo& run, const std::string& gameId);
    static void Forget(const std::string& gameId);  // it is over, and was paid
    // The player has it once this is answered: nothing when there was none, or no connection, which is tried
    // again the next time.
    static Request<std::vector<WSRewardData>> Pay();
};

}  // namespace game
