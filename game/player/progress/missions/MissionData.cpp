#include "game/player/progress/missions/MissionData.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "game/catalogue/progress/DOListMission.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LogEvent.h"
#include "game/core/Names.h"
#include "game/player/account/CloudSave.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/ShopReplies.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/shell/popups/InGameNotiController.h"

namespace game {

using enum MissionValueType;

template <class Is>
static bool AreAllShips(Is is) {
    return std::ranges::all_of(Ships().listMountDetail,
                               [&](const auto& ship) { return ship->hasSummoned && std::invoke(is, *ship); });
}
static bool AreAllShipsGrown() { return AreAllShips(&MountDetail::IsMaxLevel); }

bool MissionData::EnableStarterMission() { return Features::IsOpen(Feature::StarterMissions); }
bool MissionData::EnableSeasonPass() { return Features::IsOpen(Feature::SeasonPass); }

const MissionInfomation* MissionData::GetMissionInfo(int missionId) {
    const DOListMission& list = DOListMission::Instance();
    return EnableSeasonPass() ? list.GetMissionInfo(missionId) : list.GetStarterMissionInfo(missionId);
}

// ---- once the save is played

void MissionData::InitFirstMission() {
    currentStarterMissions.clear();
    allStarterMissions.clear();
    for (const MissionInfomation& mission : DOListMission::Instance().listStarterMissionData)
        allStarterMissions.push_back(std::make_shared<WSOrderedMissionDetail>(mission.id));
}

// Without those that are no longer in the game.
static void Repair(MissionData::Missions& missions) {
    std::erase_if(missions, [](const auto& mission) { return !mission->GetMissionInfo(); });
    for (const auto& mission : missions)
        if (mission->AsksFor(KillXTypeOfMonster)) mission->Count(0, {}, true);
}

void MissionData::Init() {
    if (!DailyMissionIsOn()) dailyMissions.clear();
    Repair(dailyMissions);
    LoadStarterMissions();
    DrawMissionsOfToday();
}

MissionData::News MissionData::InitializeNewMissionsIfNeeded() {
    const bool isFirstTime = !std::exchange(initializedNewMissions, true);
    if (completedOldStarterMissions) {
        const bool hadSeasons = Season().dateStart != DateTime();
        return isFirstTime || !hadSeasons ? News::SeasonIsYetToBegin : News::None;
    }
    if (!isFirstTime) return News::None;
    Init();
    DataManager::MarkChanged();
    return News::StarterMissionsBegan;
}

// ---- what the player did

// All that hear of it, in this order.
MissionData::Missions MissionData::Running(MissionValueType type) {
    Missions running;
    const auto add = [&](const Missions& missions) {
        std::ranges::copy_if(missions, std::back_inserter(running),
                             [type](const Mission& mission) { return mission->AsksFor(type); });
    };
    if (EnableStarterMission()) {
        if (currentStarterMissions.empty()) LoadStarterMissions();
        if (Features::IsOpen(Feature::Endless)) add(currentStarterMissions);
    }
    if (EnableSeasonPass()) {
        add(dailyMissions);
        for (const Missions& week : ReachedWeeks()) add(week);
    }
    return running;
}

static void Completed(const WSOrderedMissionDetail& mission) {
    LogEvent("mission_complete", {{"missionId", mission.missionId}});
    EventSystemServiceStatic::DispatchAll(GameEvent::OnMissionCompleted);
}

void MissionData::AddValueToOrderedMission(MissionValueType type, int value,
                                           const std::vector<TypeEnemy>& monsters, bool additive) {
    bool isNoticed = false;
    for (const Mission& mission : Running(type)) {
        if (mission->IsCompleted()) continue;
        mission->Count(value, monsters, additive);
        if (!mission->IsCompleted()) continue;
        Completed(*mission);
        if (!mission->IsOfSeason() || std::exchange(isNoticed, true)) continue;
        const auto [progress, target] = mission->GetRequirement();
        InGameNotiController::ShowOrQueueInGameNoti(
            {IN_GAME_NOTI::BATTLE_PASS, mission->GetLocalizedDesc(), progress, target});
    }
    DataManager::MarkChanged();
}

// ---- what they bring

Request<std::vector<WSRewardData>> MissionData::ClaimMissionReward(const Mission& mission) {
    using Rewards = std::vector<WSRewardData>;
    if (!mission->IsCompleted() || mission->isClaimedReward) return Rewards();
    return WebserviceHelper::ClaimMissionReward(*mission).Then(
        DataManager::Life(), [this, mission](const WSReply<>& reply) -> Rewards {
            const MissionInfomation* info = GetMissionInfo(mission->missionId);
            if (!reply) return reply.Error().Show(), Rewards();
            if (!info) return {};
            return ReceiveReward(GenerateRewards(info->rewards), [&] {
                if (std::exchange(mission->isClaimedReward, true)) return false;
                std::erase(currentStarterMissions, mission);
                return true;
            });
        });
}

// ---- starter missions

// Nobody is asked to feed ships that can't grow.
static bool CanBeDone(const MissionInfomation& mission) {
    return mission.type != FeedTambletTillUpLevel || !AreAllShipsGrown();
}

void MissionData::LoadStarterMissions() {
    static constexpr size_t atOnce = 3;
    currentStarterMissions.clear();
    for (const bool isCompleted : {true, false})  // what waits for its reward comes first
        for (const Mission& mission : allStarterMissions) {
            const MissionInfomation* info = mission->GetMissionInfo();
            if (!info || mission->isClaimedReward || mission->IsCompleted() != isCompleted) continue;
            if (currentStarterMissions.size() < atOnce && CanBeDone(*info))
                currentStarterMissions.push_back(mission);
        }
    for (const Mission& mission : currentStarterMissions) BeginWhereThePlayerIs(*mission);
}

static bool DoesAnyPetFly() {
    const PetData& pets = OwnPets();
    const auto flies = [](const std::string& id) { return !id.empty(); };
    return std::ranges::any_of(pets.leftPetDetails, flies) ||
           std::ranges::any_of(pets.rightPetDetails, flies);
}

// What was reached before a mission runs counts for it.
void MissionData::BeginWhereThePlayerIs(WSOrderedMissionDetail& starter) {
    const StoryModeData& story = Story();
    if (starter.AsksFor(PassStage)) starter.currentValue = story.currentMap;
    if (starter.AsksFor(CollectStars)) starter.currentValue = story.GetTotalStars();
    if (starter.AsksFor(EquipPet) && DoesAnyPetFly()) starter.Complete();
    if (starter.AsksFor(SummonOrEvolveTamblet) && AreAllShips([](const MountDetail&) { return true; }))
        starter.Complete();
}

// The ship that everybody begins with counts as nothing.
static int SummonedAndEvolved() {
    int steps = -1;
    for (const auto& ship : Ships().listMountDetail)
        if (const IMountInfo* info = ship->Info(); info && ship->hasSummoned)
            steps += ship->levelEvolution - info->basicLevelEvolution + 1;
    return steps;
}

MissionData::Mission MissionData::GetNewStarterMissionAndAddToCurrentList() {
    const auto next = std::ranges::find_if(allStarterMissions, [this](const Mission& mission) {
        const MissionInfomation* info = mission->GetMissionInfo();
        return info && !mission->isClaimedReward && CanBeDone(*info) &&
               std::ranges::count(currentStarterMissions, mission) == 0;
    });
    if (next == allStarterMissions.end()) {
        if (std::ranges::all_of(allStarterMissions, &WSOrderedMissionDetail::isClaimedReward))
            finishedMainMissionDate = DataManager::Instance().lastLogedInDate;
        return nullptr;
    }
    const Mission mission = *next;
    if (mission->AsksFor(SummonOrEvolveTamblet)) mission->currentValue = SummonedAndEvolved();
    BeginWhereThePlayerIs(*mission);
    currentStarterMissions.push_back(mission);
    return mission;
}

MissionData::Mission MissionData::GetActiveStarterMission(MissionValueType type) {
    if (currentStarterMissions.empty()) LoadStarterMissions();
    const auto found = std::ranges::find_if(
        currentStarterMissions, [type](const Mission& mission) { return mission->AsksFor(type); });
    return found == currentStarterMissions.end() ? nullptr : *found;
}

bool MissionData::FinishedAllStarterMissions() const {
    return std::ranges::all_of(allStarterMissions, [](const auto& mission) {
        const MissionInfomation* info = mission->GetMissionInfo();
        if (!info || mission->isClaimedReward || !CanBeDone(*info)) return true;
        return info->type == EvolveTamblet && AreAllShips([](const MountDetail& ship) {
                   return ship.levelEvolution >= MountData::levelEvolutionMax;
               });
    });
}

// ---- those of the season pass

// What the player can't do today, or has no need to, is not asked for.
static bool IsForToday(const MissionInfomation& mission) {
    const int level = Player().level;
    if (mission.type == StartTreasureHunt || mission.type == FinishTreasureHunt)
        return level >= Features::LevelOf(Feature::TreasureHunt);
    if (mission.type == RollLuckyWheel) return Features::IsOpen(Feature::LuckyWheel);
    if (mission.type == BackupData)
        return CloudSave::Current().HasCloud() && Features::IsOpen(Feature::CloudCopy) && !Player().IsGuest();
    if (mission.type == BindAccount) return SocialSignIn::LastLogin() == LoginType::Guest;
    return (mission.type != FeedTambletTillUpLevel && mission.type != LevelUpTamblet) || !AreAllShipsGrown();
}

void MissionData::DrawMissionsOfToday() {
    const DateTime today = DateTimeHelper::GetTimeNow().Date();
    if (EnableSeasonPass() && currentDailyMissionDate.Date() != today) ResetDailyMission();
}

void MissionData::ResetDailyMission() {
    const DateTime now = DateTimeHelper::GetTimeNow();
    dailyMissions.clear();
    for (const auto& pool : NamesOf(DailyMissionPool{}).entries) {
        std::vector<const MissionInfomation*> missions;
        for (const DailyMissionInformation& mission :
             DOListMission::Instance().listDailyBattlePassMissionData)
            if (static_cast<int64_t>(mission.pool) == pool.value && IsForToday(mission))
                missions.push_back(&mission);
        if (missions.empty()) continue;
        const MissionInfomation& drawn = *PickOne(missions);
        const auto mission = dailyMissions.emplace_back(std::make_shared<WSOrderedMissionDetail>(drawn.id));
        if (drawn.type == BackupData && now - DataManager::Instance().lastSaveTime < TimeSpan::Days(1))
            mission->Complete();
    }
    for (const Missions& week : currentWeeklyMissions)
        for (const auto& mission : week)  // so many videos in one day
            if (mission->AsksFor(WatchAd) && !mission->IsCompleted()) mission->Reset();
    currentDailyMissionDate = DateTimeHelper::GetTimeNow().Date();
    DataManager::MarkChanged();
}

std::span<const MissionData::Missions> MissionData::ReachedWeeks() const {
    const size_t reached = std::min<size_t>(SeasonPassData::GetCurrentWeek(), currentWeeklyMissions.size());
    return std::span(currentWeeklyMissions).first(reached);
}

bool MissionData::IsWeeklyMissionActive(MissionValueType type) const {
    if (!EnableSeasonPass() || !DailyMissionIsOn()) return false;
    for (const Missions& week : ReachedWeeks())
        for (const Mission& mission : week)
            if (mission->AsksFor(type) && !mission->IsCompleted()) return true;
    return false;
}

bool MissionData::IsAllWeeklyMissionsCompleted() const {
    if (SeasonPassData::GetCurrentWeek() < SeasonPassData::GetMaxWeekCount()) return false;
    if (!EnableSeasonPass() || !DailyMissionIsOn()) return true;
    return std::ranges::all_of(ReachedWeeks(), [](const Missions& week) {
        return std::ranges::all_of(
            week, [](const Mission& mission) { return mission->IsCompleted() && mission->isClaimedReward; });
    });
}

MissionData::Mission MissionData::GetWeeklyMission(int missionId) const {
    for (const Missions& week : currentWeeklyMissions)
        for (const Mission& mission : week)
            if (mission->missionId == missionId) return mission;
    return nullptr;
}

// ---- after loading

void MissionData::TakeOverStarterMissions() {
    const Missions older = std::exchange(currentMissions, {});
    if (!allStarterMissions.empty()) return;
    if (older.empty() && !completedOldStarterMissions) return InitFirstMission();
    if (std::ranges::all_of(older, &WSOrderedMissionDetail::isClaimedReward)) return;
    for (const auto& mission : older) {
        allStarterMissions.push_back(std::make_shared<WSOrderedMissionDetail>(mission->missionId));
        allStarterMissions.back()->currentValue = mission->currentValue;
        allStarterMissions.back()->isClaimedReward = mission->isClaimedReward;
    }
}

}  // namespace game
