/*
 * Sends events and counts through the game's own calls and compares what the analytics service
 * recorded with plain text. LogEvent() leads to services.latest, which Told() flattens into one
 * line in order of arrival, or to the receivers themselves when a test replaces their tell
 * function. Waiting events and routines move on only while Pass() draws frames, so each delay is
 * measured in game time. The counters live in a file of their own, which is removed before each
 * test.
 */
#include "platform/Analytics.h"

#include "engine/files/Background.h"
#include "game/core/LogEvent.h"
#include "game/player/services/CountAdjustStorage.h"
#include "game/player/services/LifeTimeSpent.h"
#include "game/player/services/ReferrerParameters.h"
#include "game/player/services/TokenAdjust.h"
#include "platform/Attribution.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class AnalyticsTest : public ProfileTest {
  protected:
    // The base fixture is built first, so the world is already there when the file goes, but no
    // test line has counted anything yet.
    AnalyticsTest() { DataFolder::Remove("urst/CountAdjustEventData3.dat"); }

    platform::Analytics& services = platform::Analytics::Current();

    void Pass(double seconds) {
        // The end is fixed once, and the last frame may run slightly past it. Tests therefore wait
        // a little less or a little more than a limit, not exactly as long.
        for (const double end = world.time.now + seconds; world.time.now < end;) world.Frame(false);
    }
    // Names of the latest events, and their values.
    std::string Told() const {
        std::string told;
        // One space follows each name and value, so expected texts end with a space: event a with
        // the value 1 reads "a 1 ".
        for (const auto& [name, parameters] : services.latest) {
            told += name + " ";
            for (const auto& parameter : parameters) told += parameter.value.ToText() + " ";
        }
        return told;
    }
};

TEST_F(AnalyticsTest, EventsWaitForTheSlowestAndKeepTheirOrder) {
    // The reference is bound to the receiver's own flag, so setting isReady further down makes
    // this same receiver ready.
    bool& isReady = services.receivers[platform::Analytics::Cloud].isReady = false;
    platform::Analytics::Parameters parameters{{"n", 1}};
    LogEvent("a", parameters);
    parameters[0].value = 2;  // the caller's own; what was told stays
    LogEvent("b", parameters);
    LogEvent("c");
    Pass(20);
    EXPECT_EQ(Told(), "");
    // The third argument lets an event pass the queue: it is told at once, before a, b and c,
    // which were logged earlier.
    LogEvent("urgent", {}, true);
    EXPECT_EQ(Told(), "urgent ");

    isReady = true;
    // 0.9 and 0.2 seconds enclose the first full second after the receiver became ready. The queue
    // then empties bit by bit, not in one frame.
    Pass(0.9);
    EXPECT_EQ(Told(), "urgent ");
    Pass(0.2);
    EXPECT_EQ(Told(), "urgent a 1 ");
    // The receiver is ready by now, but b and c still wait, so d has to line up behind them or the
    // order would break.
    LogEvent("d");
    Pass(0.5);
    EXPECT_EQ(Told(), "urgent a 1 b 2 ");
    Pass(1.5);
    EXPECT_EQ(Told(), "urgent a 1 b 2 c d ");
    LogEvent("e");
    EXPECT_EQ(Told(), "urgent a 1 b 2 c d e ") << "straight through from now on";
}

TEST_F(AnalyticsTest, EachServiceHearsWhatItUnderstands) {
    std::string heard;
    for (auto& service : services.receivers)
        service.tell = [&](const platform::Analytics::Logged& event) {
            // The variant's index is written before the text: "07" is the number 7 (index 0), "27"
            // is the text "7" (index 2).
            heard +=
                std::to_string(event.parameters[0].value.index()) + event.parameters[0].value.ToText() + " ";
        };
    LogEvent("level", {{"n", 7}});
    EXPECT_EQ(heard, "07 07 27 27 ") << "two know numbers, two only text";
    heard.clear();
    services.receivers[platform::Analytics::SocialNetwork].isReady = false;
    LogEvent("level", {{"n", 7}});
    EXPECT_EQ(heard, "07 27 27 ") << "nobody waits for the social network";
    heard.clear();
    // The social network is still not ready here, so with this one failing both number receivers
    // are silent and just the two "27" remain. The exception must not reach LogEvent()'s caller.
    services.receivers[platform::Analytics::Own].tell = [](const auto&) { throw std::runtime_error("full"); };
    LogEvent("level", {{"n", 7}});
    EXPECT_EQ(heard, "27 27 ") << "one that fails keeps nobody from playing, or the others from hearing";
}

TEST_F(AnalyticsTest, TheFirstHalfHourIsToldMinuteByMinute) {
    world.routines.Start(TrackLifeTimeUserSpentInGame());
    // 1730 seconds are 28 minutes and 50 seconds, so minute 29 is full after 10 more and minute 30
    // after 70, both within the 75 played.
    Save().timeSpentInSecond = 1730;
    Pass(75);
    EXPECT_EQ(Told(), "lifetime_spent 29 lifetime_spent 30 ");
    Pass(100);
    // 175 seconds were played since 1730, yet the count stops at 1800, the end of the half hour.
    EXPECT_EQ(Save().timeSpentInSecond, 1800);
    DataManager::ResetToDefault();
    Pass(61);
    EXPECT_EQ(Told(), "lifetime_spent 29 lifetime_spent 30 lifetime_spent 1 ") << "of a new beginning";
    // The flag freezes the count: it still reads 60 after a second minute of play.
    Save().needTrackLifeTimeSpent = false;
    Pass(61);
    EXPECT_EQ(Save().timeSpentInSecond, 60);
}

TEST_F(AnalyticsTest, MilestonesAreReachedOnce) {
    auto& tokens = TokenAdjust::Current().tokens;
    // Both names must exist already, since operator[] below would quietly add a missing one and
    // the test would prove nothing about the real table.
    ASSERT_TRUE(tokens.contains("league_game_start_3") && tokens.contains("level_up_5"));
    tokens["league_game_start_3"] = "abc123";
    tokens["level_up_5"] = "def456";
    const auto start = [] {
        CountAdjustStorage::Current().Count(&CountAdjustEventData::countLeagueGameStart, "league_game_start");
    };
    // The count becomes part of the event's name, and just the third of five starts has a name
    // that is told.
    for (int i = 0; i < 5; ++i) start();
    EXPECT_EQ(Told(), "league_game_start_3 ");
    // One gift of experience crosses four levels. Each is told separately, and at level 5 the
    // milestone comes before the plain event.
    Player().AddExp(Levels().GetExpForLevel(1) + Levels().GetExpForLevel(2) + Levels().GetExpForLevel(3) +
                    Levels().GetExpForLevel(4));
    EXPECT_EQ(Told(), "league_game_start_3 level_up 2 level_up 3 level_up 4 level_up_5 level_up 5 ");
    EXPECT_EQ(platform::Attribution::Current().tracked, (std::vector<std::string>{"abc123", "def456"}));

    CountAdjustStorage& counts = CountAdjustStorage::Current();
    counts.data.countAdClick = counts.data.countAdComplete = 3;
    counts.ResetToDefaultValue();
    EXPECT_EQ(counts.data.countAdClick, 3) << "it belongs to the device";
    EXPECT_EQ(counts.data.countAdComplete, 0);
    counts.data.countLeagueGameStart = 5;
    counts.Save();

    // Background work has to end before another world reads the counters, or it could find the
    // file without the 5.
    Background::Current().Finish();
    const World restarted;
    EXPECT_EQ(CountAdjustStorage::Current().data.countLeagueGameStart, 5);
    // A file that can't be read counts as none: the counters begin at zero and the start goes on.
    DataFolder::Write("urst/CountAdjustEventData3.dat", "damaged");
    const World damaged;
    EXPECT_EQ(CountAdjustStorage::Current().data.countLeagueGameStart, 0);
}

TEST_F(AnalyticsTest, WhatLedToTheGameIsTakenApart) {
    const std::string long49(49, 'x'), long50(50, 'x');
    const auto told = [](const std::string& referrer) {
        std::string names;
        for (const auto& [name, value] : ReferrerParameters(referrer))
            names += name + ":" + value.ToText() + " ";
        return names;
    };
    // The first of two equal names wins, a value ends at a second '=', and pairs without a name, a
    // value or a '=' are left out. A value of 49 characters is kept, one of 50 is dropped whole.
    const std::pair<std::string, std::string> cases[] = {
        {"", ""},
        {"a=1&a=2&b=", "a:1 "},
        {"k=v=w&=x&lonely&&b=2", "k:v b:2 "},
        {"a=" + long50 + "&b=" + long49, "b:" + long49 + " "},
    };
    for (const auto& [referrer, expected] : cases) EXPECT_EQ(told(referrer), expected);
    std::string many;
    // Eleven pairs of 49 characters each, with their '&', make 539. Ten are told and the last is
    // left out.
    for (char name = 'a'; name <= 'k'; ++name)
        many += std::string(&name, 1) + "=" + std::string(46, 'x') + "&";
    EXPECT_EQ(ReferrerParameters(many).size(), 10u) << "the one that crosses the line is still told";
}

}  // namespace
}  // namespace game
