/*
 * Sets up a league that the device runs by itself, and fills it with made-up players. These are
 * built from weakest to strongest, with scores, levels and evolutions rising together, then turned
 * round so that the best stands first.
 */
#include "game/player/progress/league/LeaderboardDataV2.h"

#include <algorithm>
#include <iterator>

#include "engine/base/Strings.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/league/LeagueNews.h"

namespace game {

SOURCE_FIELDS(LeaderboardDataV2, leaderboards, currentLeagueId, leagueEndDate, currentLeagueRank, npcs,
              hasReward, scoreOfLastLeague, news, Unsaved(hasNewVersion), Unsaved(isRankedUp),
              Unsaved(leaderboardDic))

void LeaderboardDataV2::InitValueOfflineIfNeeded() {
    // An empty id means that there is no league yet; one of the service or of the device stays
    // untouched.
    if (!currentLeagueId.empty()) return;
    currentLeagueId = defaultLeagueId;
    // On a Wednesday, seven days ahead is the next Wednesday, and the Monday of that week is five
    // days away.
    leagueEndDate = DateTimeHelper::MondayOf(DateTimeHelper::GetTimeNow() + TimeSpan::Days(7));
    currentLeagueRank = LeagueV2::Noob;
    GenerateNPC();
}

void LeaderboardDataV2::GenerateNPC() {
    std::vector<const IMountInfo*> ships;
    for (const auto& ship : DOListShip::Instance().listShip)
        if (ship && ship->canEnable) ships.push_back(ship.Get());
    std::vector<const IPetInfo*> allPets = DOListPet::ListPetData(), pets;
    std::erase_if(allPets, [](const IPetInfo* pet) { return pet->IsFood(); });
    std::ranges::copy_if(allPets, std::back_inserter(pets), &IPetInfo::canAddGlobalKinnadex);
    // If no pet has the flag, all but the food are used, so that the players still fly with pets.
    if (pets.empty()) pets = allPets;

    constexpr int count = 50;
    npcs.clear();
    int lowest = 50, highest = 100, last = 0;
    for (int i = 0; i < count; ++i) {
        const int evolution = i / 20 + 1;
        // Up to two levels around the middle, but at least 1: for i = 20 the middle is 11, which
        // gives 9 to 13.
        const auto levelNear = [middle = i / 2 + 1] { return std::max(middle - 2 + DrawBelow(5), 1); };
        // Starting no lower than the last score keeps the scores in order without a sort. The
        // range is never empty, since last stays below highest and highest doesn't shrink.
        const int from = std::max(lowest, last);
        last = from + DrawBelow(highest - from);

        auto npc = std::make_shared<WSLeaderBoardItem>();
        npc->name = npc->playerId = "NPC" + std::to_string(1001 + i);
        npc->level = i / 10 + 1;
        npc->score = last;
        std::vector<const IMountInfo*> flown = ships;
        std::erase_if(flown, [&](const IMountInfo* ship) { return ship->basicLevelEvolution > evolution; });
        if (flown.empty()) flown = ships;  // rather too good a ship than none
        if (!flown.empty()) npc->tambletType = static_cast<int>(PickOne(flown)->mountType);
        npc->tambletLevelEvolution = evolution;
        npc->tambletLevel = levelNear();
        if (!pets.empty()) {
            npc->leftPetType = static_cast<int>(PickOne(pets)->petType);
            npc->leftPetLevelEvolution = evolution;
            npc->leftPetLevel = levelNear();
            npc->rightPetType = static_cast<int>(PickOne(pets)->petType);
            npc->rightPetLevelEvolution = evolution;
            npc->rightPetLevel = levelNear();
        }
        npcs.push_back(std::move(npc));

        // The lower bound grows by about a tenth, in whole hundreds: 50 gives 105 / 100, rounded
        // to 1, so 100; then 160 / 100 gives 200, and 270 / 100 gives 300.
        lowest = 100 * RoundToInt((static_cast<float>(lowest) * 1.1f + 50) / 100);
        highest = 2 * lowest;
    }
    // LeagueBoard takes the front as the best player and copies its masters from the first ten.
    std::ranges::reverse(npcs);
}

}  // namespace game
