/*
 * Runs a real World frame by frame and checks how particles keep their identity, fly, age, collide
 * and report their end. The fixture's emitter does not play by itself, so tests decide when its
 * particles appear, and Step then advances the world before positions and counts are read back.
 * For collisions, a component on the emitter and one on the target write into one shared list,
 * whose order shows who was told first. That list outlives a test, so SetUp empties it.
 */
#include "engine/particles/Particles.h"

#include <gtest/gtest.h>

#include <functional>
#include <set>

#include "engine/base/Log.h"
#include "engine/contact/Collider.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/Template.h"

namespace engine {
namespace {

std::vector<std::string> heard;

// Logs the name of the object that holds the collider, which is "body" here and not the target's
// own name. The line is written before the particle ends or the callback runs, so it is kept even
// when the callback clears the emitter.
class Shooter : public Component {
    COMPONENT(Shooter, Component)
  public:
    bool ends = false;
    std::function<void(ParticleHit&)> then;
    void OnParticleHit(ParticleHit& hit) override { Tell("hits", hit); }
    void OnParticleStay(ParticleHit& hit) override { Tell("stays in", hit); }

  private:
    void Tell(const char* what, ParticleHit& hit) {
        heard.push_back(std::to_string(hit.particle.id) + " " + what + " " + hit.collider.GetObject().name);
        if (ends) hit.particle.End();
        if (then) then(hit);
    }
};
DESCRIBE(Shooter) {}

// Sits on the parent of the object with the collider, so its line also shows that a hit is passed
// on to the object above.
class Target : public Component {
    COMPONENT(Target, Component)
  public:
    void OnParticleHit(ParticleHit&) override { heard.push_back(GetObject().name + " is hit"); }
};
DESCRIBE(Target) {}

class ParticlesTest : public testing::Test {
  protected:
    World world;
    ParticleEmitter* emitter = nullptr;
    using List = std::vector<std::string>;

    void SetUp() override {
        heard.clear();
        emitter = &MakeEmitter("gun");
    }
    // Set up while detached, so playsOnStart is already false when the object joins the scene. A
    // life of 10 s outlasts the tests that set none of their own, so there no particle goes by
    // age.
    ParticleEmitter& MakeEmitter(const char* name) {
        auto object = Object::Detached(name);
        ParticleEmitter& made = object->Add<ParticleEmitter>();
        made.playsOnStart = false;
        made.life = 10;
        world.Scene().Adopt(std::move(object));
        return made;
    }
    Object& MakeTarget(const char* name, Vec2 at, float radius = 0.5f) {
        Object& target = Object::Create(name);
        target.SetPosition(at);
        Object::Create("body", &target).Add<CircleCollider>().radius = radius;
        target.Add<Target>();
        return target;
    }
    // Counts steps and not frames, because a frame of 1/60 s is shorter than a step of 0.02 s and
    // may contain none. The loop would not return if the step count stood still.
    void Step(int steps = 1) {
        for (const uint64_t until = world.time.steps + static_cast<uint64_t>(steps);
             world.time.steps < until;)
            world.Frame();
    }
};

TEST_F(ParticlesTest, KeepTheirIdentityWhenOthersGo) {
    emitter->Emit(4);
    ASSERT_EQ(emitter->Count(), 4u);
    // Ids count up from 1, so this is 3. Ending the first two leaves 3 and 4, and the next
    // particle gets 5 (third + 2): ids are not reused, although places in the list are.
    const uint32_t third = (*emitter)[2].id;
    (*emitter)[2].note = 33;
    (*emitter)[0].End();
    emitter->Get((*emitter)[1].id).End();
    EXPECT_EQ(emitter->Count(), 4u);  // until the end of the frame
    world.Frame();
    ASSERT_EQ(emitter->Count(), 2u);
    EXPECT_EQ(emitter->Get(third).note, 33);
    EXPECT_FALSE(emitter->Has(third - 1));
    EXPECT_THROW(emitter->Get(third - 1), MissingReference);
    emitter->Emit();
    EXPECT_EQ((*emitter)[2].id, third + 2);
}

TEST_F(ParticlesTest, FlyWhereTheirEmitterPoints) {
    // Angle 0 points up and positive angles turn counterclockwise: at speed 2, one second at 90
    // degrees leads from (1, 2) to (-1, 2).
    const struct {
        float angle;
        bool local;
        Vec2 after;  // one second
    } cases[] = {{0, false, {1, 4}}, {90, false, {-1, 2}}, {-90, false, {3, 2}}, {180, true, {1, 0}}};
    emitter->speed = 2;
    for (const auto& c : cases) {
        emitter->Clear();
        emitter->local = c.local;
        emitter->GetObject().SetPosition({1, 2});
        emitter->GetObject().SetAngle(c.angle);
        emitter->Emit();
        Step(50);
        const Vec2 at = emitter->WorldPosition((*emitter)[0]);
        EXPECT_NEAR(Distance(at, c.after), 0, 1e-3) << "at " << c.angle << ": " << at.x << ", " << at.y;
        emitter->GetObject().SetPosition({11, 2});
        EXPECT_NEAR(Distance(emitter->WorldPosition((*emitter)[0]), at), c.local ? 10 : 0, 1e-3);
    }
}

TEST_F(ParticlesTest, ChangeOverTheirLife) {
    // 2 s times 0.5 is a life of one second, so 25 steps of 0.02 s are half of it: gravity gives
    // 9.81 * 0.5 = 4.905 downwards, the spin 90 * 0.5 = 45 degrees.
    emitter->life = 2;
    emitter->lifeMultiplier = 0.5f;
    emitter->speed = {0, 0};
    emitter->gravity = 1;
    emitter->spin = 90;
    emitter->Emit();
    Step(25);
    Particle particle = (*emitter)[0];
    EXPECT_NEAR(particle.Share(), 0.5f, 1e-3);
    EXPECT_NEAR(particle.velocity.y, -4.905f, 1e-3);
    EXPECT_NEAR(particle.angle, 45, 1e-2);
    emitter->gravity = 0;
    emitter->topSpeed = 1;
    Step();
    EXPECT_NEAR((*emitter)[0].velocity.y, -1, 1e-4);
    Step(25);
    EXPECT_EQ(emitter->Count(), 0u);
}

TEST_F(ParticlesTest, AreEmittedInTime) {
    // The bursts "3, 0.5 4..4, 1.5 5" mean 3 at once, 4 after half a second and 5 after one and a
    // half. One second gives 3 + 4 = 7; three seconds give a full turn of 12 and 7 of the next,
    // 19. A delay counts once and not per turn: 10 * (3 - 0.5) = 25.
    const struct {
        const char* what;
        float rate;
        const char* bursts;
        bool loops;
        float delay;
        size_t after1, after3;  // seconds; one turn takes 2
    } cases[] = {
        {"nothing", 0, "", true, 0, 0, 0},
        {"a rate", 10, "", true, 0, 10, 30},
        {"a rate for one turn", 10, "", false, 0, 10, 20},
        {"a delayed rate", 10, "", true, 0.5f, 5, 25},
        {"bursts", 0, "3, 0.5 4..4, 1.5 5", true, 0, 7, 19},
        {"bursts once", 0, "3, 1.5 5", false, 0, 3, 8},
        {"more than the limit", 1000, "", true, 0, 40, 40},
    };
    emitter->duration = 2;
    emitter->most = 40;
    for (const auto& c : cases) {
        emitter->Stop();
        emitter->Clear();
        emitter->rate = c.rate;
        emitter->loops = c.loops;
        emitter->delay = c.delay;
        ASSERT_TRUE(ValueText<std::vector<ParticleEmitter::Burst>>::FromText(emitter->bursts, c.bursts))
            << c.what;
        emitter->Play();
        Step(50);
        // The tolerance is a bool turned into a number: one particle more or less where there is a
        // rate, none for bursts.
        EXPECT_NEAR(emitter->Count(), c.after1, c.rate > 0) << c.what;
        Step(100);
        EXPECT_NEAR(emitter->Count(), c.after3, c.rate > 0) << c.what;
        EXPECT_EQ(emitter->IsPlaying(), c.loops) << c.what;
    }
}

TEST_F(ParticlesTest, HitOnceAndStayUntilTheyLeave) {
    emitter->hits = LayerMask::Only(0);
    emitter->GetObject().Add<Shooter>();
    emitter->speed = 50;  // a unit in each step
    emitter->size = 0.125f;
    // Spans 1.7 to 3.5. The second step, from 1 to 2, enters it, and the third and fourth both
    // begin inside: one hit, then two stays.
    MakeTarget("near", {0, 2.6f}, 0.9f);
    MakeTarget("far", {0, 8.5f}, 0.05f);  // thinner than a step is long
    emitter->Emit();
    Step(2);
    EXPECT_EQ(heard, (List{"1 hits body", "near is hit"}));
    heard.clear();
    Step(2);
    EXPECT_EQ(heard, (List{"1 stays in body", "1 stays in body"}));
    heard.clear();
    // The ninth step goes from 8 to 9, across a target that spans 8.45 to 8.55. It is found
    // because the whole way is tested, not just its end.
    Step(6);
    EXPECT_EQ(heard, (List{"1 hits body", "far is hit"}));
}

TEST_F(ParticlesTest, HitTheNearestFirstAndNothingOnceTheyEnded) {
    emitter->hits = LayerMask::Only(0);
    emitter->GetObject().Add<Shooter>().ends = true;
    // 10 units a step, so near and far lie on the same stretch and distance has to decide the
    // order; far is made first on purpose to differ from it.
    emitter->speed = 500;
    for (const bool box : {false, true}) {
        Object& far = MakeTarget("far", {0, 6});
        Object& near = MakeTarget("near", {0, 2});
        MakeTarget("aside", {1.2f, 3});
        Object& other = MakeTarget("other layer", {0, 1});
        other.Child(0).layer = 4;
        emitter->hitsAsBox = box;
        emitter->Emit();
        Step();
        // Entry 0 is the shooter's and says "body" whichever target it was; entry 1 carries the
        // target's name.
        EXPECT_EQ(std::exchange(heard, {}).at(1), "near is hit");
        EXPECT_EQ(emitter->Count(), 0u);
        for (Object* object : {&far, &near, &other}) object->Destroy();
    }
}

TEST_F(ParticlesTest, SurviveWhateverACallDoes) {
    emitter->hits = LayerMask::Only(0);
    emitter->speed = {0, 0};
    emitter->most = 8;
    Shooter& shooter = emitter->GetObject().Add<Shooter>();
    MakeTarget("a", {0, 0});
    MakeTarget("b", {0, 0});
    // Two resting particles inside two targets can make 4 hits. Those emitted during a call are
    // not tested in the same step, so the first case stays at 4 while the limit of 8 fills up.
    // Switching a collider off leaves it one hit, 2 in all. That case has to be last, because the
    // loop does not switch the colliders on again.
    const struct {
        const char* what;
        std::function<void(ParticleHit&)> does;
        size_t hits, left;
    } cases[] = {
        {"emits others", [](ParticleHit& hit) { hit.emitter.Emit(100); }, 4, 8},
        {"clears its emitter", [](ParticleHit& hit) { hit.emitter.Clear(); }, 1, 0},
        {"switches its emitter off", [](ParticleHit& hit) { hit.emitter.GetObject().SetActive(false); }, 1,
         0},
        {"switches the target off", [](ParticleHit& hit) { hit.collider.GetObject().SetActive(false); }, 2,
         2},
    };
    for (const auto& c : cases) {
        emitter->Emit(2);
        heard.clear();
        shooter.then = [&](ParticleHit& hit) {
            c.does(hit);
            hit.particle.size = 2;  // still there
        };
        Step();
        EXPECT_EQ(std::ranges::count_if(
                      heard, [](const std::string& line) { return line.find("hits") != line.npos; }),
                  c.hits)
            << c.what;
        EXPECT_EQ(emitter->Count(), c.left) << c.what;
        // The callback refers to this turn's c, so it is dropped before the turn ends.
        shooter.then = {};
        emitter->GetObject().SetActive(true);
        emitter->Clear();
    }
}

TEST_F(ParticlesTest, AreAuthoredInAFewWords) {
    LogCapture log;
    const Template& made = Template::Define("tests/explosion", R"(
        <object name="explosion">
          <ParticleEmitter picture="soft" loops="false" bursts="8, 0.1 2..4" shape="Disc" area="0.5" speed="1..2"
              life="0.5" sizeOverLife="0 1, 1 0" colorOverLife="0 #ffffff, 1 #ff800000" hits="all" atEnd="smoke"/>
          <object name="smoke"><ParticleEmitter rate="100" life="9"/></object>
        </object>)");
    Object& explosion = made.Create();
    for (const auto& line : log.lines) ADD_FAILURE() << line.message;
    const ParticleEmitter& sparks = explosion.Get<ParticleEmitter>();
    Step(10);
    EXPECT_GE(sparks.Count(), 10u);
    EXPECT_LE(sparks.Count(), 12u);
    const size_t emitted = sparks.Count();
    Step(50);
    // The last sparks end at 0.1 + 0.5 = 0.6 s and each leaves one smoke particle, which lives for
    // 9 s. The smoke's own rate of 100 adds nothing.
    EXPECT_EQ(explosion.Child(0).Get<ParticleEmitter>().Count(), emitted);
}

TEST_F(ParticlesTest, TellOfTheirBirthAndEndAndEmitOthersThere) {
    ParticleEmitter& sparks = MakeEmitter("sparks");
    ASSERT_TRUE(ValueText<std::vector<ParticleEmitter::Burst>>::FromText(sparks.bursts, "5"));
    sparks.speed = {0, 0};
    // An emitter with bursts gives their amount at each end: 2 particles times 5 make 10, at the
    // height 2 * 0.5 = 1 where they ended.
    emitter->atEnd = &sparks;
    emitter->life = 0.5f;
    emitter->speed = 2;
    std::set<uint32_t> living;
    emitter->onBirth.Add([&](Particle particle) { living.insert(particle.id); });
    emitter->onEnd.Add([&](Particle particle) { living.erase(particle.id); });
    emitter->Emit(2);
    EXPECT_EQ(living.size(), 2u);
    Step(26);
    EXPECT_TRUE(living.empty());
    ASSERT_EQ(sparks.Count(), 10u);
    EXPECT_NEAR(sparks[0].position.y, 1, 0.05f);
    emitter->Emit();
    emitter->GetObject().SetActive(false);
    EXPECT_TRUE(living.empty());
    EXPECT_EQ(sparks.Count(), 10u);  // what is cleared away leaves nothing
}

TEST_F(ParticlesTest, GoOnInRealTimeWhileTheGameIsPaused) {
    ParticleEmitter& menu = MakeEmitter("menu");
    menu.realTime = true;
    ParticleEmitter& byHand = MakeEmitter("by hand");
    for (ParticleEmitter* each : {emitter, &menu, &byHand}) each->Emit();
    // Scaled time stands still from here on. The 60 frames still make one real second, which menu
    // gets through realTime and byHand through Simulate.
    world.time.scale = 0;
    for (int i = 0; i < 60; ++i) {
        world.Frame();
        byHand.Simulate(FrameTime::realFrame);
    }
    EXPECT_EQ((*emitter)[0].position.y, 0);
    EXPECT_NEAR(menu[0].position.y, 1, 1e-3);
    EXPECT_NEAR(byHand[0].position.y, 1, 1e-3);
}

}  // namespace
}  // namespace engine
