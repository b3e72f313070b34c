// The scripts of monsters.

#include "game/fight/combat/TimedEventScheduler.h"

#include "tests/game/fight/guns/GunRange.h"

namespace game {

// Stands beside the scheduler on the monster and records the calls it gets, so a test can read
// their order as a string. EndScript resets the scheduler from within one of its own events.
class Diary : public Component {
    COMPONENT(Diary, Component)
  public:
    std::string written;
    void Write(const std::string& what) { written += what; }
    void EndScript(const std::string&) { GetObject().Get<TimedEventScheduler>().Reset(); }
};
// The script names its operations as text, so a method has to be listed here to be called from it.
DESCRIBE(Diary) { OPERATIONS(Write, EndScript); }

class ScheduleTest : public GunRange {
  protected:
    // Three events: a, then 0.1 of waiting, b with no wait, c followed by 0.2. The attributes go
    // into the scheduler's own tag, and third swaps the operation of the last event.
    static TimedEventScheduler& Script(const std::string& attributes, const std::string& third = "Write") {
        return Make<TimedEventScheduler>("<object name='monster'><Diary/><TimedEventScheduler " + attributes +
                                         R"(>
            <events timeDelay="0.1"><scheduledEvent operation="Write" argument="a"/></events>
            <events><scheduledEvent operation="Write" argument="b"/></events>
            <events timeDelay="0.2"><scheduledEvent operation=")" +
                                         third + "\" argument='c'/></events></TimedEventScheduler></object>");
    }
    static const std::string& Written(TimedEventScheduler& script) {
        return script.GetObject().Get<Diary>().written;
    }
};

TEST_F(ScheduleTest, CallsOneAfterTheOther) {
    TimedEventScheduler& script = Script("repeat='true'");
    script.Run();
    // A second Run while the script is running must not write another "a".
    script.Run();
    EXPECT_EQ(Written(script), "a");
    Pass(0.12);
    EXPECT_EQ(Written(script), "abc") << "without a delay, the next comes at once";
    Pass(0.1);
    // A delay counts after its event: c came at 0.1, so the next "a" is due at 0.3. The pause at
    // about 0.22 keeps the rest of that wait, which runs out after Resume.
    script.Pause();
    Pass(1);
    EXPECT_EQ(Written(script), "abc");
    script.Resume();
    Pass(0.11);
    EXPECT_EQ(Written(script), "abca");
    // At half speed a Pass of 0.1 uses up only 0.05 of the delay, so the wait after "a" needs the
    // second Pass to run out.
    script.SetSpeedScale(0.5f);
    Pass(0.1);
    EXPECT_EQ(Written(script), "abca");
    Pass(0.1);
    EXPECT_EQ(Written(script), "abcabc");
    script.Reset();
    Pass(1);
    EXPECT_EQ(Written(script), "abcabc");
    script.Run();
    EXPECT_EQ(Written(script), "abcabca");
}

// One round takes 0.3, so without the reset a Pass of 2 would write "ab" several times over.
TEST_F(ScheduleTest, EndsWhenItsEventSaysSo) {
    TimedEventScheduler& script = Script("runOnStart='true' repeat='true'", "EndScript");
    Pass(2);
    EXPECT_EQ(Written(script), "ab");
}

TEST_F(ScheduleTest, ARoundWithoutAnyDelayTakesTime) {
    TimedEventScheduler& script = Script("repeat='true'");
    for (EventSchedule& event : script.events) event.timeDelay = 0;
    script.Run();
    Pass(0.05);
    // Each round writes three letters, so this allows two to four rounds. A repeating script
    // without delays has to give way to the next frame, or Run would not come back.
    EXPECT_GE(Written(script).size(), 6u);
    EXPECT_LE(Written(script).size(), 12u);
}

}  // namespace game
