/*
 * Plays clips written as XML on small templates and checks what they do to the parts below an
 * Animator: poses, calls, changes from clip to clip, layers, fades and waiting routines. Create
 * registers the clips and a template under a fresh name and returns the Animator, and Frames then
 * moves the world on by 1/60 s a frame. Calls from clips reach Gunner, which notes them in the
 * shared list. Messages are captured too, and one still there at the end fails the test, so a test
 * that expects messages has to clear them.
 */
#include "engine/motion/Animator.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/draw/DrawGroup.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Pool.h"
#include "engine/scene/World.h"
#include "engine/ui/Box.h"
#include "tests/engine/Allocations.h"

namespace engine {
namespace {

// Shared by the Gunners of all tests, because templates create them and no test hands them a list.
// SetUp empties it.
std::vector<std::string> calls;

class Gunner : public Component {
    COMPONENT(Gunner, Component)
  public:
    std::function<void()> whenFinished;
    void Shoot() { calls.push_back("Shoot"); }
    void Aim(float degrees) { calls.push_back("Aim " + std::to_string(static_cast<int>(degrees))); }
    // Notes the call before whenFinished runs, since that may start another clip or destroy this
    // very object.
    void Finish() {
        calls.push_back("Finish");
        if (whenFinished) whenFinished();
    }
};
// Makes the methods known by name, so that an event in a clip can say call="Aim" with="10".
DESCRIBE(Gunner) { OPERATIONS(Shoot, Aim, Finish); }

class Laser : public Component {
    COMPONENT(Laser, Component)
  public:
    float width = 2;
};
DESCRIBE(Laser) { AUTHORED(width); }

using Told = std::vector<std::string>;

class AnimatorTest : public testing::Test {
  protected:
    World world;
    LogCapture log;

    void SetUp() override { calls.clear(); }
    void TearDown() override {
        // Runs after each test, so a message nobody expected is a failure even where the test
        // itself never looks at the log.
        for (const auto& line : log.lines) ADD_FAILURE() << line.message;
    }

    // The counter gives each call its own name, so clips and template never replace those of an
    // earlier Animator that is still in the world. The Animator sits on "view", one level below
    // the Gunner, so calls have to find their way up to it.
    Animator& Create(std::string_view clips) {
        static int number = 0;
        const std::string path = "test" + std::to_string(++number);
        Clips::Define(path, clips);
        return Template::Define(path, R"(
            <object name="bee"><Gunner/>
              <object name="view"><Animator clips=")" +
                                          path + R"("/><DrawGroup/>
                <object name="body" position="1,2" angle="10" scale="2"><Sprite color="#ff0000" picture="white"/>
                  <object name="eyes"><Sprite/><Laser/></object></object>
                <object name="hurt" active="false"/>
              </object>
            </object>)")
            .Create()
            .Get<Gunner>()
            .GetObject()
            .FindBelow<Animator>()[0];
    }
    static Object& Part(Animator& animator, const char* name) {
        return *animator.GetObject().FindDescendant(name);
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) world.Frame(false);
    }
};

TEST_F(AnimatorTest, ChangesPartsRelativeToTheirRestAndPutsThemBack) {
    Animator& animator = Create(R"(
        <clips><clip name="Pose" length="1">
          <body position="0 1 -1" angle="0 5" scale="0 1.5 0.5" tint="0 #80ff80" alpha="0 0.5" picture="0 soft"/>
          <eyes flash="0 1" Laser.width="0 5"/> <self alpha="0 0.5"/>
          <hurt shown="0 true"/> <fin angle="0 3"/>
        </clip><clip name="Other" length="1"/></clips>)");
    // Body rests at (1,2), angle 10, scale 2 and pure red. Position and angle are added: (1+1,
    // 2-1) = (2,1) and 10+5 = 15. Scale and tint multiply: 2*1.5 = 3, 2*0.5 = 1, and red 1 *
    // 0x80/255 = 128/255. Laser.width is simply set to 5. No part is called "fin", and that must
    // pass without a message.
    Object &body = Part(animator, "body"), &eyes = Part(animator, "eyes");
    for (int round = 0; round < 2; ++round) {
        animator.Play("Pose");
        Frames(3);
        EXPECT_EQ(body.LocalPosition(), Vec2(2, 1));
        EXPECT_EQ(body.LocalAngle(), 15);
        EXPECT_EQ(body.LocalScale(), Vec2(3, 1));
        EXPECT_NEAR(body.Get<Sprite>().color.r, 128 / 255.0f, 1e-4f);
        EXPECT_EQ(body.Get<Sprite>().color.a, 0.5f);
        EXPECT_EQ(body.Get<Sprite>().picture->name, "soft");
        EXPECT_EQ(eyes.Get<Sprite>().flash.a, 1);
        EXPECT_EQ(eyes.Get<Laser>().width, 5);
        EXPECT_EQ(animator.GetObject().Get<DrawGroup>().opacity, 0.5f);
        EXPECT_TRUE(Part(animator, "hurt").IsActive());
        // Both ways out must restore the rest at once, without a frame in between: a clip that has
        // no such tracks, and switching the object off. The second round also shows that the first
        // one left nothing behind.
        if (round == 0)
            animator.Play("Other");
        else
            animator.GetObject().SetActive(false);
        EXPECT_EQ(body.LocalPosition(), Vec2(1, 2));
        EXPECT_EQ(body.LocalAngle(), 10);
        EXPECT_EQ(body.LocalScale(), Vec2(2, 2));
        EXPECT_EQ(body.Get<Sprite>().color, Color(1, 0, 0));
        EXPECT_EQ(body.Get<Sprite>().picture->name, "white");
        EXPECT_EQ(eyes.Get<Sprite>().flash.a, 0);
        EXPECT_EQ(eyes.Get<Laser>().width, 2);
        EXPECT_EQ(animator.GetObject().Get<DrawGroup>().opacity, 1);
        EXPECT_FALSE(Part(animator, "hurt").IsSwitchedOn());
    }
}

TEST_F(AnimatorTest, MovesElementsOfTheInterfaceByTheirOffset) {
    Clips::Define("panel",
                  R"(<clips><clip name="Show" length="0.5"><panel y="0 -300, 0.5 0"/></clip></clips>)");
    Object& popup = Template::Define("panel", R"(<object><Animator clips="panel"/>
        <object name="panel"><Box offset="10,20"/></object></object>)")
                        .Create();
    popup.Get<Animator>().Play("Show");
    Box& panel = popup.FindChild("panel")->Get<Box>();
    // Play already shows the first key: 20 - 300 = -280. The clip takes 30 frames, so after 31 it
    // rests on its last key, which adds 0.
    EXPECT_EQ(panel.Offset(), Vec2(10, -280));
    Frames(31);
    EXPECT_EQ(panel.Offset(), Vec2(10, 20));
}

TEST_F(AnimatorTest, KeepsWhatOthersPaintMeanwhile) {
    Animator& animator = Create(R"(<clips><clip name="Fade" length="0.5"><body alpha="0 0.5"/></clip>
                                          <clip name="Idle" length="1"/></clips>)");
    animator.Play("Fade");
    Frames(2);
    Sprite& body = Part(animator, "body").Get<Sprite>();
    // The paint changes while the clip holds alpha at half. The clip must multiply the new colour,
    // 1 * 0.5, and leaving it must take back its own factor without bringing back the red.
    body.color = {0, 1, 0, 1};  // poisoned
    Frames(2);
    EXPECT_EQ(body.color, Color(0, 1, 0, 0.5f));
    animator.Play("Idle");
    EXPECT_EQ(body.color, Color(0, 1, 0, 1));
}

TEST_F(AnimatorTest, MakesEachCallOnceHoweverTimePasses) {
    const char* const once = R"(<clips><clip name="A" length="0.5">
        <event at="0" call="Aim" with="10"/><event at="0.2" call="Shoot"/><event at="0.2" call="Aim" with="20"/>
        <event at="0.5" call="Finish"/></clip></clips>)";
    const char* const loop = R"(<clips><clip name="A" length="0.1" loop="true"><event at="0" call="Shoot"/>
        <event at="0.05" call="Aim" with="1"/></clip></clips>)";
    const Told all{"Aim 10", "Shoot", "Aim 20", "Finish"};
    const Told twice{"Shoot", "Aim 1", "Shoot", "Aim 1"};
    // speed belongs to the Animator and scale to the world, and from is a share of the length. At
    // speed 50 a frame covers 50/60 = 0.83 s, more than the whole clip, yet the calls keep their
    // order. From 0.4 the clip begins at 0.4 * 0.5 = 0.2 s, and the two events exactly there are
    // still made. Eleven frames of the loop are 0.183 s: events at 0, 0.05, 0.1 and 0.15, but not
    // yet at 0.2.
    const struct {
        const char* what;
        const char* clips;
        float speed, scale, from;
        int frames;
        Told expected;
    } cases[] = {
        {"smoothly", once, 1, 1, 0, 40, all},
        {"sped up", once, 50, 1, 0, 3, all},
        {"at a low frame rate", once, 1, 50, 0, 3, all},
        {"held", once, 0, 1, 0, 40, {}},
        {"paused", once, 1, 0, 0, 40, {}},
        {"from the middle", once, 1, 1, 0.4f, 40, {"Shoot", "Aim 20", "Finish"}},
        {"from the end", once, 1, 1, 1, 2, {"Finish"}},
        {"loop", loop, 1, 1, 0, 11, twice},
        {"loop in one frame", loop, 11, 1, 0, 1, twice},
    };
    for (const auto& [what, clips, speed, scale, from, frames, expected] : cases) {
        calls.clear();
        Animator& animator = Create(clips);
        animator.speed = speed;
        world.time.scale = scale;
        animator.Play("A", from);
        Frames(frames);
        EXPECT_EQ(calls, expected) << what;
        // Ends this clip, or a looping one would go on calling into the list of the next case.
        animator.GetObject().SetActive(false);
    }
    calls.clear();
    Animator& skipped = Create(once);
    skipped.speed = 0;
    skipped.Play("A");
    // No frame runs and the speed is 0, so the calls can't come from time passing.
    skipped.SkipToEnd();
    EXPECT_EQ(calls, all);
    EXPECT_EQ(skipped.NormalisedTime(), 1);
}

TEST_F(AnimatorTest, CallsMayLeaveTheClipOrEndTheObject) {
    Animator& animator = Create(R"(<clips>
        <clip name="A" length="0.5" then="C"><event at="0.1" call="Finish"/><event at="0.1" call="Shoot"/></clip>
        <clip name="B" length="0.5"><event at="0" call="Aim" with="3"/></clip><clip name="C" length="1"/></clips>)");
    Gunner& gunner = *animator.GetObject().FindAbove<Gunner>();
    gunner.whenFinished = [&] { animator.Play("B"); };
    // A frame now lasts a whole second, so it passes both events and the end of A at once. Finish
    // leaves for B, and then neither the Shoot at the same time nor the change to C may follow.
    world.time.scale = 60;
    animator.Play("A");
    Frames(1);
    EXPECT_TRUE(animator.IsPlaying("B"));
    Frames(1);
    EXPECT_EQ(calls, (Told{"Finish", "Aim 3"}));

    // Destroys the object in the middle of its own Animator's update. The Shoot that is due next
    // must not be made any more.
    gunner.whenFinished = [&] { gunner.GetObject().SetActive(false), gunner.GetObject().Destroy(); };
    animator.Play("A");
    Frames(2);
    EXPECT_EQ(calls.back(), "Finish");
}

TEST_F(AnimatorTest, FollowsTriggersBoolsAndEnds) {
    Animator& animator = Create(R"(<clips>
        <clip name="Idle" length="1" loop="true" start="true"/>
        <clip name="Shot Left 2" length="0.2" then="Idle"/>
        <clip name="Warn" length="0.1" while="isWarned"/>
        <clip name="Jump" length="0.2"/>
        <clip name="Land" length="0.2" then="Idle"/>
        <clip name="Attack" length="0.4" speed="2" then="Idle"/>
        <clip name="Hurt" length="0.1" layer="hurt"/>
        <on trigger="down" from="Jump" play="Land"/>
        </clips>)");
    // The cases build on each other, so their order matters: clip, bools and waiting triggers
    // carry over from one to the next. playing is checked right after act, before a frame, and
    // afterwards once the frames have run. 13 frames are 0.217 s, just past a clip of 0.2 s.
    // Attack is 0.4 s long but runs at speed 2, so it is over in the same time. "down" finds no
    // rule in Idle and is kept until Jump begins, which then gives way to Land. The second Jump
    // finds no trigger left and stays.
    const struct {
        const char* what;
        std::function<void()> act;
        const char* playing;
        int frames;
        const char* afterwards;
    } cases[] = {
        {"starts by itself", [] {}, "Idle", 90, "Idle"},
        {"a trigger named like its clip", [&] { animator.Trigger("Shot Left 2"); }, "Shot Left 2", 13,
         "Idle"},
        {"a bool holds its clip", [&] { animator.SetBool("isWarned", true); }, "Warn", 30, "Warn"},
        {"comes back to it", [&] { animator.Trigger("Shot Left 2"); }, "Shot Left 2", 13, "Warn"},
        {"until it is false", [&] { animator.SetBool("isWarned", false); }, "Idle", 1, "Idle"},
        {"a trigger waits for its rule", [&] { animator.Trigger("down"); }, "Idle", 30, "Idle"},
        {"which is then followed", [&] { animator.Trigger("Jump"); }, "Jump", 1, "Land"},
        {"and used up", [&] { animator.Trigger("Jump"); }, "Jump", 60, "Jump"},
        {"at its own speed", [&] { animator.Trigger("Attack"); }, "Attack", 13, "Idle"},
        {"another layer does not interrupt", [&] { animator.Trigger("Hurt"); }, "Idle", 30, "Idle"},
    };
    for (const auto& [what, act, playing, frames, afterwards] : cases) {
        act();
        EXPECT_EQ(animator.Playing().Text(), playing) << what;
        Frames(frames);
        EXPECT_EQ(animator.Playing().Text(), afterwards) << what;
    }
    EXPECT_FALSE(animator.IsPlaying("Hurt"));

    // Neither a clip nor a rule has this name, so it is reported, unlike "down" above, which a
    // rule knows.
    animator.Trigger("Nonsense");
    EXPECT_TRUE(log.Has("has no clip \"Nonsense\""));
    log.lines.clear();
}

TEST_F(AnimatorTest, LayersAddUpAndClipsFadeIntoEachOther) {
    Animator& animator = Create(R"(<clips>
        <clip name="up" length="1" loop="true"><body y="0 1"/></clip>
        <clip name="Fly" start="true" plays="up"/>
        <clip name="Turned" length="1" fade="0.2"><body y="0 3" angle="0 90"/></clip>
        <clip name="Nod" length="1" layer="head"><body y="0 0.5" scale="0 2"/></clip>
        </clips>)");
    Object& body = Part(animator, "body");
    Frames(1);
    // Body rests at y 2 and Fly adds 1 through "up". Nod lies on its own layer, so its 0.5 is
    // added on top.
    EXPECT_EQ(body.LocalPosition().y, 3);
    animator.Trigger("Nod");
    Frames(1);
    EXPECT_EQ(body.LocalPosition().y, 3.5f);
    animator.Trigger("Turned");
    // Six frames are half of the 0.2 s fade, so Fly and Turned count half each: 2 + (1 + 3) / 2 +
    // 0.5 = 4.5, and the angle is 10 + 90 / 2 = 55. Six more complete it: 2 + 3 + 0.5 = 5.5.
    Frames(6);
    EXPECT_NEAR(body.LocalPosition().y, 4.5f, 0.01f);
    EXPECT_NEAR(body.LocalAngle(), 55, 0.1f);
    Frames(6);
    EXPECT_NEAR(body.LocalPosition().y, 5.5f, 0.01f);
}

TEST_F(AnimatorTest, RoutinesWaitUntilAClipWasPlayed) {
    Animator& animator = Create(R"(<clips><clip name="Idle" length="1" loop="true" start="true"/>
        <clip name="Quick" length="0.001" then="Idle"/><clip name="Hold" length="0.2"/></clips>)");
    struct Story {
        // A static function with parameters: the clip is copied into the coroutine, so it outlives
        // the call that started the wait.
        static Routine Wait(Animator& animator, Symbol clip) { co_await animator.Played(clip); }
    };
    const auto wait = [&](const char* clip) { return animator.StartRoutine(Story::Wait(animator, clip)); };
    const Routine quick = wait("Quick"), hold = wait("Hold"), left = wait("Hold");
    Frames(10);
    // A routine counts as true while it still waits. Idle has been playing all along, but Quick
    // has not begun.
    EXPECT_TRUE(quick);
    animator.Trigger("Quick");
    Frames(2);
    EXPECT_FALSE(quick);  // although it was over before anybody could see it
    animator.Trigger("Hold");
    Frames(10);
    EXPECT_TRUE(hold);
    // Ten frames are 0.167 s of Hold's 0.2, so it is cut short here. Being left ends the wait just
    // as running out does.
    animator.Trigger("Idle");
    Frames(1);
    EXPECT_FALSE(hold);
    EXPECT_TRUE(wait("Idle"));
    EXPECT_TRUE(wait("None"));
    Frames(2);
    EXPECT_TRUE(log.Has("None"));
    log.lines.clear();
}

TEST_F(AnimatorTest, BeginsAnewInEachLife) {
    Clips::Define("pooled",
                  R"(<clips><clip name="Idle" length="1" start="true"><body angle="0 0, 1 90 Linear"/></clip>
                                      <clip name="Die" length="1"><body scale="0 0"/></clip></clips>)");
    const TemplateRef bee = &Template::Define(
        "pooled", R"(<object><Animator clips="pooled" speed="2"/><object name="body"/></object>)");
    Pool& pool = Pool::Named("Bees");
    Object& object = pool.Take(bee, {});
    Animator& animator = object.Get<Animator>();
    // Leaves traces that must not reach the next life: a changed speed and a body scaled to
    // nothing.
    animator.speed = 0;
    animator.Play("Die");
    EXPECT_EQ(Part(animator, "body").LocalScale(), Vec2());
    object.Return();
    // The checks below go on using animator, which is right only if the pool hands out the same
    // object again.
    ASSERT_EQ(&pool.Take(bee, {}), &object);
    EXPECT_EQ(Part(animator, "body").LocalScale(), Vec2(1, 1));
    EXPECT_TRUE(animator.IsPlaying("Idle"));
    Frames(15);
    // The speed of 2 from the template is back: 15 frames are 0.25 s, which makes 0.5 s of the
    // clip and half of 90 degrees.
    EXPECT_NEAR(Part(animator, "body").LocalAngle(), 45, 0.1f);
}

TEST_F(AnimatorTest, ShowsAPoseAtOnce) {
    Animator& animator =
        Create(R"(<clips><clip name="Open" length="2"><body angle="0 0, 2 80 Linear"/></clip></clips>)");
    animator.speed = 0;
    for (const float ratio : {0.0f, 0.25f, 1.0f}) {
        // The ratio is a share of the length: 0.25 * 2 s = 0.5 s, where the key line has reached
        // 20, so the angle is 10 + 20 = 30. It must be there before a frame has run, and at speed
        // 0 a frame must not change it.
        animator.Play("Open", ratio);
        EXPECT_EQ(Part(animator, "body").LocalAngle(), 10 + 80 * ratio);
        EXPECT_EQ(animator.NormalisedTime(), ratio);
        Frames(1);
        EXPECT_EQ(Part(animator, "body").LocalAngle(), 10 + 80 * ratio);
    }
}

TEST_F(AnimatorTest, MistakesAreToldWithTheirPlaceAndTheRestWorks) {
    // The messages name lines of this text, so a line break added to it shifts the numbers
    // expected below.
    const Clips& clips = Clips::Define("wrong", R"(<clips use="nowhere">
<clip name="A" length="long"><body y="0 1, 0 2" angel="0 3" angle="0 3"/></clip>
<clip name="B" plays="C"/>
<clip name="C" plays="B" colour="red"/>
<clip name="D" length="1"><event at="2" call="Shoot"/><self x="0 1"/></clip>
<clop/>
<clip name="E" then="F"/><on trigger="a" play="G"/>
</clips>)");
    for (const char* expected :
         {":1: there is no assets/clips/nowhere.xml", ":2: length is \"long\"", ":2: y is", "no angel",
          "plays itself", "no colour", ":5: an event", ":5: the game moves", ":6: expected",
          ":7: there is no clip F", ":7: there is no clip G"})
        EXPECT_TRUE(log.Has(expected)) << expected;
    log.lines.clear();
    // Of the three tracks of A, y has two keys at the same time and "angel" is unknown, which
    // leaves angle. A mistake costs its own track or line, while all five clips remain.
    EXPECT_EQ(clips.Find("A")->own->tracks.size(), 1u);
    EXPECT_EQ(clips.clips.size(), 5u);
}

TEST_F(AnimatorTest, AllocatesNothingOnceWarm) {
    Animator& animator = Create(
        R"(<clips><clip name="Idle" length="0.3" loop="true" start="true"><body y="0 0, 0.3 1" tint="0 #ffffff"/>
        <event at="0.1" call="Aim" with="3"/></clip><clip name="Shot" fade="0.1" length="0.2" then="Idle"><eyes flash="0 1"/></clip></clips>)");
    // The list belongs to the test, and its growing must not be counted as an allocation of the
    // Animator.
    calls.reserve(1000);
    const auto round = [&] {
        animator.Trigger("Shot");
        Frames(60);
    };
    // The first round may allocate. Each one takes in the fade to Shot, its end after 12 frames
    // and 48 frames of Idle, which loops and calls Aim.
    round();
    EXPECT_EQ(AllocationsIn(round), 0u);
}

}  // namespace
}  // namespace engine
