/*
 * Finds missions by id across three groups that share one range of numbers. The id alone decides
 * where GetMissionInfo looks, which is why the check on the table logs an id outside its group's
 * range. Weekly missions lie a step deeper, in three lists for each week, so their lookup goes
 * through week after week.
 */
#include "game/catalogue/progress/DOListMission.h"

#include <algorithm>
#include <set>

#include "engine/base/Log.h"

namespace game {

static const TablesAt<DOListMission> table("progress/missions", [](const DOListMission& list) {
    // One set serves all the calls of check below, so an id used in two groups or two weeks is
    // noticed as well.
    std::set<int> ids;
    const auto check = [&](const auto& missions, int from, int to) {
        for (const MissionInfomation& mission : missions) {
            mission.Check();
            const std::string name =
                "assets/tables/progress/missions.json: mission " + std::to_string(mission.id);
            // The lower bound belongs to the range and the upper one does not: starter missions
            // have 1 to 1999, daily ones 2000 to 2999, weekly ones start at 3000.
            if (mission.id < from || mission.id >= to) LogError(name + " has an id of other missions");
            if (!ids.insert(mission.id).second) LogError(name + " is there twice");
        }
    };
    check(list.listStarterMissionData, 1, DOListMission::firstDaily);
    check(list.listDailyBattlePassMissionData, DOListMission::firstDaily, DOListMission::firstWeekly);
    // The inner loop runs over pointers, because a braced list of the vectors themselves would
    // copy them.
    for (const WeeklyMissionInformation& week : list.listWeeklyBattlePassMission)
        for (const auto* missions : {&week.easyMissionList, &week.mediumMissionList, &week.hardMissionList})
            check(*missions, DOListMission::firstWeekly, INT32_MAX);
});
const DOListMission& DOListMission::Instance() { return Table<DOListMission>("progress/missions"); }

// A template, since the daily list holds a derived type; the result converts to a pointer to its
// base.
template <class Missions>
static const MissionInfomation* FindById(const Missions& missions, int id) {
    const auto found =
        std::ranges::find(missions, id, [](const MissionInfomation& mission) { return mission.id; });
    return found == missions.end() ? nullptr : &*found;
}

const MissionInfomation* DOListMission::GetStarterMissionInfo(int missionId) const {
    return FindById(listStarterMissionData, missionId);
}
const MissionInfomation* DOListMission::GetDailyBattlePassMissionInfo(int missionId) const {
    return FindById(listDailyBattlePassMissionData, missionId);
}
const MissionInfomation* DOListMission::GetWeeklyMissionInfo(int missionId) const {
    for (const WeeklyMissionInformation& week : listWeeklyBattlePassMission)
        for (const auto* missions : {&week.easyMissionList, &week.mediumMissionList, &week.hardMissionList})
            if (const MissionInfomation* found = FindById(*missions, missionId)) return found;
    return nullptr;
}
const MissionInfomation* DOListMission::GetMissionInfo(int missionId) const {
    // The highest range is tested first: 3000 goes to the weekly lists, 2000 to the daily one,
    // 1999 to the starters. An id of 0 or less is also sought among the starters, and gives null
    // if none has it.
    if (missionId >= firstWeekly) return GetWeeklyMissionInfo(missionId);
    return missionId < firstDaily ? GetStarterMissionInfo(missionId)
                                  : GetDailyBattlePassMissionInfo(missionId);
}

}  // namespace game
