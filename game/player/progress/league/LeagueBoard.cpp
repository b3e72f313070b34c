#include "game/player/progress/league/LeagueBoard.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <set>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/account/GuestManager.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/league/LeagueResult.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Squads.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "platform/Device.h"

namespace game {

namespace {

using Entry = std::shared_ptr<WSLeaderBoardItem>;
using Board = std::vector<Entry>;

constexpr size_t boardSize = 16;
constexpr auto score = [](const Entry& player) { return player->score; };

// ---- what the service tells

// One whose team can't be read is left out, and the others stay.
Board Read(std::vector<WSOfflineLeaderboardItemV2> entries) {
    constexpr size_t most = 1000;
    if (entries.size() > most) entries.resize(most);
    Board players;
    for (const auto& entry : entries)
        if (const Entry player = ReadTeam(entry.team)) {
            player->score = entry.score;
            players.push_back(player);
        }
    std::ranges::sort(players, std::greater(), score);
    std::set<std::string> known;  // nobody is there twice
    std::erase_if(players, [&](const Entry& player) { return !known.insert(player->playerId).second; });
    return players;
}

void BeginNewLeague(DataManager& save) {
    LeaderboardDataV2& league = *save.leaderboardDataV2;
    TakeResultOfLeague();  // of the one before, which the player has not looked at
    league.hasReward = true;
    league.scoreOfLastLeague = std::exchange(save.bestScoreInWeek2, 0);
    save.cachedBestTeam = nullptr;  // it flew for the last one, which hears no more
    league.leaderboards.clear();
    league.currentLeagueRank = LeagueV2::Noob;
    league.GenerateNPC();
    league.isRankedUp = false;
}

void TakeOverLeague(DataManager& save, const WSLeagueLeaderboardV2Response& told) {
    if (told.leagueId.empty()) return;
    LeaderboardDataV2& league = *save.leaderboardDataV2;
    const DateTime now = DateTimeHelper::GetTimeNow();
    const bool wasOfDevice = league.currentLeagueId == LeaderboardDataV2::defaultLeagueId;
    if (!wasOfDevice && league.currentLeagueId != told.leagueId) BeginNewLeague(save);
    league.hasNewVersion = told.hasNewVersion;
    league.currentLeagueId = told.leagueId;
    if (!told.isLoadedFromCache) league.leagueEndDate = now + TimeSpan::Seconds(told.timeLeft);
}

// ---- who else is on the board

// Whoever has left all of the made-up players behind meets others there: each is a little better than the one
// before, with a team like those of the best.
Board WithMasters(const Board& npcs) {
    constexpr int count = 30, firstNumber = 1051, highest = 100'000'000;
    Board players = npcs;
    for (int i = 0; i < count && !npcs.empty() && players.front()->score < highest; ++i) {
        const int below = players.front()->score;
        Random chance(static_cast<uint64_t>(below));
        const auto oneOfTheBest = [&] {
            return npcs[chance.Below(static_cast<uint32_t>(std::min<size_t>(npcs.size(), 10)))];
        };
        auto master = std::make_shared<WSLeaderBoardItem>(*oneOfTheBest());
        master->name = master->playerId = "NPC" + std::to_string(firstNumber + i);
        master->score = below + 1 + static_cast<int>(static_cast<float>(below) * chance.Between(0.1f, 0.2f));
        master->leftPetType = oneOfTheBest()->leftPetType;
        master->rightPetType = oneOfTheBest()->rightPetType;
        master->level += i;
        master->tambletLevel += i;
        master->leftPetLevel += i;
        master->rightPetLevel += i;
        players.insert(players.begin(), std::move(master));
    }
    return players;
}

// Made-up players fly through the week as well: every few days one of them beats their own best score, each
// at their own pace. In a league of the service the others do that.
Board AsTheyAreToday(const LeaderboardDataV2& league) {
    const Board npcs = WithMasters(league.npcs);
    if (league.currentLeagueId != LeaderboardDataV2::defaultLeagueId) return npcs;
    const double daysLeft = (league.leagueEndDate - DateTimeHelper::GetTimeNow()).TotalDays();
    const double week = std::clamp(1 - daysLeft / 7, 0.0, 1.0);
    Board today;
    for (const Entry& npc : npcs) {
        Random pace(static_cast<uint64_t>(npc->score) * npcs.size() + today.size());
        const double better = pace.Between(0.05f, 0.4f), flights = 2 + pace.Below(5);
        const double flown = std::floor(week * flights + pace.Between(0, 0.95f)) / flights;
        today.push_back(std::make_shared<WSLeaderBoardItem>(*npc));
        today.back()->score += static_cast<int>(npc->score * better * std::min(flown, 1.0));
    }
    std::ranges::sort(today, std::greater(), score);
    return today;
}

// Those of the last board and the made-up ones, the best first.
Board OthersOf(const LeaderboardDataV2& league) {
    Board before = league.leaderboards, others;
    std::erase_if(before, [guest = GuestManager::PublicId()](const Entry& player) {
        return player->IsMe() || player->playerId == guest;  // a guest who has signed in since
    });
    std::ranges::merge(AsTheyAreToday(league), before, std::back_inserter(others), std::greater(), score,
                       score);
    return others;
}

// Fills the board up around the player's best score: at first until three are above, then with those below,
// and with more from above where there are too few.
void MergeOldLeaderboardToNewLeaderboard(Board& board, Board others, int best) {
    std::set<std::string> known;
    for (const Entry& player : board) known.insert(player->playerId);
    std::erase_if(others, [&](const Entry& player) { return !known.insert(player->playerId).second; });
    if (others.empty()) return;

    const auto firstBelow = std::ranges::find_if(others, [&](const Entry& p) { return p->score <= best; });
    const size_t below = std::min<size_t>(firstBelow - others.begin(), others.size() - 1);
    auto above = std::ranges::count_if(board, [&](const Entry& player) { return player->score > best; });
    size_t next = below;  // upwards from there
    const auto hasRoom = [&] { return board.size() < boardSize; };
    while (next > 0 && hasRoom()) {
        board.push_back(others[--next]);
        if (++above > 2) break;
    }
    for (size_t i = below; i < others.size() && hasRoom(); ++i) board.push_back(others[i]);
    while (next > 0 && hasRoom()) board.push_back(others[--next]);
}

void GenerateLeaderboard(const WSLeagueLeaderboardV2Response& told) {
    DataManager& save = DataManager::Instance();
    LeaderboardDataV2& league = OwnLeague();
    int& best = save.bestScoreInWeek2;
    LeaderboardDataV2 before = league;
    const int bestBefore = best;
    league.InitValueOfflineIfNeeded();
    EndLeagueOfDevice();
    TakeOverLeague(save, told);

    Board board = Read(told.leaderboards);
    for (const Entry& player : board)  // the service may know a better flight, from another device
        if (player->IsMe()) best = player->score = std::max(best, player->score);
    if (board.size() < boardSize) MergeOldLeaderboardToNewLeaderboard(board, OthersOf(league), best);
    std::ranges::sort(board, std::greater(), score);
    if (board.size() > boardSize) board.erase(board.begin(), board.end() - boardSize);

    if (std::ranges::none_of(board, [](const Entry& player) { return player->IsMe(); }))
        board.insert(std::ranges::find_if(board, [&](const Entry& p) { return p->score < best; }),
                     GenerateLeaderboardItemOfCurrentUser());
    int rank = 0;
    for (const Entry& player : board) player->rank = ++rank;
    league.leaderboards = std::move(board);
    // Each visit builds it anew; only what the player hasn't seen yet is worth a save. A reply's way takes
    // longer one time than another.
    if (std::abs((league.leagueEndDate - before.leagueEndDate).TotalSeconds()) < 60)
        before.leagueEndDate = league.leagueEndDate;
    if (best != bestBefore || !SameValue(TypeOf<LeaderboardDataV2>(), &before, &league))
        DataManager::MarkChanged();
}

}  // namespace

void EndLeagueOfDevice() {
    DataManager& save = DataManager::Instance();
    LeaderboardDataV2& league = OwnLeague();
    if (league.currentLeagueId != LeaderboardDataV2::defaultLeagueId) return;
    const DateTime now = DateTimeHelper::GetTimeNow(), nextWeek = now + TimeSpan::Days(7);
    if (league.leagueEndDate < now)
        BeginNewLeague(save);
    else if (league.leagueEndDate <= nextWeek)  // further away: the clock was wrong when it began
        return;
    league.leagueEndDate = DateTimeHelper::MondayOf(nextWeek);
    DataManager::MarkChanged();
}

Request<bool> CheckAndLoadLeaderboard() {
    if (!platform::IsOnline()) {
        GenerateLeaderboard({});
        return true;
    }
    return WebserviceHelper::Current()
        .loadLeagueLeaderboardV2(DataManager::Instance().bestScoreInWeek2)
        .Then(DataManager::Life(), [](const WSReply<WSLeagueLeaderboardV2Response>& reply) {
            GenerateLeaderboard(reply.record);  // an empty one after a failure
            return true;
        });
}

std::shared_ptr<WSLeaderBoardItem> GenerateLeaderboardItemOfCurrentUser() {
    const DataManager& save = DataManager::Instance();
    const PlayerData& profile = Player();
    auto me = std::make_shared<WSLeaderBoardItem>();
    me->avatar = profile.avatarUrl;
    me->name = profile.name;
    me->playerId = profile.UserId();
    me->level = profile.level;
    me->score = save.bestScoreInWeek2;
    const auto [ship, leftPet, rightPet] = GetSquad(size_t{0});
    if (ship) {
        me->tambletType = static_cast<int>(ship->mountType);
        me->tambletLevel = ship->level;
        me->tambletLevelEvolution = ship->levelEvolution;
        const auto wears = [](const std::string& id, int& type, int& rarity, int& level) {
            const auto piece = Inventory().GetEquipmentData(id);
            if (!piece) return;
            type = static_cast<int>(piece->infoId);
            rarity = static_cast<int>(piece->rarity);
            level = piece->level;
        };
        wears(ship->weaponId, me->weaponType, me->weaponRarity, me->weaponLevel);
        wears(ship->clothesId, me->hatType, me->hatRarity, me->hatLevel);
        wears(ship->jewelryId, me->jewelType, me->jewelRarity, me->jewelLevel);
    }
    const auto flies = [](const std::shared_ptr<PetDetail>& pet, int& type, int& evolution, int& level) {
        if (!pet) return;
        type = static_cast<int>(pet->petType);
        evolution = pet->levelEvolution;
        level = pet->level;
    };
    flies(leftPet, me->leftPetType, me->leftPetLevelEvolution, me->leftPetLevel);
    flies(rightPet, me->rightPetType, me->rightPetLevelEvolution, me->rightPetLevel);
    return me;
}

}  // namespace game
