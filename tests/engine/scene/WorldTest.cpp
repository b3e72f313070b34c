/*
 * Checks what World::Frame does and in which order. The first test places a listener at each stage
 * of a frame; all of them write a word into the shared list heard, which is then compared with the
 * expected sequence. The other two run many frames and look only at world.time: how far apart
 * physics steps are, and how game time follows its scale while real time and the frame count go
 * on.
 */
#include "engine/scene/World.h"

#include <gtest/gtest.h>

#include "engine/contact/Collider.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/ui/Interface.h"

namespace engine {
namespace {

std::vector<std::string> heard;
void Say(const char* what) { heard.push_back(what); }

class FrameListener : public Component {
    COMPONENT(FrameListener, Component)
  public:
    void OnFrame() override { Say("frame"); }
    void OnLateFrame() override { Say("late frame"); }
    void OnStep() override { Say("step"); }
    void OnContactStay(Collider&, Collider&) override { Say("contact"); }
    void SayClip() { Say("clip"); }
    // The type is written with its namespace because inside the class Wait means this method.
    Routine Wait(engine::Wait wait, const char* what) {
        co_await std::move(wait);
        Say(what);
    }
};
// Lets the clip's event find SayClip by its name.
DESCRIBE(FrameListener) { OPERATIONS(SayClip); }

class Leaver : public Component {
    COMPONENT(Leaver, Component)
  public:
    void OnDestroyed() override { Say("destroyed"); }
};
DESCRIBE(Leaver) {}

// Asked for its children's places while the interface is laid out.
class Arranger : public LayoutSource {
    COMPONENT(Arranger, LayoutSource)
  public:
    bool ArrangesChildren() const override { return true; }
    void Arrange(Axis axis) override {
        // Arrange is told an axis, so answering for one of them gives a single word per layout.
        if (axis == Axis::Up) Say("layout");
    }
};
DESCRIBE(Arranger) {}

class Finger : public Hand {
  public:
    void Play(Input&, const Moment&) override { Say("input"); }
};

TEST(WorldTest, AFrameRunsInItsOrder) {
    const auto authored = Layers::Use({});  // everything meets everything
    World world;
    // A frame lasts 1/60 s and a step 0.02 s, so 1.2 / 60 = 0.02 makes exactly one step.
    world.time.scale = 1.2f;  // one physics step in each frame
    Object& object = Object::Create("listener");
    auto& listener = object.Add<FrameListener>();
    object.Add<CircleCollider>();
    Object::Create("other").Add<CircleCollider>();
    auto& emitter = Object::Create("emitter").Add<ParticleEmitter>();
    emitter.onEnd.Add([](Particle) { Say("particles"); });
    // Shorter than the 0.02 s of a frame, so the particle ends in the same frame that is listened
    // to. The clip's event at 0.01 s is chosen likewise.
    emitter.life = 0.001f;
    object.Add<Animator>().clips = &Clips::Define(
        "tests/frame",
        R"(<clips><clip name="go" length="9"><event at="0.01" call="SayClip"/></clip></clips>)");
    Object& leaver = Object::Create("leaver");
    leaver.Add<Leaver>();
    Object& canvas = Object::Create("canvas");
    canvas.Add<Box>();
    canvas.Add<Canvas>();
    auto& arranger = canvas.Add<Arranger>();
    world.Get<Input>().Follow(Finger());
    world.Join(Moment::Picture, [] { Say("picture"); });
    // Lets everything start and settle first; what is said meanwhile is cleared away.
    for (int i = 0; i < 3; ++i) world.Frame();

    heard.clear();
    emitter.Emit();
    object.Get<Animator>().Play("go");
    arranger.Changed();
    Count(&listener, 0, 1, 1, [](double) { Say("tween"); });
    // Started in the reverse of the order in which they are heard, so the order must come from
    // what they wait for.
    listener.StartRoutine(listener.Wait(EndOfFrame(), "end of frame"));
    listener.StartRoutine(listener.Wait(NextFrame(), "routine"));
    listener.StartRoutine(listener.Wait(NextStep(), "step wait"));
    // Called before the frame, yet heard only after the routines that wait for its end:
    // destruction is put off until then.
    leaver.Destroy();
    world.Frame();
    EXPECT_EQ(heard, (std::vector<std::string>{"input", "step", "particles", "contact", "step wait", "frame",
                                               "routine", "tween", "clip", "late frame", "layout",
                                               "end of frame", "destroyed", "picture"}));
    // The layers outlive the world, so the former ones are put back for other tests.
    Layers::Use(authored);
}

TEST(WorldTest, StepsAreEquallyLongForWhoeverMeasures) {
    for (const float scale : {0.7f, 1.0f, 2.3f}) {
        World world;
        world.time.scale = scale;
        std::vector<double> moments;
        // Within a step, now has to be the time of that step and not of the frame. At scale 2.3 a
        // frame covers 0.038 s, so some frames hold two steps, which would otherwise be 0 apart.
        world.Join(Moment::Step, [&] { moments.push_back(world.time.now); });
        for (int i = 0; i < 200; ++i) world.Frame();
        // Even the slowest scale gets there: 200 / 60 * 0.7 = 2.33 s, or 116 steps.
        ASSERT_GT(moments.size(), 100u);
        for (size_t i = 1; i < moments.size(); ++i)
            ASSERT_NEAR(moments[i] - moments[i - 1], FrameTime::step, 1e-5) << scale;
        EXPECT_LE(moments.back(), world.time.now);
    }
}

TEST(WorldTest, GameTimeFollowsItsScaleAndFramesGoOn) {
    for (const float scale : {0.0f, 0.5f, 1.0f, 2.0f}) {
        World world;
        world.time.scale = scale;
        for (int i = 0; i < 600; ++i) world.Frame();
        EXPECT_EQ(world.time.frame, 600u);
        EXPECT_NEAR(world.time.realNow, 10, 1e-3);
        EXPECT_NEAR(world.time.now, 10 * scale, 1e-3);
        // 10 s hold 500 steps of 0.02 s. One more or less is allowed for the part of a step left
        // over at the end. At scale 0 frames and real time still advance.
        EXPECT_NEAR(static_cast<double>(world.time.steps), 500 * scale, 1);
    }
}

}  // namespace
}  // namespace engine
