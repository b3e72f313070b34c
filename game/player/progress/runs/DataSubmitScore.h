#pragma once
// How the last run ended, for the menu to show. The record lies in the save root, but in no file; RunResults
// hands it out.

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/runs/PostedRun.h"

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

// Where the player goes once the result was told: the menu does it, and from where the team grows on to where
// the run was begun.
enum class Next { Home, WhereBegun, Road, Growth, SameFlight };

struct DataSubmitScore {
    GamePlayMode mode{};
    bool isDemoShip = false;        // nothing was won, and there is nothing to tell
    std::function<void()> wayBack;  // from the run's plan
    bool isLesson = false;          // of a new player
    bool isShown = false;           // the player has seen it; more may follow from it
    Next next = Next::Home;
    std::function<Routine()> visit;  // with Growth; none: the ships
    bool isWin = false;
    std::shared_ptr<MountDetail> mainMountDetail;
    std::shared_ptr<PetDetail> mainPetLeftDetail, mainPetRightDetail;  // none: nobody flew there
    bool canShowPet = true;                                            // they were the player's own
    WSPostScoreResponse response;
    CollectionInfo gamePlayCollectInfo;
    bool isComplete = false;                 // missions have counted it, too
    std::vector<WSRewardData> chestRewards;  // of the run's chest, where it opened by itself

    // ---- of a map: of the story, a floor of the tower, a stage of a ship's dungeon
    int map = 0;                   // its place among those of its mode, from 0
    StoryDifficulty difficulty{};  // of a map of the story
    int giftBoxStartPoint = 0, giftBoxEndPoint = 0, giftBoxLimitPoint = 0;  // of the bar that the run filled
    bool hadClearedBefore = false;

    // ---- of an endless run
    EndlessModeRewardData endlessModeRewardData;

    // ---- boards on which the player has passed somebody
    std::optional<WSRankChanged> globalRankChanged, friendRankChanged, leagueRankChanged, eventRankChanged;

    // What is in the chest is the player's at once. It must have been paid for.
    std::vector<WSRewardData> OpenChest();

    static Type DescribeType() {
        Type type{};
        type.kind = Type::Kind::Callback;  // never data
        type.name = "result of a run";
        return type;
    }
};

}  // namespace game
