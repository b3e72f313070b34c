#pragma once
// All missions of the player: the starter missions, and the daily and weekly ones of the season pass.

#include <memory>
#include <vector>

#include "engine/base/Date.h"
#include "game/catalogue/progress/ValueTypes.h"
#include "game/progress/WSOrderedMissionDetail.h"

namespace game {

struct MissionData {
    // Held by the lists below and by the screens that show them.
    using Missions = std::vector<std::shared_ptr<WSOrderedMissionDetail>>;

    bool completedOldStarterMissions = false;
    bool initializedNewMissions = false;
    Missions currentMissions;         // the older main chain, from which the starter missions are seeded
    Missions allStarterMissions;      // one for each
    Missions currentStarterMissions;  // those of them that run, three at most
    std::vector<Missions> currentWeeklyMissions;  // by the week of the season
    DateTime finishedMainMissionDate;             // never: not finished
    DateTime currentDailyMissionDate;             // of the last draw; never: there are none yet
    Missions dailyMissions;
    FIELDS(MissionData, completedOldStarterMissions, initializedNewMissions,
           Key(currentMissions, "_currentMissions"), Key(allStarterMissions, "_allStarterMissions"),
           Unsaved(currentStarterMissions), Key(currentWeeklyMissions, "_currentWeeklyMissions"),
           finishedMainMissionDate, currentDailyMissionDate, Key(dailyMissions, "_dailyMissions"))

    void InitFirstMission();     // for a new player
    void LoadStarterMissions();  // chooses those that run
    bool DailyMissionIsOn() const { return currentDailyMissionDate != DateTime(); }
    void ResetDailyMission();  // draws those of today

    static bool EnableSeasonPass();  // the player is far enough in the story
    // Those that run and ask for something; null, or false, when none does.
    std::shared_ptr<WSOrderedMissionDetail> GetActiveStarterMission(MissionValueType type);
    bool IsWeeklyMissionActive(MissionValueType type) const;

    // After loading: a draw that lies in the future, or was made today, counts as today's first moment.
    void CheckAndFixDateTimeBug();
    // Older saves know the main chain only; their starter missions begin where that stands. Even older ones
    // get all of them.
    void TakeOverStarterMissions();
};

}  // namespace game
