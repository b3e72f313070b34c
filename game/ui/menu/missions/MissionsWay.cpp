// What waits at the missions and achievements: rewards of those that are done.

#include <algorithm>

#include "game/progress/missions/AchievementData.h"
#include "game/progress/missions/MissionData.h"
#include "game/save/DataManager.h"
#include "game/ui/menu/MenuPanel.h"

namespace game {

// Counts achievements that are complete and not yet claimed; both notices below start from it.
static int Achieved() {
    return static_cast<int>(
        std::ranges::count_if(DataManager::Instance().achievementData->achievements,
                              [](auto& one) { return !one.isClaimedReward && one.IsCompleted(); }));
}
static int Done(const MissionData::Missions& missions) {
    return static_cast<int>(std::ranges::count_if(
        missions, [](const auto& one) { return !one->isClaimedReward && one->IsCompleted(); }));
}

// Starter missions add to the red count only while they are enabled: with 2 achievements and 3
// starter missions to claim it is 5, otherwise 2.
static Notices AtMissions(const HomeWay::News&) {
    MissionData& missions = *DataManager::Instance().missionData;
    return {.red =
                Achieved() + (MissionData::EnableStarterMission() ? Done(missions.allStarterMissions) : 0)};
}
// The green count takes the current missions instead, and leaves them out while daily missions are
// on.
static Notices CountedMissions(const HomeWay::News&) {
    const MissionData& missions = *DataManager::Instance().missionData;
    return {.green = Achieved() + (missions.DailyMissionIsOn() ? 0 : Done(missions.currentMissions))};
}

static const MenuPanel missions(MenuPanel::Missions, {.waits = AtMissions, .counts = CountedMissions});

}  // namespace game
