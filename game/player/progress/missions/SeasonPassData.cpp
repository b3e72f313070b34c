/*
 * Runs a season from its beginning to its end. Reset closes the old one, sets the new dates and
 * draws the rewards from the table of SeasonPassRewardList; from then on AddPoints turns points
 * into levels, with the help of AddLevel. The end of the season lies in DataManager, not in
 * SeasonPassData, and the questions about time left are measured against it. The order inside
 * Reset matters, because the draw reads both the new id and the new end date.
 */
#include "game/player/progress/missions/SeasonPassData.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/progress/MissionInfomation.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/missions/SeasonPassRewardList.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/services/TokenAdjust.h"

namespace game {

// ---- its days

int SeasonPassData::GetCurrentWeek() { return std::min(DateTimeHelper::GetCurrentWeek(), GetMaxWeekCount()); }

bool SeasonPassData::IsOutDate() const {
    // Older versions wrote down the last day of two months in place of the first one of the next.
    constexpr std::pair<int, int> lastDays[] = {{9, 30}, {8, 31}};
    DateTime end = DataManager::Instance().nextSeasonPassDate;
    // Only the local copy moves, the saved date stays. A saved 30 September counts as 1 October
    // here, so that last day still belongs to the season.
    if (std::ranges::count(lastDays, std::pair(end.Month(), end.Day()))) end = end + TimeSpan::Days(1);
    return DateTimeHelper::GetTimeNow() >= end;
}

TimeSpan SeasonPassData::GetRemainTime() {
    return DataManager::Instance().nextSeasonPassDate - DateTimeHelper::GetTimeNow();
}

bool SeasonPassData::IsLastWeek() { return GetRemainTime() <= TimeSpan::Days(7); }

TimeSpan SeasonPassData::GetWeekRemainTime(int week) const {
    // Week 1 ends at refreshDates[0]. Week 0 wraps to a huge index and, like a week past the list,
    // gets what is left of the whole season.
    const auto index = static_cast<size_t>(week - 1);
    if (IsLastWeek() || index >= refreshDates.size()) return GetRemainTime();
    return refreshDates[index] - DateTimeHelper::GetTimeNow();
}

void SeasonPassData::Reset(const std::function<void()>& onStarted, const std::function<void()>& onFinished) {
    // Has to come before the lines below, which wipe the step, the points, the passes and the
    // completed missions.
    Guarded("ending a season", onStarted);
    currentStep = currentPoint = 0;
    paid = paidSuperPremium = false;
    dateStart = DateTimeHelper::ToUtc(DateTimeHelper::GetTimeNow()).Date();
    // Before DrawRewards, which looks at the month of the new end date.
    EndWithThisMonth();
    completedMissions.clear();
    // Also before DrawRewards, which treats id 1 differently. A SeasonReward made under the old id
    // finds nothing from here on.
    ++id;
    DrawRewards();
    reset = true;
    Guarded("beginning a season", onFinished);
    Player().ResetAllPerks();
    LogInfo("Successfully reset Battle Pass");
    // From step 0 and 0 points, maxPoint is exactly one level: step 1, 0 points left over.
    // `onFinished` has run by then and saw step 0.
    AddPoints(maxPoint);  // the first level is everybody's
    DataManager::Save();
}

void SeasonPassData::EndWithThisMonth() {
    const DateTime now = DateTimeHelper::GetTimeNow(), end = DateTimeHelper::Instance().month.next(now);
    DataManager::Instance().nextSeasonPassDate = end;
    refreshDates.clear();
    constexpr TimeSpan week{7 * TimeSpan::day};
    // Begun 30 days before the end, this writes the dates after 7, 14, 21 and 28 days; begun 10
    // days before it, only the one after 7.
    for (DateTime date = now + week; date < end; date = date + week) refreshDates.push_back(date);
}

// ---- its rewards

const SeasonPassReward::Track SeasonPassReward::tracks[3] = {
    {&SeasonPassReward::freeReward, &SeasonPassReward::poolFreeReward},
    {&SeasonPassReward::premiumReward, &SeasonPassReward::poolPremiumReward},
    {&SeasonPassReward::superPremiumReward, &SeasonPassReward::poolSuperPremiumReward},
};

void SeasonPassData::DrawRewards() {
    using enum SeasonPassReward::RewardGenerationMode;
    rewards = SeasonPassRewardList::Instance().rewards;
    if (id == 1) return;  // the first season has them as they were written
    const bool isOddMonth = DataManager::Instance().nextSeasonPassDate.Month() % 2 == 1;
    // Each row draws on its own. An empty pool leaves the reward as the table has it, so a level
    // without pools passes unchanged through RandomizedFromPool, the default mode.
    const auto drawFrom = [&](SeasonPassReward& level, auto&& placeIn) {
        for (const auto& [reward, pool] : SeasonPassReward::tracks)
            if (!(level.*pool).empty()) level.*reward = (level.*pool)[placeIn((level.*pool).size())];
    };
    for (SeasonPassReward& level : rewards) {
        // 0 wraps to a huge index and so has no source. Levels change in place and in order: a
        // copy from an earlier level gets what was just drawn there, one from a later level what
        // the table says.
        const auto copied = static_cast<size_t>(level.indexToCopyRewardFrom - 1);
        const SeasonPassReward* from = copied < rewards.size() ? &rewards[copied] : nullptr;
        switch (level.rewardGenerationMode) {
            case RandomizedFromPool:
                drawFrom(level, [](size_t size) { return Chance().Below(static_cast<uint32_t>(size)); });
                break;
            case RandomByMonth:
                // The month is that of the end date: for an end in June, 6 is even and the second
                // entry is taken, for one in July the first. A pool of one gives its only entry in
                // either case.
                drawFrom(level, [&](size_t size) { return size > 1 && !isOddMonth ? 1 : 0; });
                break;
            // Only the item comes over, the level keeps its own quantity. A row that is empty on
            // either side stays as it is.
            case CopyRewardTypeFromSlot:
                for (const auto& [reward, pool] : SeasonPassReward::tracks)
                    if (from && from->*reward && level.*reward)
                        (level.*reward)->reward = (from->*reward)->reward;
                break;
            case CopyWholeRewardFromSlot:
                for (const auto& [reward, pool] : SeasonPassReward::tracks)
                    if (from) level.*reward = from->*reward;
                break;
            case SpecialRule1: {  // a legendary pet, or what makes pets skilful
                // One toss decides all three rows, so the free reward fits the prize of the two
                // passes.
                const bool isEgg = DrawBelow(2) == 0;
                const ItemID prize = isEgg ? ItemID::petLegendaryEgg : ItemID::Velloc;
                level.freeReward =
                    isEgg ? RewardInfo{.reward = ItemID::petEgg2, .quantity = 1}
                          : RewardInfo{.reward = ItemID::Shard_Kinnabel_PetFoodSkill, .quantity = 100};
                level.premiumReward = level.superPremiumReward = RewardInfo{.reward = prize, .quantity = 1};
            }
        }
    }
}

// ---- its missions

void SeasonPassData::AddCompletedMission(const WSOrderedMissionDetail& mission) {
    const MissionInfomation* info = mission.GetMissionInfo();
    // Keeps a copy, so that later counting on the running mission doesn't reach it. A mission the
    // catalogue doesn't know is dropped.
    if (info) completedMissions.push_back({std::make_shared<WSOrderedMissionDetail>(mission), info->type});
}

bool SeasonPassData::HasCompletedMission(MissionValueType type) const {
    return std::ranges::count(completedMissions, type, &SeasonPassMissionInfo::type) > 0;
}

// ---- its levels

void SeasonPassData::AddLevel(int step) {
    currentStep = std::clamp(currentStep + step, 0, maxStep);
    // Full points on the last level are what IsMaxedOut asks for.
    if (IsMaxedLevels()) currentPoint = maxPoint;
    TokenAdjust::Current().Track("battle_pass_reward_level");
    LogEvent("battle_pass_reward_level", {{"battle_pass_lv", currentStep}, {"player_lv", Player().level}});
}

void SeasonPassData::AddPoints(int points) {
    if (IsMaxedLevels() || points <= 0) return;
    const int perLevel = std::max(maxPoint, 1);
    AddLevel(points / perLevel);
    // With 100 a level, 250 points at step 4 with 60 points: AddLevel goes to 6, the rest makes
    // 110, and the carry below ends at step 7 with 10. One carry is enough while currentPoint was
    // below a level, since the rest is below one too.
    if (!IsMaxedLevels()) currentPoint += points % perLevel;
    if (!IsMaxedLevels() && currentPoint >= perLevel) {
        ++currentStep;
        currentPoint = IsMaxedLevels() ? perLevel : currentPoint - perLevel;
    }
    DataManager::MarkChanged();
    onPointsChanged();
}

}  // namespace game
