#include "game/player/progress/league/SeasonLeague.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/net/PlainLine.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Session.h"
#include "platform/Device.h"

namespace game {

// ---- the board

void SeasonLeague::ForgetOthers() {
    if (toWhom.Target()) return;
    toWhom = AnyRef(DataManager::Life());
    told.reset();
    seasonEnds = nextSeasonBegins = nextPrize = {};
}

Request<bool> SeasonLeague::Load() {
    ForgetOthers();
    if (!platform::IsOnline()) return false;
    return WebserviceHelper::LoadLeagueLeaderboard(Player().level)
        .Then(DataManager::Life(), [this](const WSReply<WSLeagueLeaderboardResponse>& reply) {
            if (reply) Understand(reply.record);
            return static_cast<bool>(reply);
        });
}

// When the day of the service ends, by the game's clock.
static DateTime EndOfDay(const WSLeagueLeaderboardResponse& reply) {
    constexpr float farthestZone = 14;
    constexpr size_t lengthOfTime = 19;
    const DateTime now = DateTimeHelper::GetTimeNow();
    DateTime there;
    if (!ValueText<DateTime>::FromText(there, reply.serverTime.substr(0, lengthOfTime))) return now;
    const float zone = std::clamp(reply.timezoneOffset, -farthestZone, farthestZone);
    there = there + (TimeSpan::Hours(zone) - Clock::Zone());
    return now + (there.Date() + TimeSpan::Days(1) - there);
}

void SeasonLeague::Understand(WSLeagueLeaderboardResponse reply) {
    constexpr size_t most = 1000;
    const DateTime now = DateTimeHelper::GetTimeNow();
    if (!reply.isLoadedFromCache) {
        seasonEnds = now + TimeSpan::Seconds(reply.timeLeft);
        if (reply.nextSeasonTimeLeft != -1)
            nextSeasonBegins = now + TimeSpan::Seconds(reply.nextSeasonTimeLeft);
        nextPrize = EndOfDay(reply);
    }
    auto& entries = reply.leaderboardOffline;
    if (entries.size() > most) entries.resize(most);
    std::ranges::sort(entries, [](const auto& a, const auto& b) {
        return a.score != b.score ? a.score > b.score : a.updatedAt < b.updatedAt;
    });
    reply.leaderboard.clear();
    for (const WSOfflineLeaderboardItem& entry : entries)
        if (const auto player = ReadTeam(entry.team)) {
            player->score = entry.score;
            player->trophies = entry.trophies;
            player->rank = static_cast<int>(reply.leaderboard.size()) + 1;
            reply.leaderboard.push_back(*player);
        }
    PutPlayerIn(reply);
    std::vector<WSLeaderBoardItem> before;
    for (const auto& player : OwnLeague().leaderboards) before.push_back(*player);
    reply.GenerateRankChanged(before);
    told = std::move(reply);
}

// The live league keeps its best score, whatever this board says.
void SeasonLeague::PutPlayerIn(WSLeagueLeaderboardResponse& reply) const {
    int& best = DataManager::Instance().bestScoreInWeek2;
    const auto mine = std::ranges::find_if(reply.leaderboard, &WSLeaderBoardItem::IsMe);
    if (mine != reply.leaderboard.end()) {
        if (mine->score > best) {
            best = mine->score;
            DataManager::MarkChanged();
        }
        return;
    }
    WSLeaderBoardItem me = *GenerateLeaderboardItemOfCurrentUser();
    me.score = 0;
    me.rank = static_cast<int>(reply.leaderboard.size()) + 1;
    me.trophies = reply.trophy;
    reply.leaderboard.push_back(std::move(me));
}

void SeasonLeague::KeepBoard() const {
    if (!told) return;
    auto& kept = OwnLeague().leaderboards;
    kept.clear();
    for (const WSLeaderBoardItem& player : told->leaderboard)
        kept.push_back(std::make_shared<WSLeaderBoardItem>(player));
    DataManager::MarkChanged();
}

// ---- its leagues

Request<bool> SeasonLeague::LoadPrizes() {
    if (Session::Current().didLoadSeasonPrize) {
        PlaceInLeagues();
        return true;
    }
    return WebserviceHelper::LoadSeasonPrize().Then(
        DataManager::Life(), [this](const WSReply<WSLeagueSeasonPrizeResponse>& reply) {
            if (reply) TakePrizes(reply.record);
            PlaceInLeagues();
            return static_cast<bool>(reply);
        });
}

void SeasonLeague::PlaceInLeagues() {
    if (!told) return;
    for (WSLeaderBoardItem& player : told->leaderboard)
        if (const LeagueSeasonPrizeItem* league = Reached(player.trophies))
            player.currentSeasonLeague = league->id;
}

void SeasonLeague::TakePrizes(const WSLeagueSeasonPrizeResponse& reply) {
    constexpr size_t longestName = 60;
    const auto called = [&reply](std::string_view language) {  // "en-US" is English as well
        const auto found = std::ranges::find_if(reply.names, [language](const WSNameInfo& one) {
            return one.hl == language || one.hl.starts_with(std::string(language) + "-");
        });
        return found == reply.names.end() ? std::string() : PlainLine(found->content, longestName);
    };
    if (const std::string own = called(Texts::Language()); !own.empty())
        name = own;
    else if (const std::string english = called("en"); !english.empty())
        name = english;
    prizes = LeagueInfo::Instance().seasonPrizeInfo.prizes;
    for (LeagueSeasonPrizeItem& league : prizes) {
        const auto item = std::ranges::find(reply.prizeBoard, league.id, &WSLeagueSeasonPrizeItem::id);
        if (item == reply.prizeBoard.end()) continue;
        league.rewards = item->rewards;
        league.minTrophy = item->minTrophy;
    }
    Session::Current().didLoadSeasonPrize = true;
}

const std::vector<LeagueSeasonPrizeItem>& SeasonLeague::Prizes() const {
    return prizes.empty() ? LeagueInfo::Instance().seasonPrizeInfo.prizes : prizes;
}

const LeagueSeasonPrizeItem* SeasonLeague::Reached(int trophies) const {
    const LeagueSeasonPrizeItem* reached = nullptr;
    for (const LeagueSeasonPrizeItem& league : Prizes())
        if (league.minTrophy <= trophies) reached = &league;
    return reached;
}

std::string SeasonLeague::SeasonName() const {
    return name.empty() ? Texts::Of(LeagueInfo::Instance().seasonPrizeInfo.seasonName.text) : name;
}

static const WSLeaderBoardItem* Me(const WSLeagueLeaderboardResponse* told) {
    if (!told) return nullptr;
    const auto found = std::ranges::find_if(told->leaderboard, &WSLeaderBoardItem::IsMe);
    return found == told->leaderboard.end() ? nullptr : &*found;
}

League SeasonLeague::Own() const {
    const WSLeaderBoardItem* me = Me(Told());
    const LeagueSeasonPrizeItem* league = me ? Reached(me->trophies) : nullptr;
    return league ? league->id : League::Noob;
}

int SeasonLeague::Rank() const {
    constexpr int none = 999999;
    const WSLeaderBoardItem* me = Me(Told());
    return me ? me->rank : none;
}

}  // namespace game
