/*
 * Fills the save with the missions of a season's weeks, replacing what was there. The early
 * seasons take the weeks as the catalogue lists them, later ones draw them from pools. Either way
 * the weeks are first lists of pointers into the catalogue; they are then sorted, thinned by the
 * player's level and turned into fresh progress entries that hold only the mission's id and week.
 * A seed taken from the season's start makes the draw the same for everybody.
 */
#include "game/player/progress/missions/WeeklyMissions.h"

#include <algorithm>
#include <utility>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/core/Chance.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"

namespace game {

// None: every player and every week has a draw of its own.
static std::optional<int> SeedOf(DateTime start) {
    // The parts are multiplied, not joined: a season that starts on 5 March 2024 has the seed 5 *
    // 3 * 2024 = 30360.
    const DateTime::Parts date = start.Split();
    switch (DOListMission::Instance().seasonPassSeedingMode) {
        case SeasonPassSeedingMode::MultiplyByDDMMYY:
            return date.day * date.month * date.year;
        case SeasonPassSeedingMode::MultiplyByHHMMSS:
            return date.hour * date.minute * date.second;
        default:
            return std::nullopt;
    }
}

// A week that the table doesn't have comes back empty, and the caller still keeps a place for it.
// A mission that stands in several of the three lists is taken once, where it comes first. The
// pointers lead into the catalogue's own table.
static WeekOfMissions AsWritten(int week) {
    WeekOfMissions missions;
    const auto& weeks = DOListMission::Instance().listWeeklyBattlePassMission;
    const auto found = std::ranges::find(weeks, week, &WeeklyMissionInformation::week);
    if (found == weeks.end()) return {};
    for (const auto* list : {&found->easyMissionList, &found->mediumMissionList, &found->hardMissionList})
        for (const MissionInfomation& mission : *list)
            if (std::ranges::find(missions, mission.id, &MissionInfomation::id) == missions.end())
                missions.push_back(&mission);
    return missions;
}

// The result points into the given table, which therefore has to outlive it.
std::vector<WeekOfMissions> DrawWeeklyMissions(const std::vector<WeeklyMissionInformation>& from, int weeks,
                                               std::optional<int> seed) {
    struct Pool {
        std::vector<MissionInfomation> WeeklyMissionInformation::* list;
        int drawnEachWeek;
        WeekOfMissions missions{};
    } pools[] = {{&WeeklyMissionInformation::easyMissionList, 1},
                 {&WeeklyMissionInformation::mediumMissionList, 3},
                 {&WeeklyMissionInformation::hardMissionList, 2}};
    // The pools mix the missions of all weeks in the table and are shared by the weeks drawn
    // below, so a row taken for one week is gone for those after it.
    for (Pool& pool : pools)
        for (const WeeklyMissionInformation& week : from)
            for (const MissionInfomation& mission : week.*pool.list) pool.missions.push_back(&mission);

    std::vector<WeekOfMissions> drawn(weeks);
    for (WeekOfMissions& week : drawn) {
        // The generator starts anew for each week. With a given seed the weeks run through the
        // same numbers and differ because the pools have shrunk in between; without one, each week
        // gets a random seed of its own.
        SeededRandom random(seed.value_or(DrawBelow(INT32_MAX)));
        for (Pool& pool : pools)
            for (int left = pool.drawnEachWeek; left > 0 && !pool.missions.empty(); --left) {
                const auto mission =
                    pool.missions.begin() + random.Below(static_cast<int32_t>(pool.missions.size()));
                week.push_back(*mission);
                // Erasing keeps the rest in order. The order decides which mission a number hits,
                // so another way of removing it would change what a seed gives.
                pool.missions.erase(mission);
            }
    }
    return drawn;
}

// Of two that ask for the same, one is for experienced players.
static void KeepTheOneForThePlayer(WeekOfMissions& missions) {
    static constexpr int forExperienced = 3027, forOthers = 3028, experiencedLevel = 13;
    const auto has = [&](int id) {
        return std::ranges::find(missions, id, &MissionInfomation::id) != missions.end();
    };
    // A week with only one of the two keeps it, whatever the player's level. With both, a player
    // of level 12 keeps 3028 and one of level 13 keeps 3027.
    if (!has(forExperienced) || !has(forOthers)) return;
    const bool isExperienced = Player().level >= experiencedLevel;
    std::erase_if(missions, [&](const auto* mission) {
        return mission->id == (isExperienced ? forOthers : forExperienced);
    });
}

void RepopulateWeeklyMissionCache() {
    const SeasonPassData& season = Season();
    const DOListMission& list = DOListMission::Instance();
    std::vector<WeekOfMissions> drawn;
    if (season.id <= 1) {
        LogInfo("Repopulating weekly mission cache for first use...");
        for (int week = 1; week <= SeasonPassData::GetMaxWeekCount(); ++week)
            drawn.push_back(AsWritten(week));
    } else {
        const std::optional<int> seed = SeedOf(season.dateStart);
        LogInfo("Re-populating weekly mission cache" +
                (seed ? Format(" with the seed of {0} using seeding mode {1} + season id {2}", *seed,
                               NameOf(list.seasonPassSeedingMode), season.id)
                      : " using built-in seeding mode"));
        drawn = DrawWeeklyMissions(list.listWeeklyBattlePassMission, SeasonPassData::GetMaxWeekCount(), seed);
    }

    auto& weeks = Missions().currentWeeklyMissions;
    weeks.clear();
    for (WeekOfMissions& missions : drawn) {
        // What is worth the most season points comes first, and among equals the lower id: 80
        // points before 50, and 3002 before 3005 when both bring 50.
        std::ranges::sort(missions, {}, [](const MissionInfomation* mission) {
            return std::pair(-mission->GetTotalWorth(ItemID::SeasonPoint), mission->id);
        });
        KeepTheOneForThePlayer(missions);
        // The week is added before its missions, so the size of the list is its number, counted
        // from 1. An empty week is added too, or those after it would move up.
        weeks.emplace_back();
        for (const MissionInfomation* mission : missions) {
            weeks.back().push_back(std::make_shared<WSOrderedMissionDetail>(mission->id));
            weeks.back().back()->week = static_cast<int>(weeks.size());
        }
    }
    DataManager::MarkChanged();
}

}  // namespace game
