/*
 * Passes what the player achieved on to the missions and achievements of the save, so that whoever
 * reports it need not know them. The constructor hooks one handler to each of the four events: two
 * take an amount to add, two a total that is reached.
 */
#include "game/player/progress/ProgressReports.h"

#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/save/DataManager.h"

namespace game {

// While a save is being read nobody has achieved anything yet.
template <class... Args, class Handler>
static void Hear(Event<Args...>& reports, Handler count) {
    // The handler is copied, as it outlives this call. The save is looked up anew for each report,
    // so no reference to an old one is kept.
    reports.Add([count](Args... report) {
        if (DataManager::IsInited()) count(DataManager::Instance(), report...);
    });
}

ProgressReports::ProgressReports(World&) {
    Hear(onMissionValue, [](DataManager& save, MissionValueType type, int more) {
        save.missionData->AddValueToOrderedMission(type, more);
    });
    Hear(onMissionTotal, [](DataManager& save, MissionValueType type, int total) {
        save.missionData->AddValueToOrderedMission(type, total, {}, false);
    });
    Hear(onAchievementValue, [](DataManager& save, AchievementValueType type, int more) {
        save.achievementData->AddValueToAchievement(type, more);
    });
    Hear(onAchievementTotal, [](DataManager& save, AchievementValueType type, int total) {
        save.achievementData->SetValueToAchievement(type, total, true);
    });
}

}  // namespace game
