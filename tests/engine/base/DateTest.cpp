#include "engine/base/Date.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(DateTest, IsWrittenAndReadInOneForm) {
    const DateTime date(2024, 3, 5, 17, 4, 9);
    EXPECT_EQ(ValueText<DateTime>::ToText(date), "03/05/2024 17:04:09");
    EXPECT_EQ(ValueText<DateTime>::ToText(DateTime()), "01/01/0001 00:00:00");
    struct Case {
        const char* text;
        DateTime expected;
    };
    for (const Case& c :
         {Case{"03/05/2024 17:04:09", date}, Case{"2024-03-05 17:04:09", date},
          Case{"2024-03-05", date.Date()}, Case{"02/29/2024 00:00:00", DateTime(2024, 2, 29)}}) {
        DateTime read;
        EXPECT_TRUE(ValueText<DateTime>::FromText(read, c.text)) << c.text;
        EXPECT_EQ(read, c.expected) << c.text;
    }
    for (const char* wrong : {"", "soon", "13/05/2024 17:04:09", "02/30/2024 00:00:00", "02/29/2023 00:00:00",
                              "03/05/2024 25:00:00", "03/05/2024 17:04", "03/05/2024 17:04:09 PM"}) {
        DateTime read = date;
        EXPECT_FALSE(ValueText<DateTime>::FromText(read, wrong)) << wrong;
        EXPECT_EQ(read, date);
    }
}

TEST(DateTest, KnowsTheCalendar) {
    const DateTime date(2026, 12, 23, 3, 2);
    EXPECT_EQ(date.DayOfWeek(), 3);
    EXPECT_EQ(date.DayOfYear(), 357);
    EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(1), DateTime(2024, 2, 29));
    EXPECT_EQ(DateTime(2023, 12, 31, 5).AddMonths(-1), DateTime(2023, 11, 30, 5));
    EXPECT_EQ((DateTime(2024, 3, 1) - DateTime(2024, 2, 28)).DaysPart(), 2);
    EXPECT_EQ(DateTime() - TimeSpan::Days(5), DateTime());  // never below the first moment
    EXPECT_EQ(DateTime(5, 1, 31).AddMonths(-1000), DateTime(1, 1, 31));
}

TEST(DateTest, LengthsNeverWrapAround) {
    // A save can hold any number of ticks.
    const TimeSpan longest{INT64_MAX}, shortest{INT64_MIN};
    EXPECT_EQ(longest + TimeSpan::Days(1), longest);
    EXPECT_EQ(shortest - TimeSpan::Days(1), shortest);
    EXPECT_EQ(-shortest, longest);
    EXPECT_EQ(TimeSpan::Seconds(1e300), longest);
    EXPECT_EQ(DateTime(2024, 1, 1) - shortest, DateTime(9999, 12, 31) + TimeSpan{TimeSpan::day - 1});
    EXPECT_EQ(TimeSpan::Seconds(0.29).ticks, 2'900'000);
}

TEST(DateTest, ASetClockGoesOnWithTheFrames) {
    Clock::Set(DateTime(2026, 1, 1), TimeSpan::Hours(7));
    Clock::Pass(90);
    EXPECT_EQ(Clock::Utc(), DateTime(2026, 1, 1, 0, 1, 30));
    EXPECT_EQ(Clock::Local().Split().hour, 7);
    Clock::Release();
    EXPECT_GT(Clock::Utc(), DateTime(2026, 6, 1));
}

}  // namespace
}  // namespace engine
