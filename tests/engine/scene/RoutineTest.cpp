/*
 * Checks how coroutines run as routines of a component: when they start, wait, pause, stop, and
 * who is freed first. The coroutines in the fixture write their progress into a story, and a guard
 * inside them adds a mark when the coroutine's frame is freed, so one list shows both what ran and
 * what was cleaned up. A routine runs to its first wait as soon as it is started, and goes on when
 * the world runs a frame.
 */
#include "engine/scene/Routine.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

using Story = std::vector<std::string>;

struct Guard {  // leaves a mark when its frame is freed
    Story& story;
    std::string mark;
    ~Guard() { story.push_back(mark); }
};

class Actor : public Component {
    COMPONENT(Actor, Component)
};
DESCRIBE(Actor) {}

class RoutineTest : public testing::Test {
  protected:
    World world;
    Actor& actor = Object::Create("actor").Add<Actor>();
    Story story;

    void Frames(int count) {
        for (int i = 0; i < count; ++i) world.Frame(false);
    }

    // The name is taken by value because a coroutine keeps its own copy of such a parameter,
    // whereas a reference could dangle after the first wait. The guard comes first, so its mark
    // falls whether the routine finishes or is stopped.
    Routine Count(int frames, std::string name) {
        Guard guard{story, name + " freed"};
        for (int i = 0; i < frames; ++i) {
            story.push_back(name + std::to_string(i));
            co_await NextFrame();
        }
        story.push_back(name + " done");
    }
    Routine Nest(std::string name) {
        Guard guard{story, name + " freed"};
        co_await Count(2, "inner");
        story.push_back(name + " goes on");
        co_await NextFrame();
    }
    Routine Throwing() {
        co_await NextFrame();
        throw std::runtime_error("broken wing");
    }
    Routine WaitFor(Routine other) {
        co_await other;
        story.push_back("heard");
    }
    // Takes a pointer because the handle is assigned once StartRoutine has returned. The first
    // wait makes sure of that: without it, Stop would be called on an empty handle.
    Routine StopsItself(Routine* self) {
        Guard guard{story, "freed"};
        co_await NextFrame();
        self->Stop();
        story.push_back("runs on");
        co_await NextFrame();
        story.push_back("never");
    }
    Routine SwitchesOff() {
        Guard guard{story, "freed"};
        actor.GetObject().SetActive(false);
        story.push_back("runs on");
        co_await NextFrame();
        story.push_back("never");
    }
    Routine BySide(bool all) {
        std::vector<Routine> parts = {Count(1, "a"), Count(3, "b")};
        co_await (all ? All(std::move(parts)) : Any(std::move(parts)));
        story.push_back("on");
    }
    Routine After(Wait wait) { co_await std::move(wait); }

    // Gives up after 1000 frames, so a wait that does not end fails a comparison and does not hang
    // the test.
    int FramesUntilOver(Wait wait) {
        const Routine routine = actor.StartRoutine(After(std::move(wait)));
        int frames = 0;
        for (; routine && frames < 1000; ++frames) Frames(1);
        return frames;
    }
};

TEST_F(RoutineTest, RunsToItsFirstWaitWhenStarted) {
    // Calling the coroutine runs none of it, not even its guard; StartRoutine does.
    const Routine created = Count(1, "a");
    EXPECT_TRUE(created);
    EXPECT_TRUE(story.empty());
    const Routine started = actor.StartRoutine(created);
    EXPECT_EQ(story, (Story{"a0"}));
    Frames(1);
    EXPECT_EQ(story, (Story{"a0", "a done", "a freed"}));
    EXPECT_FALSE(started);
}

TEST_F(RoutineTest, WaitsTakeAtLeastOneFrame) {
    EXPECT_EQ(FramesUntilOver(NextFrame()), 1);
    EXPECT_EQ(FramesUntilOver(EndOfFrame()), 1);
    EXPECT_EQ(FramesUntilOver(Seconds(0)), 1);
    EXPECT_EQ(FramesUntilOver(Seconds(-3)), 1);
    // 0.5 s at 1/60 s a frame are 30 frames. At half speed Seconds takes 60, while RealSeconds
    // still takes 30 with time at a standstill.
    EXPECT_EQ(FramesUntilOver(Seconds(0.5)), 30);
    EXPECT_EQ(FramesUntilOver(Until([] { return true; })), 1);
    world.time.scale = 0.5f;
    EXPECT_EQ(FramesUntilOver(Seconds(0.5)), 60);
    world.time.scale = 0;
    EXPECT_EQ(FramesUntilOver(RealSeconds(0.5)), 30);
}

TEST_F(RoutineTest, StoppingFreesTheWholeChainInnermostFirst) {
    Routine outer = actor.StartRoutine(Nest("outer"));
    outer.Stop();
    outer.Stop();
    EXPECT_EQ(story, (Story{"inner0", "inner freed", "outer freed"}));
    EXPECT_FALSE(outer);
}

TEST_F(RoutineTest, EndsWithItsObject) {
    Object& parent = Object::Create("parent");
    actor.GetObject().SetParent(parent);
    const Routine routine = actor.StartRoutine(Count(9, "a"));
    parent.SetActive(false);
    EXPECT_FALSE(routine);
    parent.SetActive(true);
    Frames(2);
    EXPECT_EQ(story, (Story{"a0", "a freed"}));
    parent.SetActive(false);
    // On a switched-off object a routine is over before it began: neither "b0" nor "b freed" is
    // told, so the story keeps its two lines.
    EXPECT_FALSE(actor.StartRoutine(Count(9, "b")));
    EXPECT_EQ(story.size(), 2u);
    parent.SetActive(true);
    actor.SetEnabled(false);  // the component alone: its routines go on until the object goes
    const Routine last = actor.StartRoutine(Count(9, "c"));
    EXPECT_TRUE(last);
    parent.SetActive(false);
    EXPECT_FALSE(last);
}

TEST_F(RoutineTest, StoppingAllLeavesWhatTheirGuardsStart) {
    struct Leaving {
        std::function<void()> call;
        ~Leaving() { call(); }
    };
    const auto calling = [](std::function<void()> call) -> Routine {
        const Leaving guard{std::move(call)};
        co_await NextFrame();
    };
    actor.StartRoutine(Count(9, "a"));
    actor.StartRoutine(calling([this] { actor.StartRoutine(Count(9, "new")); }));
    actor.StartRoutine(Count(9, "b"));
    actor.StopRoutines();
    // Freeing the second routine starts "new" in the middle of StopRoutines. It is not among those
    // being stopped, so it runs to its first wait between the two other ends and lives on. The
    // count of 4 is the three stopped ones and this one.
    EXPECT_EQ(story, (Story{"a0", "b0", "a freed", "new0", "b freed"}));
    EXPECT_EQ(world.routines.Count(), 4u);  // until they next run
    Frames(1);
    EXPECT_EQ(world.routines.Count(), 1u);
    actor.GetObject().SetActive(false);
    EXPECT_EQ(story.back(), "new freed");
}

TEST_F(RoutineTest, MayEndItselfAndRunsOnToItsNextWait) {
    Routine self;
    self = actor.StartRoutine(StopsItself(&self));
    Frames(2);
    // Stopping a routine from within cannot free it at once, since it is still running. It goes on
    // to its next wait and is freed there, so "never" is not reached.
    EXPECT_EQ(story, (Story{"runs on", "freed"}));
    story.clear();
    actor.StartRoutine(SwitchesOff());
    Frames(1);
    EXPECT_EQ(story, (Story{"runs on", "freed"}));
}

TEST_F(RoutineTest, WhoWaitsForAStoppedOneGoesOnWhenRoutinesNextRun) {
    Routine other = actor.StartRoutine(Count(9, "a"));
    actor.StartRoutine(WaitFor(other));
    other.Stop();
    EXPECT_EQ(story.back(), "a freed");
    Frames(1);
    EXPECT_EQ(story.back(), "heard");
}

TEST_F(RoutineTest, AnExceptionEndsOnlyTheRoutineThatThrew) {
    LogCapture log;
    // The exception is logged and does not reach the routine that waits. For that one the other
    // has simply ended, and it goes on a frame later.
    actor.StartRoutine(WaitFor(Throwing()));
    Frames(1);
    EXPECT_TRUE(log.Has("broken wing"));
    EXPECT_TRUE(story.empty());
    Frames(1);
    EXPECT_EQ(story, (Story{"heard"}));
}

TEST_F(RoutineTest, ResumingContinuesInnermostFirstWithoutTheRestOfItsWait) {
    Routine outer = actor.StartRoutine(Nest("outer"));
    outer.Pause();
    Frames(5);
    EXPECT_EQ(story, (Story{"inner0"}));
    outer.Resume();
    // The inner routine has to finish first: one frame for "inner1", one for its end, after which
    // the outer one continues in the same frame.
    Frames(2);
    EXPECT_EQ(story, (Story{"inner0", "inner1", "inner done", "inner freed", "outer goes on"}));

    Routine waiting = actor.StartRoutine(After(Seconds(60)));
    waiting.Pause();
    waiting.Resume();
    // One frame is enough, where the wait of 60 s would have taken 3600.
    Frames(1);
    EXPECT_FALSE(waiting);
}

TEST_F(RoutineTest, SeveralCanBeWaitedFor) {
    const Routine shorter = actor.StartRoutine(Count(2, "a")), longer = actor.StartRoutine(Count(5, "b"));
    const Routine any = actor.StartRoutine(After(Any({shorter, longer})));
    const Routine all = actor.StartRoutine(After(All({shorter, longer})));
    // The shorter one is over in frame 2 and the longer one in frame 5, so after 3 frames Any has
    // ended and All has not.
    Frames(3);
    EXPECT_FALSE(any);
    EXPECT_TRUE(all);
    Frames(3);
    EXPECT_FALSE(all);
}

TEST_F(RoutineTest, PartsRunSideBySideAndEndWithWhoWaits) {
    actor.StartRoutine(BySide(true));
    EXPECT_EQ(story, (Story{"a0", "b0"}));
    Frames(6);
    EXPECT_EQ(story, (Story{"a0", "b0", "a done", "a freed", "b1", "b2", "b done", "b freed", "on"}));

    story.clear();
    actor.StartRoutine(BySide(false));
    Frames(3);
    // The end of "a" satisfies Any, which then frees "b" before the waiting routine goes on. "b1"
    // is still told because both parts run in that frame.
    EXPECT_EQ(story, (Story{"a0", "b0", "a done", "a freed", "b1", "b freed", "on"}))
        << "the slower one ends";

    story.clear();
    Routine stopped = actor.StartRoutine(BySide(true));
    stopped.Stop();
    EXPECT_EQ(story, (Story{"a0", "b0", "a freed", "b freed"}));
    // The waiting routine and its two parts.
    EXPECT_EQ(world.routines.Count(), 3u) << "kept until routines run next";
    Frames(1);
    EXPECT_EQ(world.routines.Count(), 0u);
}

}  // namespace
}  // namespace engine
