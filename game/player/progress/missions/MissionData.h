#pragma once
// All missions of the player: the starter missions, and the daily and weekly ones of the season pass. What
// the player does is reported through ProgressReports and counts for all that run and ask for it.

#include <memory>
#include <span>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Request.h"
#include "game/catalogue/progress/ValueTypes.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/progress/missions/SeasonPassData.h"
#include "game/player/progress/missions/WSOrderedMissionDetail.h"

namespace game {

struct MissionData {
    // Held by the lists below and by the screens that show them.
    using Mission = std::shared_ptr<WSOrderedMissionDetail>;
    using Missions = std::vector<Mission>;

    bool completedOldStarterMissions = false;
    bool initializedNewMissions = false;
    Missions allStarterMissions;                  // one for each
    Missions currentStarterMissions;              // those of them that run, three at most
    std::vector<Missions> currentWeeklyMissions;  // by the week of the season
    DateTime finishedMainMissionDate;             // never: not finished
    DateTime currentDailyMissionDate;             // of the last draw; never: there are none yet
    Missions dailyMissions;
    std::vector<SeasonOfAnotherDate> otherSeasons;
    Missions currentMissions;  // read from older saves only: their starter missions begin where these stand
    FIELDS(MissionData, completedOldStarterMissions, initializedNewMissions,
           Key(currentMissions, "_currentMissions"), Key(allStarterMissions, "_allStarterMissions"),
           Unsaved(currentStarterMissions), Key(currentWeeklyMissions, "_currentWeeklyMissions"),
           finishedMainMissionDate, currentDailyMissionDate, Key(dailyMissions, "_dailyMissions"),
           otherSeasons)

    void InitFirstMission();  // for a new player
    void Init();              // once the save is played: what newer versions brought, and today's missions

    // ---- which are open, by how far the player is in the story
    static bool EnableStarterMission();
    static bool EnableSeasonPass();
    static const MissionInfomation* GetMissionInfo(int missionId);  // null while the season pass is closed

    // ---- what the player did
    // So much more of it; not additive: it stands at that now. Of monsters the kinds count.
    void AddValueToOrderedMission(MissionValueType type, int value,
                                  const std::vector<TypeEnemy>& monsters = {}, bool additive = true);
    // Gives the player what a finished mission brings, and tells it to be shown; nothing for one that isn't
    // finished or was claimed before. The gifts of a new level of the player wait for the menu.
    Request<std::vector<WSRewardData>> ClaimMissionReward(const Mission& mission);

    // ---- starter missions
    void LoadStarterMissions();                              // chooses those that run
    Mission GetNewStarterMissionAndAddToCurrentList();       // after a claim; null when all others are done
    Mission GetActiveStarterMission(MissionValueType type);  // null for none
    bool FinishedAllStarterMissions() const;
    // When the page of the season is opened: once for each save it has something new to say.
    enum class News { None, StarterMissionsBegan, SeasonIsYetToBegin };
    News InitializeNewMissionsIfNeeded();

    // ---- those of the season pass
    bool DailyMissionIsOn() const { return currentDailyMissionDate != DateTime(); }
    void ResetDailyMission();    // draws those of today
    void DrawMissionsOfToday();  // unless they are there
    bool IsWeeklyMissionActive(MissionValueType type) const;
    bool IsAllWeeklyMissionsCompleted() const;      // of the whole season
    Mission GetWeeklyMission(int missionId) const;  // of any week; null for none
    std::span<const Missions> ReachedWeeks() const;

    // After loading: older saves know one chain only, and even older ones get all starter missions.
    void TakeOverStarterMissions();

  private:
    Missions Running(MissionValueType type);
    static void BeginWhereThePlayerIs(WSOrderedMissionDetail& starter);
};
MissionData& Missions();

}  // namespace game
