// Countdowns of the game's time and of the calendar.

#include "game/core/DateTimeHelper.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/ui/widgets/clocks/UITimer.h"
#include "tests/game/ui/widgets/WidgetTest.h"

namespace game {
namespace {

class TimersTest : public WidgetTest {
  protected:
    UITimer& timer = Make<UITimer>("ui/widgets/timer");
    const Label& shown = *timer.GetObject().FindBelow<Label>();
    int finished = 0, nearEnd = 0;

    TimersTest() {
        timer.OnFinishedCallBack.Add([this] { ++finished; });
        timer.On15sLeftCallBack.Add([this] { ++nearEnd; });
    }
    // Some of these tests set the clock to a fixed date. It is shared by the whole program, so it
    // is released after each test.
    ~TimersTest() override { Clock::Release(); }
};

TEST_F(TimersTest, CountsDownToZeroAndASecondMore) {
    timer.ShowCountdown(3, "mm\\:ss");
    for (const char* text : {"00:03", "00:02", "00:01", "00:00"}) {
        EXPECT_EQ(shown.Text(), text);
        EXPECT_EQ(finished, 0);
        // Slightly more than a second, so a tick that falls just behind a frame is not missed.
        // Four rounds add up to 4.08 seconds, which is still short of a fifth tick.
        Play(1.02);
    }
    // Zero is shown for a full second before the end is reported, so a countdown from 3 counts 4
    // seconds. It starts below 15, yet the call for the last 15 seconds still comes once.
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(nearEnd, 1);
    EXPECT_EQ(timer.TimeCounted, 4);
    // A negative time is over at once: the callback runs within this call and the text stops at
    // zero.
    timer.ShowCountdown(-1);
    EXPECT_EQ(finished, 2);
    EXPECT_EQ(shown.Text(), "00:00");
}

TEST_F(TimersTest, ItsLastSecondsThrobAndLeaveNothingBehind) {
    const Color calm = shown.color;
    timer.ShowCountdown(16);
    Play(0.25);
    EXPECT_EQ(nearEnd, 0);
    EXPECT_EQ(shown.color, calm);
    // Now 1.25 seconds are gone and the count stands at 15. That is a quarter of a second into the
    // first throb, where the label is large and has lost most of its green.
    Play(1);
    EXPECT_EQ(nearEnd, 1);
    EXPECT_GT(shown.GetObject().LocalScale().x, 2);
    EXPECT_LT(shown.color.g, 0.3f);
    timer.ShowCountdown(100);  // in the middle of it
    // No frame has run since the restart, so ShowCountdown itself has to undo size and colour.
    // Otherwise the next throb would start from a label that is already swollen.
    EXPECT_EQ(shown.GetObject().LocalScale(), Vec2(1, 1));
    EXPECT_EQ(shown.color, calm);
}

TEST_F(TimersTest, StandsStillWhileItIsSwitchedOff) {
    timer.GetObject().SetActive(false);
    // Even a countdown that is over from the start must not report its end while the object is
    // off.
    timer.ShowCountdown(-1);
    EXPECT_EQ(finished, 0);
    timer.GetObject().SetActive(true);
    timer.ShowCountdown(1);
    // This one was begun while the object was on, and three seconds are more than it needs, so
    // only being switched off holds it back.
    timer.GetObject().SetActive(false);
    Play(3);
    EXPECT_EQ(finished, 0);
}

// A whole stage: no second is lost to frames that don't end with it.
TEST_F(TimersTest, KeepsInStepWithTheGame) {
    timer.ShowCountdown(300);
    // At this odd speed frames do not fit evenly into seconds. Over 250 seconds the slack is 0.03,
    // so losing a mere thousandth at each tick would add up to 0.25 and fail.
    world.time.scale = 0.77f;
    const double start = world.time.now;
    while (timer.TimeCounted < 250) world.Frame(false);
    EXPECT_NEAR(world.time.now - start, 250, 0.03);
}

TEST_F(TimersTest, TellsDaysAndTheClockUntilADate) {
    // 10 o'clock with an offset of 7 hours is 17:00 for the ticker. From there to 19:04:05 three
    // days later it is 3 days, 2 hours, 4 minutes and 5 seconds.
    Clock::Set(DateTime(2026, 12, 20, 10), TimeSpan::Hours(7));
    Object& object = Object::Create("ticker", &screen);
    object.Add<Box>();
    const Label& label = object.Add<Label>();
    auto& ticker = object.Add<ClockTicker>();
    ticker.Load(DateTime(2026, 12, 23, 19, 4, 5));
    EXPECT_EQ(label.Text(), "03d 02:04:05");
    ticker.Load(DateTime(2026, 12, 1));
    EXPECT_EQ(label.Text(), "00d 00:00:00") << "it is over";
}

TEST_F(TimersTest, CountsToAMomentOfTheGamesClockAndSaysWhenItHasCome) {
    Clock::Set(DateTime(2026, 12, 20, 10), TimeSpan::Hours(7));
    Object& object = Object::Create("ticker", &screen);
    object.Add<Box>();
    const Label& label = object.Add<Label>();
    auto& ticker = object.Add<ClockTicker>();
    int over = 0;
    ticker.over.Add([&over] { ++over; });
    const DateTime now = DateTimeHelper::GetTimeNow();
    // 74.1 hours are 3 days and 2.1 hours, and the tenth is 6 minutes. With days to show the
    // seconds are left out, and below a day they return.
    for (const auto& [left, text] : {std::pair(TimeSpan::Hours(74.1), "3d 02:06"),
                                     {TimeSpan::Hours(23), "23:00:00"},
                                     {TimeSpan::Seconds(2), "00:00:02"}}) {
        // Each call replaces the countdown before it, so what runs on after the loop is the last
        // one, of two seconds.
        ticker.CountTo(now + left);
        EXPECT_EQ(label.Text(), text);
    }
    Play(1);
    EXPECT_EQ(over, 0);
    // Moves the game's clock by a second, then plays frames so that the ticker can notice. Four
    // seconds go well past the end, so a ticker that reported it again with each tick would count
    // more than one.
    for (int second = 0; second < 4; ++second) Clock::Pass(1), Play(1);
    EXPECT_EQ(over, 1);
    EXPECT_EQ(label.Text(), "00:00:00");
}

}  // namespace
}  // namespace game
