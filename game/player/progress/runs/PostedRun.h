#pragma once
// The score of a run as it goes to the service, and what that answers. The answer only tells: what it brings
// is given to the player once it has arrived, with all else that the run changes.

#include <string>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/GameSetting.h"
#include "game/core/Kinds.h"
#include "game/player/progress/runs/CollectionInfo.h"

namespace game {

enum class StoryDifficulty : int32_t;

struct PostedRun {
    GamePlayMode mode = GamePlayMode::Endless;
    std::string gameId;
    double gameDuration = 0;  // seconds that the game has run since the run began
    double clientTime = 0;    // and that the device's clock says
    int currentMap = 0;
    StoryDifficulty difficulty{};
    MountType lentShip = MountType::None;
    bool isDemoShip = false;  // that was only tried out
    bool isWin = false;
    int stars = 0;  // that the score earned, in a ship's dungeon
    CollectionInfo collectionInGame;
};

struct WSPostScoreResponse {
    int highScore = 0;                  // before this run
    ItemID egg = ItemID::none;          // that was found in an endless run
    std::vector<WSRewardData> rewards;  // of the map that was won
    bool isDayEnded = false;            // of a live event, before the run was over: it doesn't count
    std::string promptIap;              // sells the ship that was lent or tried out, to who has none
};

// As long as there is no service.
WSPostScoreResponse AnswerOnDevice(const PostedRun& run);

}  // namespace game
