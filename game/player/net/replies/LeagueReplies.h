#pragma once
// What the service tells about leagues and other boards: who is on them, how the last day, week or season
// ended, and what a season brings.

#include <memory>
#include <string>
#include <vector>

#include "game/catalogue/progress/EventPrizes.h"
#include "game/player/net/replies/WSError.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/events/IEventData.h"
#include "game/player/progress/league/WSLeaderBoardItem.h"

namespace game {

// ---- boards

struct WSBaseLeaderboardResponse : WSBaseDataResponse {
    std::vector<WSLeaderBoardItem> leaderboard;
    MORE_FIELDS(WSBaseLeaderboardResponse, WSBaseDataResponse, leaderboard)

    // Ranks all players, the best first, and puts this one at the end where the service left them out.
    void PreprocessData();
    // Marks who climbed or fell since an earlier look.
    void GenerateRankChanged(const std::vector<WSLeaderBoardItem>& oldTop100);
};
using WSEventLeaderboardResponse = WSBaseLeaderboardResponse;

struct WSLeaderboardResponse : WSBaseLeaderboardResponse {
    int timeLeft = 0;  // seconds
    MORE_FIELDS(WSLeaderboardResponse, WSBaseLeaderboardResponse, timeLeft)
};
using WSFriendLeaderboardResponse = WSLeaderboardResponse;

struct WSGlobalLeaderboardResponse : WSBaseLeaderboardResponse {
    int rankMe = 0;
    WSLeaderBoardItem me;
    MORE_FIELDS(WSGlobalLeaderboardResponse, WSBaseLeaderboardResponse, rankMe, me)
};

// A `team` is a WSLeaderBoardItem, as that player's device wrote it.
struct WSOfflineLeaderboardItem {
    int score = 0;
    std::string team, updatedAt;
    int trophies = 0;
    League currentSeasonLeague = League::Noob;
    FIELDS(WSOfflineLeaderboardItem, score, team, updatedAt, trophies, currentSeasonLeague)
};
struct WSOfflineLeaderboardItemV2 {
    int score = 0;
    std::string team;
    FIELDS(WSOfflineLeaderboardItemV2, score, team)
};

struct WSLeagueLeaderboardResponse : WSLeaderboardResponse {
    float timezoneOffset = 0;  // hours
    std::string serverTime;
    int trophy = 1000;
    int nextSeasonTimeLeft = -1;
    bool isProcessingDailyPrize = false, isProcessingSeasonPrize = false;
    std::vector<WSOfflineLeaderboardItem> leaderboardOffline;
    MORE_FIELDS(WSLeagueLeaderboardResponse, WSLeaderboardResponse, timezoneOffset, serverTime, trophy,
                nextSeasonTimeLeft, isProcessingDailyPrize, isProcessingSeasonPrize, leaderboardOffline)
};

struct WSLeagueLeaderboardV2Response : WSLeaderboardResponse {
    std::string leagueId;  // empty: the service knows of none
    std::vector<WSOfflineLeaderboardItemV2> leaderboards, leaderboardOffline;
    MORE_FIELDS(WSLeagueLeaderboardV2Response, WSLeaderboardResponse, leagueId, leaderboards,
                leaderboardOffline)
};

struct WSGetOfflineLeaderboardResponse : WSBaseDataResponse {
    int timeleft = 0;
    std::vector<WSOfflineLeaderboardItem> boards;
    MORE_FIELDS(WSGetOfflineLeaderboardResponse, WSBaseDataResponse, timeleft, boards)
};

// ---- results

struct WSLastWeekResult {
    std::vector<WSOfflineLeaderboardItem> top3Offline;
    std::optional<WSOfflineLeaderboardItem> meOffline;
    std::vector<WSLeaderBoardItem> top3;
    int rankMe = 0;
    std::optional<WSLeaderBoardItem> me;
    FIELDS(WSLastWeekResult, top3Offline, meOffline, top3, rankMe, me)
};
using WSDailyMatchResult = WSLastWeekResult;
using WSLeagueDailyResult = WSLastWeekResult;
using WSLeagueSeasonResult = WSLastWeekResult;

struct WSSeasonResult : WSLastWeekResult {
    std::vector<WSRewardData> rewards;
    MORE_FIELDS(WSSeasonResult, WSLastWeekResult, rewards)
};

struct WSEventResult : WSLastWeekResult {
    std::string eventId;
    IEventData::Type eventType{};
    std::string name;
    EventPrize prize = EventPrize::None;
    std::vector<StackableItemData> rewards;
    std::optional<DungeonEventPrize> prizeInfo;
    MORE_FIELDS(WSEventResult, WSLastWeekResult, eventId, eventType, name, prize, rewards, prizeInfo)
};

struct WSLeagueRewardResponse : WSBaseDataResponse {
    float timezoneOffset = 0;
    std::string serverTime;
    int version = 0;  // of the rewards: asked with next time
    int numberOfInactiveDay = 0;
    std::optional<WSDailyMatchResult> dailyMatchResult;
    std::optional<WSSeasonResult> seasonResult;
    std::vector<WSMail> mails;
    MORE_FIELDS(WSLeagueRewardResponse, WSBaseDataResponse, timezoneOffset, serverTime, version,
                numberOfInactiveDay, dailyMatchResult, seasonResult, mails)
};

// ---- what a season brings

struct WSNameInfo {
    std::string hl, content;  // a language, and the name in it
    FIELDS(WSNameInfo, hl, content)
};

struct WSLeagueSeasonPrizeItem {
    League id = League::Noob;
    std::vector<WSRewardData> rewards;
    int minTrophy = 0;
    FIELDS(WSLeagueSeasonPrizeItem, id, rewards, minTrophy)
};

struct WSLeagueSeasonPrizeResponse : WSBaseDataResponse {
    std::vector<WSNameInfo> names;
    std::vector<WSLeagueSeasonPrizeItem> prizeBoard;
    MORE_FIELDS(WSLeagueSeasonPrizeResponse, WSBaseDataResponse, names, prizeBoard)
};
using WSSeasonInfo = WSLeagueSeasonPrizeResponse;

}  // namespace game
