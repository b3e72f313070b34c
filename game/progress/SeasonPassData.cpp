/*
 * Decides when a season is over, starts the next one and moves the player through its levels.
 * Reset clears the old state, plans the new dates and then goes through AddPoints for the first
 * level, so a fresh season takes the same path as earned points. AddPoints hands whole levels to
 * AddLevel and keeps the rest in currentPoint.
 */
#include "game/progress/SeasonPassData.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/core/ApplicationManager.h"
#include "game/core/DateTimeHelper.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/services/TokenAdjust.h"

namespace game {

// ---- its days

int SeasonPassData::GetCurrentWeek() { return std::min(DateTimeHelper::GetCurrentWeek(), GetMaxWeekCount()); }

bool SeasonPassData::IsOutDate() const {
    // Older versions wrote down the last day of two months in place of the first one of the next.
    constexpr std::pair<int, int> lastDays[] = {{9, 30}, {8, 31}};
    DateTime end = DataManager::Instance().nextSeasonPassDate;
    if (std::ranges::count(lastDays, std::pair(end.Month(), end.Day()))) end = end + TimeSpan::Days(1);
    return DateTimeHelper::GetTimeNow() >= end;
}

void SeasonPassData::Reset(const std::function<void()>& onStarted, const std::function<void()>& onFinished) {
    // onStarted runs while the old points, level and paid flags still stand; the lines below wipe
    // them.
    Guarded("ending a season", onStarted);
    const DateTime now = DateTimeHelper::GetTimeNow();
    DataManager& save = DataManager::Instance();
    currentStep = currentPoint = 0;
    paid = paidSuperPremium = false;
    dateStart = Clock::Utc().Date();
    save.nextSeasonPassDate = DateTime(now.Year(), now.Month(), 1).AddMonths(1);
    completedMissions.clear();
    refreshDates.clear();
    constexpr TimeSpan week{7 * TimeSpan::day};
    // One date a week, counted from the moment of the reset: 10 March gives 17, 24 and 31 March,
    // as 7 April lies beyond the season's end on 1 April.
    for (DateTime date = now + week; date < save.nextSeasonPassDate; date = date + week)
        refreshDates.push_back(date);
    ++id;
    reset = true;
    Guarded("beginning a season", onFinished);
    save.playerData->ResetAllPerks();
    LogInfo("Successfully reset Battle Pass");
    AddPoints(maxPoint);  // the first level is everybody's
    DataManager::Save();
}

// ---- its levels

void SeasonPassData::AddLevel(int step) {
    currentStep = std::clamp(currentStep + step, 0, maxStep);
    // On the last level the bar stays full, and AddPoints takes no more.
    if (IsMaxedLevels()) currentPoint = maxPoint;
    TokenAdjust::Current().Track("battle_pass_reward_level");
    ApplicationManager::LogEvent(
        "battle_pass_reward_level",
        {{"battle_pass_lv", currentStep}, {"player_lv", DataManager::Instance().playerData->level}});
}

void SeasonPassData::AddPoints(int points) {
    if (IsMaxedLevels() || points <= 0) return;
    // At least 1, since it divides below.
    const int perLevel = std::max(maxPoint, 1);
    AddLevel(points / perLevel);
    // With 100 points a level and 70 in hand, 250 more give two levels at once; the rest makes
    // 120, which is a third level and 20 left. One carry is enough as long as currentPoint starts
    // below a level.
    if (!IsMaxedLevels()) currentPoint += points % perLevel;
    if (!IsMaxedLevels() && currentPoint >= perLevel) {
        ++currentStep;
        currentPoint = IsMaxedLevels() ? perLevel : currentPoint - perLevel;
    }
    DataManager::MarkChanged();
    onPointsChanged();
}

}  // namespace game
