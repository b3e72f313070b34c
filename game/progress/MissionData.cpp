#include "game/progress/MissionData.h"

#include <algorithm>

#include "game/core/DateTimeHelper.h"

namespace game {

static MissionData::Missions Begun(const std::vector<int>& ids) {
    MissionData::Missions missions;
    for (const int id : ids) missions.push_back(std::make_shared<WSOrderedMissionDetail>(id));
    return missions;
}

void MissionData::InitFirstMission() {
    currentMissions.clear();
    allStarterMissions = Begun(MissionSource::Current().starterMissions);
}

void MissionData::ResetDailyMission() {
    const auto& draw = MissionSource::Current().drawDailyMissions;
    if (!draw) return;
    dailyMissions = Begun(draw());
    currentDailyMissionDate = DateTimeHelper::GetTimeNow();
}

void MissionData::CheckAndFixDateTimeBug() {
    currentDailyMissionDate = std::min(currentDailyMissionDate, DateTimeHelper::GetTimeNow().Date());
}

void MissionData::TakeOverStarterMissions() {
    const bool isFinished =
        std::ranges::all_of(currentMissions, [](const auto& mission) { return mission->isClaimedReward; });
    if (isFinished || !allStarterMissions.empty()) return;
    for (const auto& mission : currentMissions) {
        allStarterMissions.push_back(std::make_shared<WSOrderedMissionDetail>(mission->missionId));
        allStarterMissions.back()->currentValue = mission->currentValue;
    }
}

}  // namespace game
