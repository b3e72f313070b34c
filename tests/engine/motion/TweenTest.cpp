/*
 * Checks tweens, which change an object's place, turn, scale, colour or other fields over time, by
 * running a world frame by frame and looking at the result. Tests start tweens, advance time with
 * Frames at 1/60 s a frame, and read the handle, which is true while its tween still runs.
 * Callbacks leave their words in told, so both the order of calls and their absence can be
 * compared. Where an end is awaited, the count often runs a little past it, because summed frame
 * times can fall just short.
 */
#include "engine/motion/Tween.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/draw/DrawGroup.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Looks.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Pool.h"
#include "tests/engine/Allocations.h"

namespace engine {
namespace {

// Gives tweens a float and an int to change on a component, beside the built-in properties of the
// ghost.
class Lamp : public Component {
    COMPONENT(Lamp, Component)
  public:
    float glow = 0;
    int coins = 0;
    Color tint;
};
DESCRIBE(Lamp) {}

class TweenTest : public testing::Test {
  protected:
    // Must stay above ghost: members are built in this order, and Object::Create is given no world
    // to create in.
    World world;
    Object& ghost = Object::Create("ghost");
    std::vector<std::string> told;

    void Frames(int count) {
        for (int i = 0; i < count; ++i) world.Frame(false);
    }
    std::function<void()> Tell(std::string what) {
        return [this, what] { told.push_back(what); };
    }
    using Told = std::vector<std::string>;
};

TEST_F(TweenTest, RunsFromWhatItFindsToItsEnd) {
    // The start is read when the tween begins, not here. From (0, 12) to (6, 0), 30 linear frames
    // of 60 give (3, 6); a start taken at this line would miss the 12.
    const Tween tween = MoveTo(ghost, {6, 0}, 1).Ease(Ease::Linear).Then(Tell("there"));
    ghost.SetLocalPosition({0, 12});  // it begins in its turn of the frame
    Frames(30);
    EXPECT_NEAR(ghost.Position().x, 3, 1e-4f);
    EXPECT_NEAR(ghost.Position().y, 6, 1e-4f);
    EXPECT_TRUE(tween);
    Frames(31);
    EXPECT_EQ(ghost.Position(), Vec2(6, 0));
    EXPECT_EQ(told, Told{"there"});
    EXPECT_FALSE(tween);
}

TEST_F(TweenTest, TakesAsLongAsItIsTold) {
    // The expected frames are seconds times 60. The way to (3, 4) is 5 long, so a speed of 10
    // takes 0.5 s, or 30 frames; five loops of 0.1 s take as long, and a pace of 2 halves them to
    // 15.
    const struct {
        const char* what;
        std::function<Tween()> make;
        int frames;
    } cases[] = {
        {"no time", [&] { return MoveTo(ghost, {3, 4}, 0); }, 1},
        {"seconds", [&] { return MoveTo(ghost, {3, 4}, 0.5f); }, 30},
        {"speed", [&] { return MoveTo(ghost, {3, 4}, AtSpeed(10)); }, 30},
        {"speed without a way", [&] { return MoveTo(ghost, {0, 0}, AtSpeed(10)); }, 1},
        {"delay", [&] { return MoveTo(ghost, {3, 4}, 0.5f).Delay(0.5f); }, 60},
        {"loops", [&] { return MoveTo(ghost, {3, 4}, 0.1f).Loop(5); }, 30},
        {"pace",
         [&] {
             const Tween t = MoveTo(ghost, {3, 4}, 0.5f);
             t.SetPace(2);
             return t;
         },
         15},
        {"no speed", [&] { return MoveTo(ghost, {3, 4}, AtSpeed(0)); }, 200},
        {"sequence",
         [&] {
             // A speed counts within a sequence too: 0.25 + 0.1 + 1/4 is 0.6 s, or 36 frames. A
             // join lasts as long as its longest part, so the looped sequence below takes (0.1 +
             // 0.1) * 3, again 36.
             return Sequence({MoveBy(ghost, {1, 0}, 0.25f), Rest(0.1f), MoveBy(ghost, {1, 0}, AtSpeed(4))});
         },
         36},
        {"join", [&] { return Join({MoveBy(ghost, {1, 0}, 0.25f), TurnBy(ghost, 90, 0.5f)}); }, 30},
        {"looped sequence",
         [&] { return Sequence({MoveBy(ghost, {1, 0}, 0.1f), Join({Rest(0.1f), Rest(0.05f)})}).Loop(3); },
         36},
    };
    for (const auto& [what, make, expected] : cases) {
        // The way must be 5 long again for each case, or those with a speed would take another
        // time.
        ghost.SetLocalPosition({});
        const Tween tween = make();
        int frames = 0;
        // The limit is what ends the case with speed 0, whose tween never arrives.
        for (; tween && frames < 200; ++frames) Frames(1);
        EXPECT_NEAR(frames, expected, 1) << what;  // 60 times 1/60 may be a hair less than 1
        // Ends the tween that never arrives, so it cannot move the ghost during the next case.
        tween.Kill();
    }
}

TEST_F(TweenTest, ANewOneOfTheSamePropertyReplacesTheOld) {
    const Tween old = MoveTo(ghost, {9, 0}, 1).Ease(Ease::Linear).Then(Tell("never"));
    const Tween turn = TurnTo(ghost, 90, 1);
    Frames(20);
    // After 20 frames the old one is at 9 * 20 / 60 = 3, and the new one goes on from about there,
    // not from the origin. The turn is another property and keeps running.
    LocalMoveTo(ghost, {3, 5}, 0.5f);  // another way to move it
    Frames(1);
    EXPECT_FALSE(old);
    EXPECT_TRUE(turn);
    EXPECT_GE(ghost.Position().x, 3);
    Frames(31);
    EXPECT_EQ(ghost.Position(), Vec2(3, 5));

    // The two axes are separate properties, so neither of these replaces the other.
    const Tween x = LocalMoveXTo(ghost, 0, 1), y = LocalMoveYTo(ghost, 0, 1);
    // A delayed tween replaces nothing until its delay of 30 frames is over: x still runs after 20
    // frames and is gone after 40, while y has 60 to go through.
    LocalMoveXTo(ghost, 7, 0.1f).Delay(0.5f);
    Frames(20);
    EXPECT_TRUE(x);
    EXPECT_TRUE(y);
    Frames(20);
    EXPECT_FALSE(x);  // replaced once the delay was over
    EXPECT_TRUE(y);
    // A replaced tween does not call its Then.
    EXPECT_TRUE(told.empty());
}

TEST_F(TweenTest, EndsQuietlyWithTheLifeOfItsTarget) {
    const TemplateRef lantern = &Template::Define("lantern", R"(<object name="lantern"><Lamp/></object>)");
    // Hides the fixture's ghost; this one comes from a pool, so it can be returned and taken
    // again.
    Object& ghost = Pool::Named("Lamps").Take(lantern, {});
    Lamp& lamp = ghost.Get<Lamp>();
    Object& other = Object::Create("other");
    const auto start = [&] {
        MoveTo(ghost, {1, 0}, 0.1f).Then(Tell("move"));
        ChangeTo(lamp, member<&Lamp::glow>, 1, 0.1f).Then(Tell("glow"));
        Count(&lamp, 0, 5, 0.1f, [this](double) { told.push_back("count"); });
        Sequence({Rest(0.05f), ScaleTo(ghost, 2, 0.1f), Call(nullptr, Tell("sequence"))});
        // Two listeners on one tween: the first belongs to the lamp and falls silent with it, the
        // second is told all the same.
        TurnBy(other, 5, 0.1f).Then(&lamp, Tell("heard by the lamp")).Then(Tell("turn of the other"));
        // The part that moves the ghost would take 60 s, but it goes with the ghost, so the join
        // ends with its other part after 0.1 s.
        Join({MoveTo(other, {1, 0}, 0.1f), MoveTo(ghost, {5, 5}, 60)}).Then(Tell("join of the other"));
    };
    start();
    // Returning ends the ghost's tweens at once, before any frame, so not even the count is told.
    ghost.Return();
    Frames(20);
    EXPECT_EQ(ghost.Position(), Vec2());
    EXPECT_EQ(told, (Told{"turn of the other", "join of the other"}));

    told.clear();
    // The pool must hand out the same object, since start still refers to it and to its lamp.
    ASSERT_EQ(&Pool::Named("Lamps").Take(lantern, {}), &ghost);
    start();
    ghost.Destroy();
    Frames(20);
    EXPECT_EQ(told, (Told{"count", "turn of the other",
                          "join of the other"}));  // it lived to the end of that frame
    // Nothing may linger, not even the part of 60 s.
    EXPECT_EQ(world.Get<Tweens>().Count(), 0u);
}

TEST_F(TweenTest, IsKilledByHandleOrTargetWithoutCompleting) {
    Lamp& lamp = ghost.Add<Lamp>();
    const Tween move = MoveTo(ghost, {6, 0}, 1).Ease(Ease::Linear).Then(Tell("never"));
    const Tween glow = ChangeTo(lamp, member<&Lamp::glow>, 1, 1);
    const Tween steps = Sequence({TurnTo(ghost, 90, 1), Call(nullptr, Tell("never"))});
    Frames(30);
    move.Kill();
    Frames(1);
    // Killing leaves the ghost where it was: half of 6 after 30 frames, and no further a frame
    // later.
    EXPECT_NEAR(ghost.Position().x, 3, 1e-4f);
    // Reaches tweens of the ghost's components and sequences that have the ghost in them.
    KillTweens(ghost);
    EXPECT_FALSE(glow);
    EXPECT_FALSE(steps);
    Frames(60);
    EXPECT_TRUE(told.empty());
    EXPECT_LT(lamp.glow, 1);
}

TEST_F(TweenTest, FinishGoesToTheEndAndTellsEverybody) {
    const Tween endless = MoveBy(ghost, {1, 0}, 1).PingPong().Then(Tell("ghost"));
    Lamp& lamp = ghost.Add<Lamp>();
    // Finish passes over the delay and the rest, yet runs the steps in order, so step is told
    // before steps. The number of coins is odd and beyond what a float holds exactly: a float
    // would give 40'000'000.
    const Tween steps =
        Sequence({Rest(5), ChangeTo(lamp, member<&Lamp::coins>, 40'000'001, 1), Call(nullptr, Tell("step"))})
            .Delay(3)
            .Then(Tell("steps"));
    Frames(5);
    // Without a count PingPong has no last pass, so its end is taken to be the far side, (1, 0).
    endless.Finish();
    steps.Finish();
    EXPECT_EQ(ghost.Position(), Vec2(1, 0));
    EXPECT_EQ(lamp.coins, 40'000'001);
    EXPECT_EQ(told, (Told{"ghost", "step", "steps"}));
}

TEST_F(TweenTest, FollowsTheTimeThatItBelongsTo) {
    const Tween game = MoveBy(ghost, {1, 0}, 0.5f), real = TurnBy(ghost, 90, 0.5f).RealTime();
    // Game time stands still, so only the tween in real time can end.
    world.time.scale = 0;
    Frames(31);
    EXPECT_TRUE(game);
    EXPECT_FALSE(real);
    world.time.scale = 2;
    game.Pause();
    Frames(20);
    EXPECT_EQ(ghost.Position(), Vec2());
    game.Resume();
    // At twice the speed 0.5 s takes 15 frames, and one more covers rounding.
    Frames(16);
    EXPECT_EQ(ghost.Position(), Vec2(1, 0));
}

TEST_F(TweenTest, GoesThereAndBack) {
    const Tween once = MoveTo(ghost, {2, 0}, 0.5f).PingPong(2).Ease(Ease::Linear);
    float furthest = 0;
    while (once) Frames(1), furthest = std::max(furthest, ghost.Position().x);
    // A frame moves it 2 / 0.5 / 60 = 0.067, so the turning point may be missed by that much.
    EXPECT_NEAR(furthest, 2, 0.07f);
    EXPECT_EQ(ghost.Position(), Vec2());

    // A late frame that spans several passes still ends up where it should.
    world.time.scale = 60;
    // A frame now lasts 1 s: 0.8 s there and 0.2 s back, a quarter of the way, which leaves 4 *
    // 0.75 = 3.
    MoveTo(ghost, {4, 0}, 0.8f).PingPong().Ease(Ease::Linear);
    Frames(1);
    EXPECT_NEAR(ghost.Position().x, 3, 1e-3f);
}

TEST_F(TweenTest, ASequenceLoopsFromTheSamePlaces) {
    // Each loop starts from the places found the first time, so three loops end at (1, 1) and not
    // at (3, 3).
    const Tween loop = Sequence({MoveBy(ghost, {1, 0}, 0.1f), MoveBy(ghost, {0, 1}, 0.1f)}).Loop(3);
    while (loop) Frames(1);
    EXPECT_EQ(ghost.Position(), Vec2(1, 1));
}

TEST_F(TweenTest, PunchesAndShakesComeBackToRest) {
    // Runs a tween to its end and returns the greatest displacement seen, in scale and place
    // together.
    const auto swing = [&](const Tween& tween) {
        float furthest = 0;
        while (tween)
            Frames(1), furthest = std::max(furthest, (ghost.LocalScale() - Vec2(1, 1)).Length() +
                                                         ghost.LocalPosition().Length());
        return furthest;
    };
    EXPECT_GT(swing(PunchScale(ghost, {0.3f, 0.3f}, 0.5f)), 0.2f);
    EXPECT_EQ(ghost.LocalScale(), Vec2(1, 1));
    EXPECT_GT(swing(ShakeMove(ghost, {0.5f, 0.5f}, 0.5f)), 0.1f);
    EXPECT_EQ(ghost.LocalPosition(), Vec2());

    // One that interrupts another must not take its displacement for rest.
    for (int i = 0; i < 8; ++i) PunchScale(ghost, {0.3f, 0.3f}, 0.5f), Frames(3);
    // Unlike a killed move, a killed punch puts the scale back to rest.
    KillTweens(ghost);
    EXPECT_EQ(ghost.LocalScale(), Vec2(1, 1));
}

TEST_F(TweenTest, CallsMayDoAnything) {
    LogCapture log;
    Tween self = MoveBy(ghost, {1, 0}, 1);
    // Kills the tween from within its own step.
    self.Each([&] { self.Kill(); });
    Count(&ghost, 0, 1, 1, [](double) { throw std::runtime_error("no such label"); });
    MoveTo(Object::Create("chain"), {}, 0).Then([&] {
        for (int i = 0; i < 500; ++i)
            MoveTo(Object::Create("many"), {1, 0}, 0.1f).Then([&] { ++world.time.steps; });
        // Destroys the target of other tweens from within a callback; the turn of 3 s must go with
        // it.
        ghost.Destroy();
    });
    TurnBy(ghost, 5, 3);
    const uint64_t before = world.time.steps;
    Frames(20);
    EXPECT_FALSE(self);
    EXPECT_TRUE(log.Has("no such label"));
    // The steps serve as a counter here; the comparison leaves room for steps the world adds
    // itself.
    EXPECT_GE(world.time.steps, before + 500);
    EXPECT_EQ(world.Get<Tweens>().Count(), 0u);
}

TEST_F(TweenTest, LooksFadeAndChangeColourAtTheSameTime) {
    Sprite& sprite = ghost.Add<Sprite>();
    DrawGroup& group = ghost.Add<DrawGroup>();
    const Tween color = ColorTo(sprite, {1, 0, 0, 0.2f}, 0.1f);
    FadeTo(sprite, 0.5f, 0.1f);
    FadeTo(group, 0, 0.1f);
    Frames(1);
    EXPECT_TRUE(color);
    Frames(6);
    // The alpha is that of FadeTo, not the 0.2 given to ColorTo: the two share the colour without
    // replacing each other.
    EXPECT_EQ(sprite.color, Color(1, 0, 0, 0.5f));
    EXPECT_EQ(group.opacity, 0);
}

TEST_F(TweenTest, RoutinesWaitForIt) {
    Lamp& lamp = ghost.Add<Lamp>();
    struct Story {
        // The references are parameters because a coroutine keeps its parameters, but not the
        // captures of a lambda, across co_await.
        static Routine Fly(Object& ghost, std::vector<std::string>& told) {
            co_await MoveTo(ghost, {1, 0}, 0.1f);
            told.push_back("there");
            co_await Sequence({TurnBy(ghost, 90, 0.1f), Rest(0.1f)});
            told.push_back("turned");
        }
    };
    lamp.StartRoutine(Story::Fly(ghost, told));
    Frames(8);
    EXPECT_EQ(told, Told{"there"});
    Frames(15);
    EXPECT_EQ(told, (Told{"there", "turned"}));
}

TEST_F(TweenTest, AllocatesNothingOnceWarm) {
    std::vector<Object*> ghosts;
    for (int i = 0; i < 200; ++i) ghosts.push_back(&Object::Create("one of many"));
    const auto round = [&] {
        for (Object* one : ghosts) {
            MoveBy(*one, {1, 0}, 0.1f).Then(one, [one] { TurnBy(*one, 5, 0.05f); });
            Sequence({PunchScale(*one, {1, 1}, 0.1f), Rest(0.05f)}).Loop(2);
        }
        // Half a second outlasts everything started above, the longest being two loops of 0.15 s,
        // so each round begins with none running.
        Frames(30);
    };
    // Lets storage grow to its full size before allocations are counted.
    round();
    EXPECT_EQ(AllocationsIn(round), 0u);
}

TEST_F(TweenTest, AHandleFromAnotherWorldReadsAsNone) {
    Tween old;
    {
        World other;
        old = MoveTo(Object::Create("a"), {}, 1);
    }
    // Both are the first tween of their world, so a handle that knew only its place in a list
    // would take this one for the old.
    const Tween mine = MoveTo(ghost, {}, 1);
    EXPECT_FALSE(old);
    old.Kill();
    EXPECT_TRUE(mine);
}

}  // namespace
}  // namespace engine
