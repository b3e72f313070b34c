/*
 * Runs the slots of the team hunt: fills open ones with drawn lands, renews them after midnight
 * and adds slots as the player's level rises. A refresh leaves lands with a team or unclaimed
 * treasures in place and marks them, and LeaveLand later reads that mark to decide between a new
 * land and an empty place. Lands are shared pointers found by landId, which is the catalogue's
 * slot number minus one. RefreshData ends hunts by the clock and rebuilds the list of pets that
 * are away from the lands themselves.
 */
#include "game/player/progress/hunt/TreasureHuntV2Data.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/hunt/TreasureHuntV2Rules.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"

namespace game {

using Land = TreasureHuntV2Data::Land;
using State = TreasureLandV2State;

// Date() drops the time of day, so this is the start of tomorrow by the game's clock.
static DateTime NextMidnight() { return DateTimeHelper::GetTimeNow().Date() + TimeSpan::Days(1); }
static int PlayerLevel() { return Player().level; }

// Null for a slot that isn't open yet, or never will be.
static const TreasureHuntV2SlotRuleData* OpenSlot(int landId) {
    // Slots count from 1 in the catalogue and from 0 in the save.
    const auto* rule = TreasureHuntV2Rules::Instance().SlotRule(landId + 1);
    return rule && PlayerLevel() >= rule->requiredLevel ? rule : nullptr;
}

// Each difficulty of the slot is as likely as it stands there, and so is each of its lands. Null for a
// catalogue without any.
static Land GenerateLandSlot(const TreasureHuntV2SlotRuleData& slot) {
    // Drawn in two steps, so a difficulty with many lands isn't likelier for that. If Level_1 is
    // listed twice with one land, and Level_2 once with four, the Level_1 land comes up two times
    // in three and each of the others one time in twelve.
    std::vector<std::vector<const TreasureHuntV2LocationData*>> byDifficulty;
    for (const TreasureHuntV2Difficulty difficulty : slot.listPossibleDifficulities) {
        auto& lands = byDifficulty.emplace_back();
        for (const TreasureHuntV2LocationData& land : TreasureHuntV2Rules::Instance().listLocations)
            if (land.difficulty == difficulty) lands.push_back(&land);
        // An empty group would leave the second PickOne nothing to choose from.
        if (lands.empty()) byDifficulty.pop_back();
    }
    auto land = std::make_shared<TreasureLandV2Data>();
    land->landId = slot.slot - 1;
    if (byDifficulty.empty() || !land->Initialize(*PickOne(PickOne(byDifficulty)))) return nullptr;
    return land;
}

static bool IsBusy(const Land& land) {
    // Completed counts as busy, so a refresh doesn't throw away treasures that weren't fetched
    // yet.
    return land && (land->state == State::Hunting || land->state == State::Completed);
}

bool TreasureHuntV2Data::IsFeatureUnlocked() { return Features::IsOpen(Feature::TreasureHunt); }

// ---- new lands

void TreasureHuntV2Data::CheckAndRefreshTreasureHuntIfNeeded() {
    // Before the first refresh no midnight has been set, so the count decides then and not the
    // time.
    if (numberOfRefreshes == 0 || DateTimeHelper::GetTimeNow() > refreshTime)
        RefreshNewTreasureLandsIfNeeded();
}

void TreasureHuntV2Data::RefreshNewTreasureLandsIfNeeded() {
    if (!IsFeatureUnlocked()) return;
    const auto inState = [this](State state) {
        return static_cast<int>(std::ranges::count(treasureLandDatas, state, &TreasureLandV2Data::state));
    };
    // Counted before the list is replaced, because the event below reports how the old lands were
    // left.
    const int waiting = inState(State::ReadyToHunt), hunting = inState(State::Hunting);

    std::vector<Land> lands;
    for (const TreasureHuntV2SlotRuleData& slot : TreasureHuntV2Rules::Instance().listSlotRules) {
        const int landId = slot.slot - 1;
        const Land before = FindLand(landId);
        if (IsBusy(before)) {
            // Tells LeaveLand that this slot missed its refresh and may have a new land as soon as
            // the treasures are fetched.
            before->autoRefreshMarker = true;
            lands.push_back(before);
        } else if (OpenSlot(landId)) {
            if (const Land land = GenerateLandSlot(slot)) lands.push_back(land);
        }
    }
    treasureLandDatas = std::move(lands);
    CalculateNextUnlockLevel();
    refreshTime = NextMidnight();
    numberOfUnlockedSlots = static_cast<int>(treasureLandDatas.size());
    // Raised before the comparisons below, where 1 therefore means that the hunt has just opened.
    ++numberOfRefreshes;
    DataManager::MarkChanged();

    if (numberOfRefreshes == 1) {
        LogEvent("treasure_hunt_unlocked");
        LogEvent("treasure_hunt_slot_unlock", {{"treasure_hunt_slot_id", numberOfUnlockedSlots}});
    }
    LogEvent("treasure_hunt_renew", {{"treasure_hunt_number_of_hunt_in_progress", hunting},
                                     {"treasure_hunt_number_of_hunt_not_started", waiting}});
    EventSystemServiceStatic::DispatchAll(numberOfRefreshes == 1 ? GameEvent::OnTreasureHuntUnlocked
                                                                 : GameEvent::OnTreasureHuntRefreshed);
}

void TreasureHuntV2Data::OnLevelReached() {
    // The first refresh fills all open slots at once, so the single slot is considered only for a
    // hunt that is already running.
    if (numberOfRefreshes == 0)
        RefreshNewTreasureLandsIfNeeded();
    else if (AppendTreasureHuntSlotIfNeeded())
        EventSystemServiceStatic::DispatchAll(GameEvent::OnTreasureHuntSlotUnlocked);
}

bool TreasureHuntV2Data::AppendTreasureHuntSlotIfNeeded() {
    const auto& slots = TreasureHuntV2Rules::Instance().listSlotRules;
    // Looks for the slot that opens at exactly this level. Slots of lower levels get their lands
    // in the refresh, where OpenSlot accepts any level from the required one up.
    const auto slot = std::ranges::find(slots, PlayerLevel(), &TreasureHuntV2SlotRuleData::requiredLevel);
    // A slot that has its land already is left alone, so a second call at the same level doesn't
    // add it twice.
    if (slot == slots.end() || FindLand(slot->slot - 1)) return false;
    const Land land = GenerateLandSlot(*slot);
    if (!land) return false;
    treasureLandDatas.push_back(land);
    ++numberOfUnlockedSlots;
    CalculateNextUnlockLevel();
    DataManager::MarkChanged();
    LogEvent("treasure_hunt_slot_unlock", {{"treasure_hunt_slot_id", numberOfUnlockedSlots}});
    return true;
}

void TreasureHuntV2Data::CalculateNextUnlockLevel() {
    // Stays -1 if no slot lies above the player's level. The rules needn't be sorted: at level 12,
    // with slots at 30, 10 and 20, it becomes 30 and then 20.
    nextHuntingSlotUnlockLevel = -1;
    for (const TreasureHuntV2SlotRuleData& slot : TreasureHuntV2Rules::Instance().listSlotRules)
        if (slot.requiredLevel > PlayerLevel() &&
            (nextHuntingSlotUnlockLevel < 0 || slot.requiredLevel < nextHuntingSlotUnlockLevel))
            nextHuntingSlotUnlockLevel = slot.requiredLevel;
}

// ---- one land

Land TreasureHuntV2Data::FindLand(int landId) const {
    const auto found = std::ranges::find(treasureLandDatas, landId, &TreasureLandV2Data::landId);
    return found == treasureLandDatas.end() ? nullptr : *found;
}

void TreasureHuntV2Data::LeaveLand(int landId) {
    const Land land = FindLand(landId);
    // The replacement is tried for marked lands alone. If none can be made, the land is removed
    // like an unmarked one, so fetched treasures don't stay in the list.
    if (!land || (land->autoRefreshMarker && ReplaceSlotAt(landId))) return;
    RemoveLand(landId);
}

void TreasureHuntV2Data::RemoveLand(int landId) {
    const auto found = std::ranges::find(treasureLandDatas, landId, &TreasureLandV2Data::landId);
    if (found != treasureLandDatas.end()) treasureLandDatas.erase(found);
}

Land TreasureHuntV2Data::ReplaceSlotAt(int landId) {
    const auto* slot = OpenSlot(landId);
    const Land land = slot ? GenerateLandSlot(*slot) : nullptr;
    // The new land takes the old one's position, so the order of the slots is kept. Who still
    // holds the old pointer keeps the old land and has to call FindLand again.
    if (land) std::ranges::replace(treasureLandDatas, FindLand(landId), land);
    return land;
}

// ---- teams

void TreasureHuntV2Data::RefreshData() {
    const DateTime now = DateTimeHelper::GetTimeNow();
    // Built anew from the lands, so pets left over from an earlier state drop out. Teams whose
    // hunt ends in this pass aren't added and count as home.
    participatedDronesList.clear();
    for (const Land& land : treasureLandDatas)
        if (land->state == State::Hunting && land->timeEnd <= now)
            land->FinishHunt();
        else if (land->state == State::Hunting)
            AddDronesToParticipatingList(land->drones);
}

// Who had a clock that was days ahead doesn't wait so long for new lands.
void TreasureHuntV2Data::CheckAndFixDateTimeBug() {
    // A refresh that is due sooner, or overdue, keeps its time; the change goes one way, towards
    // the present.
    refreshTime = std::min(refreshTime, NextMidnight());
    for (const Land& land : treasureLandDatas) land->CheckAndFixDateTimeBug();
}

bool TreasureHuntV2Data::IsAway(std::string_view petId) const {
    return std::ranges::count(participatedDronesList, petId, &LightweightDroneInfo::id) > 0;
}

void TreasureHuntV2Data::AddDronesToParticipatingList(const std::vector<LightweightDroneInfo>& pets) {
    participatedDronesList.insert(participatedDronesList.end(), pets.begin(), pets.end());
}

void TreasureHuntV2Data::RemoveDronesFromParticipatingList(const std::vector<LightweightDroneInfo>& pets) {
    // Compared by id alone, since level and evolution were recorded when the pet left and may
    // differ by now. All entries with that id go, also if the pet was added more than once.
    for (const LightweightDroneInfo& pet : pets)
        std::erase_if(participatedDronesList, [&](const auto& away) { return away.id == pet.id; });
}

}  // namespace game
