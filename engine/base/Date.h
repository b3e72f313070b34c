#pragma once
// Dates and lengths of time, both counted in ticks of 100 nanoseconds; and the one clock that all of the game
// reads.

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Type.h"

namespace engine {

struct TimeSpan {
    static constexpr int64_t second = 10'000'000, minute = 60 * second, hour = 60 * minute, day = 24 * hour;

    int64_t ticks = 0;
    FIELDS(TimeSpan, Key(ticks, "_ticks"))

    // To the nearest tick; lengths beyond what can be counted become the longest there are.
    static constexpr TimeSpan Seconds(double seconds) {
        const double ticks = seconds * second;
        if (!(ticks > -0x1p63)) return {ticks < 0 ? INT64_MIN : 0};
        return {ticks < 0x1p63 ? static_cast<int64_t>(ticks + (ticks < 0 ? -0.5 : 0.5)) : INT64_MAX};
    }
    static constexpr TimeSpan Minutes(double minutes) { return Seconds(minutes * 60); }
    static constexpr TimeSpan Hours(double hours) { return Seconds(hours * 3600); }
    static constexpr TimeSpan Days(double days) { return Seconds(days * 86400); }

    constexpr double TotalSeconds() const { return static_cast<double>(ticks) / second; }
    constexpr double TotalDays() const { return static_cast<double>(ticks) / day; }
    // The parts of "3 days, 2:05:09": each what is left over by the larger ones.
    constexpr int DaysPart() const { return static_cast<int>(ticks / day); }
    constexpr int HoursPart() const { return static_cast<int>(ticks % day / hour); }
    constexpr int MinutesPart() const { return static_cast<int>(ticks % hour / minute); }
    constexpr int SecondsPart() const { return static_cast<int>(ticks % minute / second); }

    constexpr auto operator<=>(const TimeSpan&) const = default;
    constexpr TimeSpan operator+(TimeSpan b) const {
        int64_t sum = 0;
        if (__builtin_add_overflow(ticks, b.ticks, &sum)) sum = b.ticks > 0 ? INT64_MAX : INT64_MIN;
        return {sum};
    }
    constexpr TimeSpan operator-(TimeSpan b) const { return *this + -b; }
    constexpr TimeSpan operator-() const { return {ticks == INT64_MIN ? INT64_MAX : -ticks}; }
};

struct DateTime {
    int64_t ticks = 0;  // since the first moment of the year 1, which also stands for "never"

    constexpr DateTime() = default;
    constexpr explicit DateTime(int64_t t) : ticks(t) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    struct Parts {
        int year, month, day, hour, minute, second;
    };
    Parts Split() const;
    int Year() const { return Split().year; }
    int Month() const { return Split().month; }
    int Day() const { return Split().day; }
    int DayOfYear() const;                                                               // from 1
    int DayOfWeek() const { return static_cast<int>((ticks / TimeSpan::day + 1) % 7); }  // 0 is Sunday
    DateTime Date() const { return DateTime(ticks - ticks % TimeSpan::day); }            // its midnight
    DateTime AddMonths(int months) const;  // the 31st becomes the month's last day
    static int DaysInMonth(int year, int month);

    // Arithmetic stays within the years 1 to 9999.
    DateTime operator+(TimeSpan by) const;
    DateTime operator-(TimeSpan by) const { return *this + -by; }
    constexpr TimeSpan operator-(DateTime b) const { return {ticks - b.ticks}; }
    constexpr auto operator<=>(const DateTime&) const = default;
};

// Saves write a date as "03/05/2024 17:04:09" (month first); designers may also write "2024-03-05 17:04:09",
// with or without the time.
template <>
struct ValueText<DateTime> {
    static constexpr const char* expected = "a date such as 2024-03-05 17:04:09";
    static std::string ToText(const DateTime& date);
    static bool FromText(DateTime& date, std::string_view text);
};

// The date and time of the device. Nothing else reads the system clock, so that a test, or a run that is to
// be repeated, can set it; then it goes on with the frames that are played.
class Clock {
  public:
    static DateTime Utc();
    static DateTime Local() { return Utc() + Zone(); }
    static TimeSpan Zone();  // what the device's zone adds to UTC now
    static void Set(DateTime utc, TimeSpan zone = {});
    static void Release();  // back to the device's own
    static void Pass(double realSeconds);

    // How long the device has run, which nobody can change; comparable while `boot` is the same. Empty where
    // the device does not tell.
    struct Running {
        std::string boot;
        TimeSpan time;
    };
    static Running SinceBoot();
    static void ChangeByHand(TimeSpan by);  // what a player may do in the device's settings; of a set clock
};

}  // namespace engine
