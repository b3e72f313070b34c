/*
 * Converts between ticks and the calendar, reads and writes dates as text, and tells the time. The
 * calendar part goes through the day counts of std::chrono; the time of day is what is left of a
 * day's ticks. The Clock functions share setClock: while it holds a value it stands in for the
 * device's time, zone and running time. Pass and ChangeByHand move only such a set clock and do
 * nothing without one.
 */
#include "engine/base/Date.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <optional>

namespace engine {

namespace {

using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr sys_days firstDay{std::chrono::year{1} / 1 / 1};
// The last tick of the year 9999: the first moment of 10000 less one.
constexpr int64_t lastTick =
    (sys_days{std::chrono::year{10000} / 1 / 1} - firstDay).count() * TimeSpan::day - 1;

year_month_day DayOf(int64_t ticks) {
    return year_month_day{firstDay + std::chrono::days{ticks / TimeSpan::day}};
}

int64_t TicksOf(sys_days day) { return (day - firstDay).count() * TimeSpan::day; }

struct SetClock {
    DateTime utc;
    TimeSpan zone;
    TimeSpan changed;  // by hand
};
std::optional<SetClock> setClock;

}  // namespace

// Checks no ranges; FromText and AddMonths make sure of a real date before they come here.
DateTime::DateTime(int year, int month, int day, int hour, int minute, int second)
    : ticks(TicksOf(sys_days{std::chrono::year{year} / month / day}) + hour * TimeSpan::hour +
            minute * TimeSpan::minute + second * TimeSpan::second) {}

DateTime::Parts DateTime::Split() const {
    const year_month_day date = DayOf(ticks);
    const TimeSpan time{ticks % TimeSpan::day};
    return {static_cast<int>(date.year()),
            static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day())),
            time.HoursPart(),
            time.MinutesPart(),
            time.SecondsPart()};
}

int DateTime::DayOfYear() const {
    return static_cast<int>((ticks - DateTime(Year(), 1, 1).ticks) / TimeSpan::day) + 1;
}

int DateTime::DaysInMonth(int year, int month) {
    return static_cast<int>(static_cast<unsigned>(
        std::chrono::year_month_day_last{std::chrono::year{year} / month / std::chrono::last}.day()));
}

// Counts months from year 0, so that dividing by 12 gives the year and the remainder the month
// from 0. January 31, 2024 plus 1 is 2024 * 12 + 0 + 1 = 24289: year 2024, remainder 1, so
// February, and the day becomes min(31, 29) = 29. The limits are January of year 1 and December of
// 9999; the time of day is kept.
DateTime DateTime::AddMonths(int months) const {
    const Parts parts = Split();
    const int64_t wanted = int64_t{parts.year} * 12 + parts.month - 1 + months;
    const int month = static_cast<int>(std::clamp<int64_t>(wanted, 1 * 12, 9999 * 12 + 11));
    const int day = std::min(parts.day, DaysInMonth(month / 12, month % 12 + 1));
    return DateTime(DateTime(month / 12, month % 12 + 1, day).ticks + ticks % TimeSpan::day);
}

DateTime DateTime::operator+(TimeSpan by) const {
    int64_t sum;
    // A sum too large for 64 bits goes to the end it was heading for; the clamp then catches those
    // that fit but leave the calendar.
    if (__builtin_add_overflow(ticks, by.ticks, &sum)) sum = by.ticks > 0 ? lastTick : 0;
    return DateTime(std::clamp<int64_t>(sum, 0, lastTick));
}

std::string ValueText<DateTime>::ToText(const DateTime& date) {
    const DateTime::Parts p = date.Split();
    char text[80];
    std::snprintf(text, sizeof text, "%02d/%02d/%04d %02d:%02d:%02d", p.month, p.day, p.year, p.hour,
                  p.minute, p.second);
    return text;
}

bool ValueText<DateTime>::FromText(DateTime& date, std::string_view text) {
    const std::string copy(text);
    int year, month, day, hour = 0, minute = 0, second = 0, end = 0;
    // %n stores how far the scan got, which is where a time may follow.
    bool read = std::sscanf(copy.c_str(), "%2d/%2d/%4d%n", &month, &day, &year, &end) == 3;
    if (!read) read = std::sscanf(copy.c_str(), "%4d-%2d-%2d%n", &year, &month, &day, &end) == 3;
    if (!read) return false;
    if (copy[end] != 0) {
        int time = 0;
        // One space or T is skipped without being counted, hence 3 for a full time. Anything after
        // the seconds makes the text invalid.
        if (std::sscanf(copy.c_str() + end, "%*1[ T]%2d:%2d:%2d%n", &hour, &minute, &second, &time) != 3 ||
            copy[end + time] != 0)
            return false;
    }
    // Year and month are checked before DaysInMonth is asked about them. `date` is written only
    // after all checks, so a failure leaves it as it was.
    if (year < 1 || month < 1 || month > 12 || day < 1 || day > DateTime::DaysInMonth(year, month) ||
        hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59)
        return false;
    date = DateTime(year, month, day, hour, minute, second);
    return true;
}

// ---- the clock

DateTime Clock::Utc() {
    if (setClock) return setClock->utc + setClock->changed;
    using Ticks = std::chrono::duration<int64_t, std::ratio<1, TimeSpan::second>>;
    const auto since1970 =
        std::chrono::duration_cast<Ticks>(std::chrono::system_clock::now().time_since_epoch());
    // sys_days{} is January 1, 1970, so this moves the system clock's count to one from the year
    // 1.
    return DateTime(TicksOf(sys_days{}) + since1970.count());
}

TimeSpan Clock::Zone() {
    if (setClock) return setClock->zone;
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    // The offset is the one in force now, with summer time if it applies.
    return {local.tm_gmtoff * TimeSpan::second};
}

void Clock::Set(DateTime utc, TimeSpan zone) { setClock = {utc, zone, {}}; }
void Clock::Release() { setClock.reset(); }
void Clock::Pass(double realSeconds) {
    if (setClock) setClock->utc = setClock->utc + TimeSpan::Seconds(realSeconds);
}
void Clock::ChangeByHand(TimeSpan by) {
    if (setClock) setClock->changed = setClock->changed + by;
}

Clock::Running Clock::SinceBoot() {
    // Leaves out `changed`: a change by hand moves Utc but not the running time, as on a real
    // device.
    if (setClock) return {"set", setClock->utc - DateTime()};
#ifdef __linux__
    // Read once, since the id stays the same until the next boot.
    static const std::string boot = [] {
        std::string id;
        std::getline(std::ifstream("/proc/sys/kernel/random/boot_id") >> std::ws, id);
        return id;
    }();
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);  // also counts while the device sleeps
    return {boot, {time.tv_sec * TimeSpan::second + time.tv_nsec / 100}};
#else
    return {};
#endif
}

}  // namespace engine
