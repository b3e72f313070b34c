// What the league shows, at once, with a player who has flown a better run just now:
//
//     --scene league          the board that they climb
//     --scene leagueresult    how the week before has ended
//     --scene leagueup        from the hunters to the heroes
//     --scene rankup          whom the run has passed
//
// The leagues of seasons, which count trophies, with a service that is played here; nothing in the menu leads
// to their board:
//
//     --scene leagueseason    the board, with what each day and the season bring
//     --scene leaguenews      how a day and the season have ended

#include "engine/base/Json.h"
#include "game/app/playground/LeadHome.h"
#include "game/fight/run/end/EndlessResults.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/WebserviceTransport.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/progress/league/LeagueRewards.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"

namespace game {
namespace {

// ---- the week's league

Routine Climb() {
    ComeBackFrom(GamePlayMode::Endless);
    DataManager::Instance().bestScoreInWeek2 = 1700;
    co_await CheckAndLoadLeaderboard();
    DataManager::Instance().bestScoreInWeek2 = 4180;
    OwnLeague().isRankedUp = true;
}

Routine HearResult() {
    co_await Climb();
    OwnLeague().hasReward = true;
    OwnLeague().scoreOfLastLeague = 90'000;
}

Routine RiseInLeague() {
    co_await AtHome();
    OwnLeague().currentLeagueRank = LeagueV2::Hunters;
    DataManager::Instance().bestScoreInWeek2 = 90'000;
    co_await Go("LeagueUp");
}

Routine PassOthers() {
    co_await AtHome();
    DataManager::Instance().bestScoreInWeek2 = 1700;
    co_await CheckAndLoadLeaderboard();
    const auto& board = OwnLeague().leaderboards;
    auto result = std::make_shared<DataSubmitScore>();
    result->leagueRankChanged = GenerateRankChanged(board, 3000);
    Session::Current().dataSubmitScore = result;
    co_await Go("RankUp");
}

// ---- a season's

std::string TeamOf(const WSLeaderBoardItem& player) { return ToJson(player); }

Routine SeeSeason() {
    co_await AtHome();
    WebserviceHelper::Current().serviceCheckVersionURL = "https://service.test";
    WebserviceHelper::Current().send = [](const HttpRequest& request) -> Request<HttpReply> {
        WSLeagueLeaderboardResponse told;
        told.timeLeft = 200'000;
        told.serverTime = "2026-06-15T10:00:00";
        told.trophy = 1650;
        int trophies = 1900;
        OwnLeague().GenerateNPC();
        for (const auto& player : OwnLeague().npcs)
            told.leaderboardOffline.push_back(
                {.score = player->score, .team = TeamOf(*player), .trophies = trophies -= 13});
        const bool isBoard = request.url.find("/league") == std::string::npos;
        const std::string body = isBoard ? ToJson(told) : ToJson(WSLeagueSeasonPrizeResponse());
        return HttpReply{.outcome = HttpReply::Outcome::Answered,
                         .status = 200,
                         .body = R"({"s":200,"data":)" + body + "}"};
    };
    co_await MenuScreen::Visit("waiting/league/season");
}

Routine HearNews() {
    co_await AtHome();
    OwnLeague().GenerateNPC();
    LeagueNews& news = LeagueRewards::News();
    news.day = WSDailyMatchResult{.rankMe = 3};
    news.day->meOffline = WSOfflineLeaderboardItem{.team = TeamOf(*GenerateLeaderboardItemOfCurrentUser()),
                                                   .trophies = 1650,
                                                   .currentSeasonLeague = League::Knights_I};
    for (int i = 0; i < 3; ++i)
        news.day->top3Offline.push_back({.team = TeamOf(*OwnLeague().npcs[static_cast<size_t>(i)]),
                                         .trophies = 2000 - 70 * i,
                                         .currentSeasonLeague = League::Paladin_III});
    news.season = WSSeasonResult();
    news.season->top3Offline = news.day->top3Offline;
    news.season->meOffline = news.day->meOffline;
    news.season->rewards = {{ItemID::diamond, 80}, {ItemID::gold, 4000}};
    co_await Go("LeagueReward");
}

SCENE(league) { LeadHome(scene, Climb); }
SCENE(leagueresult) { LeadHome(scene, HearResult); }
SCENE(leagueup) { LeadHome(scene, RiseInLeague); }
SCENE(rankup) { LeadHome(scene, PassOthers); }
SCENE(leagueseason) { LeadHome(scene, SeeSeason); }
SCENE(leaguenews) { LeadHome(scene, HearNews); }

}  // namespace
}  // namespace game
