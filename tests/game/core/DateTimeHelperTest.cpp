/*
 * Checks how the game tells the time: changes of day, week and month, the last login, corrections
 * by a server and simulated dates, all on a Clock that the tests set and move by hand. The fixture
 * sets that clock, builds a World on it and empties the preferences; each test then fetches the
 * DateTimeHelper and listens to its events. Play() lets time pass in frames, while Clock::Pass()
 * jumps without one. StartAgain() swaps the world for a new one, so whatever is still known
 * afterwards was stored.
 */
#include "game/core/DateTimeHelper.h"

#include <gtest/gtest.h>

#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"

namespace game {
namespace {

constexpr int hour = 3600;

class DateTimeHelperTest : public testing::Test {
  protected:
    // The game's time; the world's is four hours ahead.
    explicit DateTimeHelperTest(DateTime now = DateTime(2026, 2, 27, 23, 59, 57)) {
        DataFolder::Use(testing::TempDir() + "clock");
        // Three seconds before midnight in the game is 03:59:57 on the 28th here. The clock is set
        // before the world is made, so the world starts with this time.
        Clock::Set(now + TimeSpan::Hours(4));
        world.emplace();
        Preferences::Current().Clear();
    }
    ~DateTimeHelperTest() override {
        world.reset();
        Clock::Release();
    }
    // Time moves before each frame, so a frame already sees the new time: 5.5 seconds make 330
    // steps.
    void Play(double seconds) {
        for (int i = 0; i < seconds * 60; ++i) {
            Clock::Pass(1.0 / 60);
            world->Frame(false);
        }
    }
    // The old world goes first, so the seconds pass while no game is running. Fetch Instance()
    // again after this call.
    void StartAgain(double secondsLater = 0) {
        world.reset();
        Clock::Pass(secondsLater);
        world.emplace();
    }
    std::optional<World> world;
};

TEST_F(DateTimeHelperTest, TellsWhenADayBeginsAlsoWhilePaused) {
    // A scale of 0 stops the world's own time, so the countdown must follow the clock.
    world->time.scale = 0;
    std::vector<int> left;
    int days = 0, weeks = 0, months = 0;
    DateTimeHelper& clock = DateTimeHelper::Instance();
    // The span left may be a fraction off a whole second; adding 0.5 before the cut makes 2.98 a
    // 3.
    clock.day.onClock.Add(
        [&](TimeSpan span) { left.push_back(static_cast<int>(span.TotalSeconds() + 0.5)); });
    clock.day.onChange.Add([&] { ++days; });
    clock.week.onChange.Add([&] { ++weeks; });
    clock.month.onChange.Add([&] { ++months; });
    EXPECT_FALSE(clock.IsLoginInNewDay());
    Play(5.5);
    // One reading at once, then one a second. After 0 the count starts again from the next
    // midnight.
    EXPECT_EQ(left, (std::vector<int>{3, 2, 1, 0, 24 * hour - 1, 24 * hour - 2}));
    EXPECT_TRUE(clock.IsLoginInNewDay()) << "though nobody logged in";
    clock.lastLogin = DateTimeHelper::GetTimeNow();
    Clock::Pass(24 * hour);  // the device slept over the end of February
    Play(3);
    EXPECT_TRUE(clock.IsLoginInNewDay());
    // Midnight passed twice, into the 28th and into 1 March. The 27th and 28th share the block of
    // days 22 to 28, so only the second midnight began a week, and a month with it.
    EXPECT_EQ(days, 2);
    EXPECT_EQ(weeks, 1);
    EXPECT_EQ(months, 1);
}

TEST_F(DateTimeHelperTest, WeeksAreBlocksOfTheMonth) {
    DateTimeHelper& clock = DateTimeHelper::Instance();
    // Blocks begin on days 1, 8, 15, 22 and 29 and are cut short by the end of the month, so 29
    // February 2028 is a block of its own.
    const struct {
        DateTime now, next;
        int week;
    } cases[] = {
        {{2026, 3, 1}, {2026, 3, 8}, 1},   {{2026, 3, 7, 23}, {2026, 3, 8}, 1},
        {{2026, 3, 8}, {2026, 3, 15}, 2},  {{2026, 2, 28}, {2026, 3, 1}, 4},
        {{2028, 2, 28}, {2028, 2, 29}, 4}, {{2026, 12, 29}, {2027, 1, 1}, 5},
        {{2026, 12, 31}, {2027, 1, 1}, 5},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(clock.week.next(c.now), c.next) << c.now.Month() << "/" << c.now.Day();
        EXPECT_EQ(DateTimeHelper::WeekOf(c.now), c.week);
    }
    // These weeks turn on Mondays instead: 7 December 2026 is one and begins week 2. A Sunday
    // before the month's first Monday can count as 1, as on 6 December, or as 0, as on 5 July.
    const std::pair<DateTime, int> calendarWeeks[] = {
        {{2026, 12, 1}, 1}, {{2026, 12, 6}, 1}, {{2026, 12, 7}, 2}, {{2026, 7, 5}, 0}, {{2026, 7, 6}, 1}};
    for (const auto& [date, week] : calendarWeeks)
        EXPECT_EQ(DateTimeHelper::GetWeekByDate(date), week) << date.Month() << "/" << date.Day();
    EXPECT_EQ(DateTimeHelper::MondayOf({2026, 12, 27, 5}), DateTime(2026, 12, 21, 5)) << "of a Sunday";
    EXPECT_EQ(DateTimeHelper::MondayOf({2026, 12, 21}), DateTime(2026, 12, 21));
}

TEST_F(DateTimeHelperTest, KnowsWhenThePlayerWasHereLast) {
    // Makes the helper while it is still the 27th; ten seconds later midnight is past.
    DateTimeHelper::Instance();
    StartAgain(10);
    EXPECT_EQ(DateTimeHelper::Instance().lastLogin.Day(), 27);
    EXPECT_TRUE(DateTimeHelper::Instance().IsLoginInNewDay());
    DateTimeHelper::Instance().LoadTimeFromAccount({});
    EXPECT_EQ(DateTimeHelper::Instance().lastLogin.Day(), 27)
        << "an account that was never here changes nothing";
    DateTimeHelper::Instance().LoadTimeFromAccount(DateTimeHelper::GetTimeNow());
    EXPECT_FALSE(DateTimeHelper::Instance().IsLoginInNewDay());

    StartAgain();
    Preferences::Current().Set("key_save_last_date_login", "31.12. um elf");
    EXPECT_FALSE(DateTimeHelper::Instance().IsLoginInNewDay()) << "a date that can't be read is none";
}

TEST_F(DateTimeHelperTest, ChangingTheDevicesClockChangesNothing) {
    const DateTime before = DateTimeHelper::GetTimeNow();
    Clock::ChangeByHand(TimeSpan::Days(3));
    EXPECT_EQ(DateTimeHelper::GetTimeNow(), before);
    StartAgain();
    EXPECT_EQ(DateTimeHelper::GetTimeNow(), before) << "nor does it while the game is closed";
}

TEST_F(DateTimeHelperTest, AServerCorrectsADeviceThatWasStartedWithAWrongDate) {
    // The device runs 20 days ahead of this.
    const DateTime real = Clock::Utc() - TimeSpan::Days(20);
    DateTimeHelper& clock = DateTimeHelper::Instance();
    int corrected = 0;
    clock.onCorrected.Add([&] { ++corrected; });
    // Puts a reply with the given date in place of the network, then asks for the time.
    const auto ask = [&](DateTime server) {
        clock.send = [server](const HttpRequest&) {
            return HttpReply{.outcome = HttpReply::Outcome::Answered, .status = 200, .date = server};
        };
        clock.GetInternetTimeNowAsync(nullptr, [](DateTime, bool isTold) { EXPECT_TRUE(isTold); });
    };
    ask(Clock::Utc() + TimeSpan::Minutes(2));
    EXPECT_EQ(corrected, 0) << "an answer takes its time";
    ask(real);
    EXPECT_EQ(corrected, 1);
    EXPECT_EQ(DateTimeHelper::UtcNow(), real);
    Play(1.5);
    // Counted from the wrong date, about 20 days would be left.
    EXPECT_LT(clock.day.left, TimeSpan::Days(1));
    StartAgain(hour);
    EXPECT_LT(DateTimeHelper::UtcNow() - real, TimeSpan::Hours(2)) << "it is remembered";
}

TEST_F(DateTimeHelperTest, ASimulatedTimeGoesOn) {
    DateTimeHelper& clock = DateTimeHelper::Instance();
    std::string told;
    clock.day.onChange.Add([&] { told += "d"; });
    clock.week.onChange.Add([&] { told += "w"; });
    clock.month.onChange.Add([&] { told += "m"; });
    clock.Simulate({2026, 2, 26, 12});
    // The 26th and 27th lie in the same block and month, so going back tells of a new day alone.
    EXPECT_EQ(told, "d");
    clock.Simulate({2026, 3, 1});
    // The month is told first, then the week, then the day.
    EXPECT_EQ(told, "dmwd");
    StartAgain();
    Clock::Pass(hour);
    EXPECT_EQ(DateTimeHelper::GetTimeNow(), DateTime(2026, 3, 1, 1));
    DateTimeHelper::Instance().StopSimulating();
    // The device's own clock went on beneath the simulation and stands at 28 February.
    EXPECT_EQ(DateTimeHelper::GetTimeNow().Month(), 2);
}

}  // namespace
}  // namespace game
