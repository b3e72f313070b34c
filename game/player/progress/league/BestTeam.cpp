/*
 * Holds one leaderboard entry in the save for the best run not yet delivered, and clears it when
 * the service confirms it. KeepBestTeam puts a new object there for a better run, and PostBestTeam
 * relies on that to tell runs apart.
 */
#include "game/player/progress/league/BestTeam.h"

#include "game/core/DateTimeHelper.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "platform/Device.h"

namespace game {

void KeepBestTeam(int score) {
    DataManager& save = DataManager::Instance();
    if (save.cachedBestTeam && save.cachedBestTeam->score >= score) return;
    const auto team = GenerateLeaderboardItemOfCurrentUser();
    // The generated entry carries the week's best score, which need not be that of this run.
    team->score = score;
    team->listIAP = Player().listPurchasedIAP;
    save.cachedBestTeam = team;
    DataManager::MarkChanged();
}

void PostBestTeam() {
    DataManager& save = DataManager::Instance();
    const auto sent = save.cachedBestTeam;
    const bool isLeagueOver = OwnLeague().leagueEndDate <= DateTimeHelper::GetTimeNow();
    if (!sent || isLeagueOver || !platform::IsOnline()) return;
    WebserviceHelper::PostScoreOffline(*sent).Then(DataManager::Life(), [sent](const WSReply<>& reply) {
        auto& waiting = DataManager::Instance().cachedBestTeam;
        // Compares pointers, not scores: an entry replaced or dropped while the request was out is
        // left alone.
        if (!reply || waiting != sent) return;  // a better run has come since
        waiting = nullptr;
        DataManager::MarkChanged();
    });
}

}  // namespace game
