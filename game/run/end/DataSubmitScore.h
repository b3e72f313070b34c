#pragma once
// How the last run ended, for the menu to show: a record for each kind of run. They lie in the save root, but
// in no file.

#include <memory>
#include <optional>
#include <vector>

#include "game/progress/DailyRewards.h"
#include "game/progress/league/LeaderboardDataV2.h"
#include "game/run/end/PostedRun.h"

namespace game {

struct MountDetail;
struct PetDetail;
enum class StoryDifficulty : int32_t;

// The player passed others on a board.
struct WSRankChanged {
    int rankMe = 0;  // from 1
    WSLeaderBoardItem me;
    std::vector<WSLeaderBoardItem> fourBelow;
};

struct DataSubmitScore {
    std::shared_ptr<MountDetail> mainMountDetail;
    std::shared_ptr<PetDetail> mainPetLeftDetail, mainPetRightDetail;  // none: nobody flew there
    WSPostScoreResponse response;
    CollectionInfo gamePlayCollectInfo;
    bool isComplete = false;                 // missions have counted it, too
    std::vector<WSRewardData> chestRewards;  // of the run's chest, where it opened by itself

    // What is in the chest is the player's at once. It must have been paid for.
    std::vector<WSRewardData> OpenChest();

    static Type DescribeType() {
        Type type{};
        type.kind = Type::Kind::Callback;  // never data
        type.name = "result of a run";
        return type;
    }
};

struct DataSubmitScoreEndlessMode : DataSubmitScore {
    EndlessModeRewardData endlessModeRewardData;
    std::optional<WSRankChanged> globalRankChanged, friendRankChanged, leagueRankChanged;
};

// A map of the story ends like a floor of the tower or a stage of a ship's dungeon.
struct DataSubmitScoreStoryMode : DataSubmitScore {
    int map = 0;                   // its place among those of its mode, from 0
    StoryDifficulty difficulty{};  // of a map of the story
    int giftBoxStartPoint = 0, giftBoxEndPoint = 0, giftBoxLimitPoint = 0;  // of the bar that the run filled
    bool hadClearedBefore = false;
    bool isWin = false;
    bool canShowPet = false;
};

struct DataSubmitScoreDungeonEvent : DataSubmitScore {
    std::optional<WSRankChanged> eventRankChanged;
    bool canShowPet = false;
};

}  // namespace game
