/*
 * Keeps the dungeon record in step with the calendar and the table, and looks up what is chosen in
 * both. CheckForRefreshDungeonOnNewDay is the centre: it refills the attempts when the date has
 * changed, makes the lists long enough for the table, then draws rewards and monsters from a seed
 * made of the date. The draw is stored as indices, so it means something only together with the
 * table. The lookups give null for a selection that doesn't fit.
 */
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"

#include <algorithm>
#include <tuple>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"

namespace game {

ShipDungeonV2Storage::ShipDungeonV2Storage(World&)
    : UserStorage("ShipDungeonV2Data", "ShipDungeonV3Data", Owner::Player) {}

// The sum is capped by TotalAttempt, so a new VIP level must already be in force: 3 + 2 gives 5
// only if the total is 5 by then.
void ShipDungeonV2Storage::AddAttempts(int more) {
    data.SetTodayAttempt(data.TodayAttempt() + more);
    Save();
}

void ShipDungeonV2Data::InitData() { todayAttempt = TotalAttempt(); }

// ---- stages that may still be won today

int ShipDungeonV2Data::TotalAttempt() const {
    const int ofEverybody = DOShipDungeonV2Info::Instance().dailyPermission;
    // Without the player's data there is no VIP level to ask for, so the bonus is left out.
    if (!DataManager::IsInited()) return ofEverybody;
    const VipData& vip = Vip();
    return ofEverybody + vip.GetCurrentLevelInfo().shipDungeonV2LimitBonus;
}

void ShipDungeonV2Data::SetTodayAttempt(int attempts) { todayAttempt = std::min(attempts, TotalAttempt()); }

// ---- the day

DateTime ShipDungeonV2Data::LastRefresh() const {
    DateTime date;
    if (!lastRefresh.empty() && !ValueText<DateTime>::FromText(date, lastRefresh))
        LogError("\"" + lastRefresh + "\" is no date: the dungeons' day begins anew");
    return date;
}

DateTime ShipDungeonV2Data::NextRefresh() { return DateTimeHelper::GetTimeNow().Date() + TimeSpan::Days(1); }

void ShipDungeonV2Data::CheckForRefreshDungeonOnNewDay() {
    const DateTime today = DateTimeHelper::GetTimeNow().Date();
    // Any other date starts a new day, an earlier one included. Attempts are set, not added, so
    // unused ones don't carry over.
    if (LastRefresh().Date() != today) {
        SetTodayAttempt(TotalAttempt());
        lastRefresh = ValueText<DateTime>::ToText(today);
    }
    // Both run on every call, not just on a new day. The lists must be extended first, because
    // RefreshDungeon indexes them unchecked; drawing again on the same day and table gives the
    // same result.
    ValidateDungeonData();
    RefreshDungeon(DateTimeHelper::GetTimeNow());
}

void ShipDungeonV2Data::ValidateDungeonData() {
    const auto& dungeons = DOShipDungeonV2Info::Instance().listDungeonTypeInfo;
    // Lists only grow: records beyond the table's end keep their stars and scores.
    if (listDungeon.size() < dungeons.size()) listDungeon.resize(dungeons.size());
    for (size_t i = 0; i < dungeons.size(); ++i) {
        auto& stages = listDungeon[i].listStage;
        if (const size_t count = dungeons[i].ListStageDetail().size(); stages.size() < count)
            stages.resize(count);
    }
    if (!CurrentStageDetail()) currentDungeonIndex = currentDungeonStageIndex = 0;  // there were more once
}

// The likeliest kinds of a group, as many as it may have; chance decides between equals.
static std::vector<int> DrawKinds(const ListWaveTypeInfo& group, SeededRandom& random) {
    // Sorted ascending, so the negated weight puts the heaviest first and the random share settles
    // ties. Weights 5, 9, 5 with a maximum of 2 give place 1, then 0 or 2.
    std::vector<std::tuple<int, double, int>> order;
    for (int place = 0; const SecondaryMonsterTypeInfo& kind : group.listMonsterTypeInfo)
        order.emplace_back(-kind.weight, random.Share(), place++);
    std::ranges::sort(order);
    std::vector<int> drawn;
    for (const auto& [weight, chance, place] : order)
        if (static_cast<float>(drawn.size()) < group.numTypesCanBeCreated.max) drawn.push_back(place);
    return drawn;
}

// The same for everybody, and all day long. Seeds close to each other would draw almost alike.
void ShipDungeonV2Data::RefreshDungeon(DateTime day) {
    // Just the date goes into the seed, not the hour. All draws below share this one sequence, so
    // changing their order or number changes every later draw of the day.
    SeededRandom random(SeedHash(Format("{0:yyyy-MM-dd}", day)));
    const auto& dungeons = DOShipDungeonV2Info::Instance().listDungeonTypeInfo;
    for (size_t i = 0; i < dungeons.size(); ++i)
        for (size_t j = 0; const DOShipDungeonV2StageDetail& detail : dungeons[i].ListStageDetail()) {
            ShipDungeonV2DungeonStageData& stage = listDungeon[i].listStage[j++];
            stage.listRewardIndexGenerated.clear();
            // An empty pool still gets an entry, which keeps the indices lined up with the reward
            // slots.
            for (const ShipDungeonReward& reward : detail.listReward)
                stage.listRewardIndexGenerated.push_back(
                    random.Below(std::max(static_cast<int32_t>(reward.rewardPool.size()), 1)));
            stage.listMonsterTypeIndexGenerated.clear();
            if (const LimitedStageInfo* first = detail.mapDetail.Stage(0))
                for (const ListWaveTypeInfo& group : first->listWaveTypeInfo)
                    stage.listMonsterTypeIndexGenerated.push_back(DrawKinds(group, random));
        }
}

// ---- what is chosen

template <class List>
static auto* At(List& list, int index) {
    // The constness of the list carries over to the pointer, so one helper serves both the table
    // and the record that may be changed.
    return index >= 0 && static_cast<size_t>(index) < list.size() ? &list[static_cast<size_t>(index)]
                                                                  : nullptr;
}

const DOShipDungeonV2DungeonTypeInfo* ShipDungeonV2Data::CurrentDungeonInfo() const {
    return At(DOShipDungeonV2Info::Instance().listDungeonTypeInfo, currentDungeonIndex);
}

const DOShipDungeonV2StageDetail* ShipDungeonV2Data::CurrentStageDetail() const {
    const auto* dungeon = CurrentDungeonInfo();
    return dungeon ? At(dungeon->ListStageDetail(), currentDungeonStageIndex) : nullptr;
}

ShipDungeonV2DungeonData* ShipDungeonV2Data::CurrentShipDungeonV2DungeonData() {
    return At(listDungeon, currentDungeonIndex);
}

ShipDungeonV2DungeonStageData* ShipDungeonV2Data::CurrentShipDungeonV2DungeonStageData() {
    auto* dungeon = CurrentShipDungeonV2DungeonData();
    return dungeon ? At(dungeon->listStage, currentDungeonStageIndex) : nullptr;
}

}  // namespace game
