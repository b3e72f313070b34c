#pragma once
// The week's league as the player last saw it: real players as far as the server knows some, made-up ones
// otherwise.

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/save/PlayerData.h"

namespace game {

// A player on a board, with the team that flew. -1: without.
struct WSLeaderBoardItem {
    DateTime updatedAtTime;
    std::string name, avatar;  // avatar: the address of a picture
    int score = 0;
    std::string playerId;
    int level = 0;
    int tambletType = 1, tambletLevelEvolution = 1, tambletLevel = 1;
    int weaponType = -1, weaponRarity = -1, weaponLevel = -1;
    int hatType = -1, hatRarity = -1, hatLevel = -1;
    int jewelType = -1, jewelRarity = -1, jewelLevel = -1;
    int leftPetType = -1, leftPetLevelEvolution = -1, leftPetLevel = -1;
    int rightPetType = -1, rightPetLevelEvolution = -1, rightPetLevel = -1;
    std::vector<IAPTracker> listIAP;
    int rank = 0;
    FIELDS(WSLeaderBoardItem, updatedAtTime, name, avatar, score, playerId, level, tambletType,
           tambletLevelEvolution, tambletLevel, weaponType, weaponRarity, weaponLevel, hatType, hatRarity,
           hatLevel, jewelType, jewelRarity, jewelLevel, leftPetType, leftPetLevelEvolution, leftPetLevel,
           rightPetType, rightPetLevelEvolution, rightPetLevel, listIAP, rank)

    bool IsMe() const;
    std::string NameShown() const;  // made-up players are called something, too
};

enum class LeagueV2 : int32_t {
    None = -1,
    Noob,
    Trainers,
    Hunters,
    Knights,
    Paladin_I,
    Paladin_II,
    Paladin_III,
    Heroes_I,
    Heroes_II,
    Heroes_III,
    Legends,
};
ENUM_NAMES(LeagueV2, None, Noob, Trainers, Hunters, Knights, Paladin_I, Paladin_II, Paladin_III, Heroes_I,
           Heroes_II, Heroes_III, Legends)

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
    FIELDS(LeaderboardDataV2, leaderboards, currentLeagueId, leagueEndDate, currentLeagueRank, npcs,
           hasReward, scoreOfLastLeague, Unsaved(hasNewVersion), Unsaved(isRankedUp))

    void InitValueOfflineIfNeeded();  // a league of the device's own, until Monday, where there is none
    void GenerateNPC();               // fifty new ones, from beginners to somebody out of reach
};

}  // namespace game
