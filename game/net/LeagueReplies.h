#pragma once
// What the service tells about leagues.

#include <string>
#include <vector>

#include "game/net/WSError.h"

namespace game {

struct WSOfflineLeaderboardItemV2 {
    int score = 0;
    std::string team;  // a WSLeaderBoardItem, as that player's device wrote it
    FIELDS(WSOfflineLeaderboardItemV2, score, team)
};

struct WSLeagueLeaderboardV2Response : WSBaseDataResponse {
    int timeLeft = 0;      // seconds
    std::string leagueId;  // empty: the service knows of none
    std::vector<WSOfflineLeaderboardItemV2> leaderboards, leaderboardOffline;
    MORE_FIELDS(WSLeagueLeaderboardV2Response, WSBaseDataResponse, timeLeft, leagueId, leaderboards,
                leaderboardOffline)
};

}  // namespace game
