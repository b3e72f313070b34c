#pragma once
// All missions that there are: those of a player's first week, those that a day draws from, and those of a
// season's weeks. The table is assets/tables/progress/missions.json; what a mission may be worth stands in
// assets/tables/README.md.

#include <vector>

#include "game/catalogue/progress/MissionInfomation.h"
#include "game/core/Table.h"

namespace game {

// A day has one mission of each kind.
enum class DailyMissionPool { League, Resource, Retention, ResourceProgress, AdActivity, Safety };
ENUM_NAMES(DailyMissionPool, League, Resource, Retention, ResourceProgress, AdActivity, Safety)

struct DailyMissionInformation : MissionInfomation {
    DailyMissionPool pool{};
    MORE_FIELDS(DailyMissionInformation, MissionInfomation, pool)
};

// In the first season each week has all of its own; from then on it draws some of those of all weeks.
struct WeeklyMissionInformation {
    int week = 0;  // from 1
    std::vector<MissionInfomation> easyMissionList, mediumMissionList, hardMissionList;
    FIELDS(WeeklyMissionInformation, week, easyMissionList, mediumMissionList, hardMissionList)
};

// What the draw of a season begins with: its first date gives all players the same missions, its first time
// of day hardly anybody.
enum class SeasonPassSeedingMode : int32_t { Default, MultiplyByDDMMYY, MultiplyByHHMMSS };
ENUM_NAMES(SeasonPassSeedingMode, Default, MultiplyByDDMMYY, MultiplyByHHMMSS)

struct DOListMission {
    static constexpr int firstDaily = 2000, firstWeekly = 3000;  // the id tells the kind

    std::vector<MissionInfomation> listStarterMissionData;  // in the order in which they come
    std::vector<DailyMissionInformation> listDailyBattlePassMissionData;
    std::vector<WeeklyMissionInformation> listWeeklyBattlePassMission;
    SeasonPassSeedingMode seasonPassSeedingMode{};
    FIELDS(DOListMission, listStarterMissionData, listDailyBattlePassMissionData, listWeeklyBattlePassMission,
           seasonPassSeedingMode)

    static const DOListMission& Instance();
    // Null for none.
    const MissionInfomation* GetStarterMissionInfo(int missionId) const;
    const MissionInfomation* GetDailyBattlePassMissionInfo(int missionId) const;
    const MissionInfomation* GetWeeklyMissionInfo(int missionId) const;
    const MissionInfomation* GetMissionInfo(int missionId) const;  // of any of them
};

}  // namespace game
