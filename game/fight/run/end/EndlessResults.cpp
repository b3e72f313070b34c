/*
 * Turns an answered score into results for endless runs and event flights. Both handlers store a
 * result through RunResults::Keep and then write their own findings into the reference it returns.
 * GenerateRankChanged works out the new place for both, on the league's board or on the event's,
 * and changes neither.
 */
#include "game/fight/run/end/EndlessResults.h"

#include <algorithm>

#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/end/RunResults.h"
#include "game/player/net/EventBoards.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/ScoreEvents.h"
#include "game/player/progress/league/BestTeam.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/progress/runs/UnfinishedRun.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"

namespace game {

using Board = std::vector<std::shared_ptr<WSLeaderBoardItem>>;

std::optional<WSRankChanged> GenerateRankChanged(const Board& leaderboard, int score) {
    Board others = leaderboard;
    const auto mine = std::ranges::find_if(others, [](const auto& player) { return player->IsMe(); });
    if (mine == others.end()) return {};
    // The player's entry is copied before the erase, which invalidates the iterator.
    WSRankChanged changed{.me = **mine};
    others.erase(mine);

    // This relies on a board sorted from the highest score down. Equal scores stay ahead: among
    // others with 900, 700 and 500, a score of 700 stops at 500 and gives rank 3.
    auto passed = std::ranges::find_if(others, [score](const auto& player) { return player->score < score; });
    changed.rankMe = static_cast<int>(passed - others.begin()) + 1;
    if (changed.rankMe >= changed.me.rank) return {};
    changed.me.score = score;
    changed.me.rank = changed.rankMe;
    // Up to four of the players just passed, the nearest first; fewer when the board ends sooner.
    for (; passed != others.end() && changed.fourBelow.size() < 4; ++passed)
        changed.fourBelow.push_back(**passed);
    return changed;
}

static std::optional<WSRankChanged> ClimbLeague(const GamePlayManager& run) {
    if (!run.Rules().canShowPassOtherPlayer) return {};
    LeaderboardDataV2& league = OwnLeague();
    auto changed = GenerateRankChanged(league.leaderboards, run.collectionInfo.Score());
    // Once set, the mark stays: a later run that climbs no further does not clear it.
    league.isRankedUp |= changed.has_value();
    return changed;
}

void HandleAfterSubmitScoreOnDungeonEvent(const GamePlayManager& run, const WSPostScoreResponse& response) {
    const CollectionInfo& info = run.collectionInfo;
    // The result is kept before the early return, so it exists even without an event or after the
    // day has ended.
    DataSubmitScore& result = RunResults::Keep(run, response);
    const auto& event = DataManager::Instance().currentDungeonEventData;
    // The unfinished score is cleared even when the day has ended, as this flight has now been
    // answered.
    if (event) event->flown.unfinished = 0;
    if (!event || response.isDayEnded) return;
    if (run.Rules().canShowPassOtherPlayer && info.hasBestScore)
        result.eventRankChanged = GenerateRankChanged(EventBoards::Seen(event->eventId), info.Score());
    ScoreEvents::Count(*event, info.Score());
}

void HandleAfterSubmitScoreOnEndlessMode(const GamePlayManager& run, const WSPostScoreResponse& response) {
    DataManager& save = DataManager::Instance();
    const CollectionInfo& info = run.collectionInfo;

    // The run is settled, so its stored unfinished copy is dropped first.
    UnfinishedRun::Forget(run.plan.gameId);
    // An egg is given only if the answer names one and the run's info does not say that eggs are
    // full.
    if (response.egg != ItemID::none && !info.isFullEgg) ReceiveReward({{response.egg, 1}});
    const EndlessModeRewardData giftBox = GiftBoxes().Count(info.numMonstersKilled);
    if (run.plan.mode == GamePlayMode::Endless && info.hasBestScore && save.DidFinishedTutorial())
        save.remindRatingData.AddTimeGetHighScoreInEndLessMode();
    const auto passed = ClimbLeague(run);
    save.bestScoreInWeek2 = std::max(save.bestScoreInWeek2, info.Score());
    KeepBestTeam(info.Score());
    PostBestTeam();
    DataSubmitScore& result = RunResults::Keep(run, response);
    result.endlessModeRewardData = giftBox;
    result.leagueRankChanged = passed;
}

}  // namespace game
