/*
 * Chooses which missions the player has: starter missions in catalogue order, daily ones drawn by
 * chance, and weekly ones that are only looked through here. InitFirstMission or
 * TakeOverStarterMissions fills the whole list of starters, LoadStarterMissions picks up to three
 * of them, and GetActiveStarterMission searches those. The lists share their missions by pointer,
 * so progress made in a picked one is also in the whole list. A mission whose id has no info in
 * the catalogue is passed over.
 */
#include "game/progress/MissionData.h"

#include <algorithm>

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/progress/DOListMission.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/progress/StoryModeData.h"
#include "game/save/DataManager.h"
#include "game/save/MountData.h"
#include "game/save/MountDetail.h"
#include "game/save/PlayerData.h"

namespace game {

using enum MissionValueType;

// One ship that is not summoned, or can still grow, makes this false. With no ships at all it is
// true.
static bool HasOnlyGrownShips() {
    return std::ranges::all_of(DataManager::Instance().mountData->listMountDetail,
                               [](const auto& ship) { return ship->hasSummoned && ship->IsMaxLevel(); });
}

bool MissionData::EnableSeasonPass() {
    return DataManager::Instance().storyModeData->currentMap >=
           GameInformation::Instance().stageUnlockBattlePass;
}

// ---- starter missions

void MissionData::InitFirstMission() {
    // With the picked ones gone too, the next GetActiveStarterMission picks afresh from the new
    // list.
    currentMissions.clear();
    currentStarterMissions.clear();
    allStarterMissions.clear();
    for (const MissionInfomation& mission : DOListMission::Instance().listStarterMissionData)
        allStarterMissions.push_back(std::make_shared<WSOrderedMissionDetail>(mission.id));
}

// Goes through the list twice and stops adding at three. If five are unclaimed and only the fourth
// is completed, the result is the fourth, the first and the second.
void MissionData::LoadStarterMissions() {
    static constexpr size_t atOnce = 3;
    const bool hasOnlyGrownShips = HasOnlyGrownShips();
    currentStarterMissions.clear();
    for (const bool isCompleted : {true, false})  // what waits for its reward comes first
        for (const auto& mission : allStarterMissions) {
            const MissionInfomation* info = mission->GetMissionInfo();
            if (!info || mission->isClaimedReward || mission->IsCompleted() != isCompleted) continue;
            if (info->type == FeedTambletTillUpLevel && hasOnlyGrownShips) continue;
            if (currentStarterMissions.size() < atOnce) currentStarterMissions.push_back(mission);
        }
}

// Gives null when none of the picked missions has this type, even if one further down the whole
// list does. The pick is renewed here only when it is empty, and a completed mission is returned
// like any other.
std::shared_ptr<WSOrderedMissionDetail> MissionData::GetActiveStarterMission(MissionValueType type) {
    if (currentStarterMissions.empty()) LoadStarterMissions();
    const auto found = std::ranges::find_if(currentStarterMissions, [&](const auto& mission) {
        const MissionInfomation* info = mission->GetMissionInfo();
        return info && info->type == type;
    });
    return found == currentStarterMissions.end() ? nullptr : *found;
}

// ---- those of the season pass

// What the player can't do today, or has no need to, is not asked for.
static bool IsForToday(const MissionInfomation& mission) {
    const int level = DataManager::Instance().playerData->level;
    if (mission.type == StartTreasureHunt || mission.type == FinishTreasureHunt)
        return level >= GameInformation::Instance().treasureHuntUnlockLevel;
    return (mission.type != FeedTambletTillUpLevel && mission.type != LevelUpTamblet) || !HasOnlyGrownShips();
}

// Draws at most one mission from each pool and then starts the day's count of videos anew.
void MissionData::ResetDailyMission() {
    const DateTime now = DateTimeHelper::GetTimeNow();
    dailyMissions.clear();
    for (const auto& pool : NamesOf(DailyMissionPool{}).entries) {
        std::vector<const MissionInfomation*> missions;
        for (const DailyMissionInformation& mission :
             DOListMission::Instance().listDailyBattlePassMissionData)
            if (static_cast<int64_t>(mission.pool) == pool.value && IsForToday(mission))
                missions.push_back(&mission);
        // Such a pool gives no mission today, so there can be fewer missions than pools.
        if (missions.empty()) continue;
        const MissionInfomation& drawn = *PickOne(missions);
        const auto mission = dailyMissions.emplace_back(std::make_shared<WSOrderedMissionDetail>(drawn.id));
        // A save less than a day old counts as done: after one 5 hours ago the mission starts at
        // its target, after one 30 hours ago at its beginning.
        if (drawn.type == BackupData && now - DataManager::Instance().lastSaveTime < TimeSpan::Days(1))
            mission->currentValue = mission->GetRealTargetValue();
    }
    for (const Missions& week : currentWeeklyMissions)
        for (const auto& mission : week)  // so many videos in one day
            if (const auto* info = mission->GetMissionInfo(); info && info->type == WatchAd)
                if (!mission->IsCompleted()) mission->currentValue = 0;
    currentDailyMissionDate = now;
}

bool MissionData::IsWeeklyMissionActive(MissionValueType type) const {
    if (!EnableSeasonPass() || !DailyMissionIsOn()) return false;
    // Only weeks that have begun count, and no more than there are lists: in week 2 these are the
    // lists 0 and 1.
    const size_t weeks = std::min<size_t>(SeasonPassData::GetCurrentWeek(), currentWeeklyMissions.size());
    for (size_t week = 0; week < weeks; ++week)
        for (const auto& mission : currentWeeklyMissions[week])
            if (const auto* info = mission->GetMissionInfo();
                info && info->type == type && !mission->IsCompleted())
                return true;
    return false;
}

// ---- after loading

void MissionData::CheckAndFixDateTimeBug() {
    // A date ahead of the clock would otherwise hold up the next day's missions. One from earlier
    // today loses its time of day but stays on the same day.
    currentDailyMissionDate = std::min(currentDailyMissionDate, DateTimeHelper::GetTimeNow().Date());
}

// Moves an older save's missions into the list of starters, and does nothing once that list is
// filled. A player with neither old missions nor the mark of having completed them gets the new
// ones from the catalogue.
void MissionData::TakeOverStarterMissions() {
    if (!allStarterMissions.empty()) return;
    if (currentMissions.empty() && !completedOldStarterMissions) return InitFirstMission();
    // Also true for an empty list, so whoever has completed the old missions gets no starters at
    // all.
    if (std::ranges::all_of(currentMissions, &WSOrderedMissionDetail::isClaimedReward)) return;
    for (const auto& mission : currentMissions) {
        allStarterMissions.push_back(std::make_shared<WSOrderedMissionDetail>(mission->missionId));
        allStarterMissions.back()->currentValue = mission->currentValue;
    }
}

}  // namespace game
