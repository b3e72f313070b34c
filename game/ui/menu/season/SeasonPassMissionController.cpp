/*
 * Builds the rows for the season's missions and counts the ones that are done. RefreshUI gives the
 * tab Collect as the source of its rows before it has the tab refresh. Collect puts today first,
 * then the weeks reached so far as one block, then the weeks to come.
 */
#include "game/ui/menu/season/SeasonPassMissionController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/save/PlayerData.h"

namespace game {

DESCRIBE(SeasonPassMissionController) { AUTHORED(missionTab); }

void SeasonPassMissionController::RefreshUI() {
    missionTab->collect = Collect;
    missionTab->RefreshUI();
}

int SeasonPassMissionController::NumberOfGreenNotice() {
    if (!MissionData::EnableSeasonPass() || !Missions().DailyMissionIsOn()) return 0;
    int done = MissionTabController::CountDone(Missions().dailyMissions);
    // Once the season is out of date, the weekly missions no longer count and only the daily ones
    // are left.
    if (Season().IsOutDate()) return done;
    for (const MissionData::Missions& week : Missions().ReachedWeeks())
        done += MissionTabController::CountDone(week);
    return done;
}

static int PointsIn(const MissionData::Missions& week) {
    // A mission whose info is null adds nothing to the sum.
    int points = 0;
    for (const MissionData::Mission& mission : week)
        if (const MissionInfomation* info = mission->GetMissionInfo())
            points += info->GetTotalWorth(ItemID::SeasonPoint);
    return points;
}

MissionTabController::Rows SeasonPassMissionController::Collect() {
    const DateTimeHelper& clock = DateTimeHelper::Instance();
    const DateTime now = DateTimeHelper::GetTimeNow();
    MissionTabController::Rows rows;
    const auto add = [&rows](const char* sign, DateTime until, const MissionData::Missions& missions,
                             const char* otherwise) {
        rows.push_back({.sign = Texts::Of(sign), .moment = until});
        // Taken after the heading is in, so an unchanged size means that no mission was added and
        // the other words fill the place.
        const size_t before = rows.size();
        MissionTabController::Add(rows, missions);
        if (rows.size() == before) rows.push_back({.words = Texts::Of(otherwise)});
    };
    add("Season/Today", clock.day.next(now), Missions().dailyMissions, "Season/TodayDone");

    const int weeks = SeasonPassData::GetMaxWeekCount(), present = SeasonPassData::GetCurrentWeek();
    MissionData::Missions weekly;
    for (const MissionData::Missions& week : Missions().ReachedWeeks())
        weekly.insert(weekly.end(), week.begin(), week.end());
    // In the last week the block runs to the next month instead of the next week: with 4 weeks,
    // week 3 ends at the turn of the week and week 4 with the month.
    add(present < weeks ? "Season/ThisWeek" : "Season/LastWeek",
        present < weeks ? clock.week.next(now) : clock.month.next(now), weekly,
        Missions().IsAllWeeklyMissionsCompleted() ? "Season/AllDone" : "Season/WeekDone");

    // Going back by the day of the month less one gives the first: on the 17th that is 16 days.
    // Week 3 then opens 14 days after it, on the 15th.
    const DateTime firstDay = now.Date() - TimeSpan::Days(now.Day() - 1);
    const auto& all = Missions().currentWeeklyMissions;
    // Weeks count from 1 and the list from 0, hence the week - 1 below. The second test ends the
    // loop when the list holds fewer weeks than the season.
    for (int week = present + 1; week <= weeks && std::cmp_less_equal(week, all.size()); ++week)
        rows.push_back({.closed = Texts::Fill("Season/Week", week),
                        .moment = firstDay + TimeSpan::Days(7 * (week - 1)),
                        .rewards = {{ItemID::SeasonPoint, PointsIn(all[static_cast<size_t>(week) - 1])}}});
    return rows;
}

}  // namespace game
