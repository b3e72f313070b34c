#pragma once
// The week's league as the player last saw it: real players as far as the server knows some, made-up ones
// otherwise.

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/player/progress/league/WSLeaderBoardItem.h"

namespace game {

struct LeagueNews;

struct LeaderboardDataV2 {
    static constexpr const char* defaultLeagueId = "league_id";  // of a league that only the device knows

    std::vector<std::shared_ptr<WSLeaderBoardItem>> leaderboards;  // the best first
    std::string currentLeagueId;
    DateTime leagueEndDate;  // by the game's clock
    LeagueV2 currentLeagueRank = LeagueV2::Noob;
    std::vector<std::shared_ptr<WSLeaderBoardItem>> npcs;  // made-up players, the best first
    bool hasReward = false;                                // a season ended, and its result was not shown yet
    int scoreOfLastLeague = 0;
    bool hasNewVersion = false;  // which the server asks for
    bool isRankedUp = false;     // by the last run
    // The boards of events as the player last saw them, by their ids; see EventBoards.
    std::map<std::string, std::vector<WSLeaderBoardItem>> leaderboardDic;
    std::shared_ptr<LeagueNews> news;  // null until there were any
    FIELDS_IN_SOURCE(LeaderboardDataV2)

    void InitValueOfflineIfNeeded();  // a league of the device's own, until Monday, where there is none
    void GenerateNPC();               // fifty new ones, from beginners to somebody out of reach
};
LeaderboardDataV2& OwnLeague();

}  // namespace game
