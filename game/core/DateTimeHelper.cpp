/*
 * Derives the game's time from the device clock, a fixed zone and a simulated shift, and runs one
 * countdown each for day, week and month. Every countdown works towards an end computed from the
 * time at its start, so whatever moves the clock must restart them through CountDownAll. The last
 * login and the shift are kept in the preferences.
 */
#include "game/core/DateTimeHelper.h"

#include "engine/base/Strings.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "game/core/Deployment.h"
#include "platform/DeviceClock.h"

namespace game {

namespace {

constexpr const char *lastLoginKey = "key_save_last_date_login", *simulatedKey = "key_save_simulated_time";
constexpr TimeSpan zone{-4 * TimeSpan::hour}, oneDay{TimeSpan::day};

DateTime NextDay(DateTime now) { return now.Date() + oneDay; }
DateTime NextMonth(DateTime now) { return DateTime(now.Year(), now.Month(), 1).AddMonths(1); }
// Weeks begin on the 1st, 8th, 15th, 22nd and 29th. On the 10th, 5 days are added, giving the
// 15th; on the 30th of a long month the sum would be the 5th, so the 1st of the next month wins.
DateTime NextWeek(DateTime now) {
    const DateTime next = now.Date() + TimeSpan{(7 - (now.Day() - 1) % 7) * TimeSpan::day};
    return std::min(next, NextMonth(now));
}

}  // namespace

// Nobody outside knows the time that a game was set to, which is to be repeated.
static Request<HttpReply> AskServer(HttpRequest request) {
    if (Clock::SinceBoot().boot == "set") return HttpReply();
    return Http::Ask(std::move(request));
}

DateTimeHelper::DateTimeHelper(World& ofWorld)
    : day{&NextDay},
      week{&NextWeek},
      month{&NextMonth, {-1}},  // a tick after its first day
      started(platform::DeviceClock::Utc() + zone),
      send(&AskServer),
      world(ofWorld) {
    const auto& preferences = Preferences::Current();
    lastLogin = started;
    ValueText<DateTime>::FromText(lastLogin, preferences.Text(lastLoginKey));
    ReadNumber(preferences.Text(simulatedKey), simulated.ticks);
    // Puts the last login at 23:59 of the day before, so IsLoginInNewDay turns true for a player
    // who stays past midnight.
    day.onChange.Add([this] { lastLogin = GetTimeNow().Date() - TimeSpan::Minutes(1); });
    CountDownAll();
}

DateTime DateTimeHelper::GetTimeNow() { return platform::DeviceClock::Utc() + zone + Instance().simulated; }

DateTime DateTimeHelper::ToUtc(DateTime time) { return time - zone; }

// Finds the Sunday that ends the date's week, then counts. Wednesday the 8th leads to Sunday the
// 12th and week 1; Wednesday the 1st leads to the 5th and gives 0, as it comes before the first
// week.
int DateTimeHelper::GetWeekByDate(DateTime date) {
    const int sunday = date.Day() + (7 - date.DayOfWeek()) % 7;
    return (sunday + 1) / 7;
}

DateTime DateTimeHelper::MondayOf(DateTime date) {
    // Sunday is day 0 and goes back 6 days, Monday is 1 and goes back none.
    return date - TimeSpan{(date.DayOfWeek() + 6) % 7 * TimeSpan::day};
}

void DateTimeHelper::LoadTimeFromAccount(DateTime saved) {
    if (saved != DateTime()) lastLogin = saved;
    Preferences::Current().Set(lastLoginKey, ValueText<DateTime>::ToText(lastLogin));
}

void DateTimeHelper::SaveLogin() const {
    // Uses its own members instead of GetTimeNow, which looks this module up in the world, because
    // the destructor calls this too.
    const DateTime now = platform::DeviceClock::Utc() + zone + simulated;
    Preferences::Current().Set(lastLoginKey, ValueText<DateTime>::ToText(now));
}

// ---- the countdowns

void DateTimeHelper::CountDownAll() {
    Boundary* const boundaries[] = {&day, &week, &month};
    for (size_t i = 0; i < std::size(boundaries); ++i) {
        countdowns[i].Stop();
        countdowns[i] = world.routines.Start(CountDown(boundaries[i]));
    }
}

Routine DateTimeHelper::CountDown(Boundary* boundary) {
    co_await NextFrame();  // who creates the clock can still subscribe
    while (true) {
        const DateTime end = boundary->next(GetTimeNow());
        // Day and week end when nothing is left; the month, with its limit of -1 tick, goes on
        // until its first day has really begun.
        while ((boundary->left = end - GetTimeNow()) > boundary->reached) {
            boundary->onClock(boundary->left);
            co_await RealSeconds(1);
        }
        // The loop wakes about once a second, so the rest may be negative by now; listeners are
        // told exactly zero.
        boundary->left = {};
        boundary->onClock({});
        boundary->onChange();
        co_await RealSeconds(1);
    }
}

// ---- the internet's time

void DateTimeHelper::GetInternetTimeNowAsync(const Referable* owner,
                                             std::function<void(DateTime, bool)> told) {
    const auto hear = [this, told = std::move(told)](const HttpReply& reply) {
        // A reply without a date counts as no answer.
        const bool isTold = reply.IsGood() && reply.date != DateTime();
        // The clock is corrected and the countdowns restarted before anybody is told, so listeners
        // already read the new time.
        if (isTold && platform::DeviceClock::Correct(reply.date)) {
            CountDownAll();
            onCorrected();
        }
        if (isTold) onConfirmed();
        told(isTold ? reply.date : platform::DeviceClock::Utc(), isTold);
    };
    send({.url = Deployment::Get().timeServer}).Then(owner, hear);
}

// ---- simulation

void DateTimeHelper::Simulate(DateTime to) {
    const DateTime from = GetTimeNow();
    // Adds to the shift already in force, since the difference is measured from the simulated
    // time.
    SetSimulated(simulated + (to - from));
    // A larger change implies the smaller ones. From 10 March to 10 April both the day number and
    // the week number are equal, so only the month reveals that a new day has come.
    const bool isNewMonth = from.Month() != to.Month() || from.Year() != to.Year(),
               isNewWeek = isNewMonth || WeekOf(from) != WeekOf(to),
               isNewDay = isNewWeek || from.Day() != to.Day();
    if (isNewMonth) month.onChange();
    if (isNewWeek) week.onChange();
    if (isNewDay) day.onChange();
}

void DateTimeHelper::StopSimulating() { SetSimulated({}); }

void DateTimeHelper::SetSimulated(TimeSpan by) {
    simulated = by;
    Preferences::Current().Set(simulatedKey, std::to_string(by.ticks));
    CountDownAll();
}

}  // namespace game
