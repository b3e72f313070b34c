/*
 * Checks that a pool hands out objects from templates, takes them back, and gives the same ones
 * out again as if they were new. Taking places and enables an object; returning disables it, ends
 * its routines and drops the subscriptions of that life, but does not destroy it. A component logs
 * these calls and counts an alarm event, and both the log and the event are shared by the tests,
 * so they are cleared around each one.
 */
#include "engine/scene/Pool.h"

#include <gtest/gtest.h>

#include "engine/base/Event.h"
#include "engine/scene/World.h"
#include "tests/engine/Allocations.h"

namespace engine {
namespace {

std::vector<std::string> calls;
Event<> alarm;

// Subscribes twice: at creation, worth 100, and at each enabling, worth 1. The sum in heard
// therefore tells which of the two subscriptions were in force.
class Shell : public Component {
    COMPONENT(Shell, Component)
  public:
    std::function<void()> whenReturned, whenDisabled;
    int heard = 0;
    void OnCreated() override {
        alarm.Add(this, [this] { heard += 100; });
    }
    void OnEnabled() override {
        // The place has to be set before the object is enabled, or components would start their
        // life where the last one ended.
        calls.push_back(GetObject().Position() == Vec2(3, 4) ? "enabled in place" : "enabled elsewhere");
        alarm.Add(this, [this] { ++heard; });
    }
    void OnReturned() override {
        calls.push_back("returned");
        if (whenReturned) whenReturned();
    }
    void OnDisabled() override {
        calls.push_back("disabled");
        if (whenDisabled) whenDisabled();
    }
};
DESCRIBE(Shell) {}

class PoolTest : public testing::Test {
  protected:
    World world;
    Pool& pool = Pool::Named("Bullets");
    TemplateRef shell = &Template::Define("shell", R"(<object name="shell" scale="2"><Shell/></object>)");
    TemplateRef plain = &Template::Define("plain", R"(<object name="plain"/>)");
    void SetUp() override { calls.clear(); }
    void TearDown() override { alarm.Clear(); }
};

TEST_F(PoolTest, GivesOutPlacedObjectsAndTakesThemBack) {
    Object& first = pool.Take(shell, {3, 4}, 90);
    first.SetLocalScale(9);
    first.Return();
    first.Return();
    EXPECT_EQ(calls, (std::vector<std::string>{"enabled in place", "returned", "disabled"}));
    EXPECT_EQ(pool.Count(shell), 1u);
    EXPECT_EQ(pool.IdleCount(shell), 1u);
    Object& parent = Object::Create("parent");
    parent.SetPosition({1, 1});
    // Place and angle are meant in the world, so under a parent at (1, 1) the local position is
    // (2, 3). The scale of 9 from the last life is gone, and the template's 2 is back.
    Object& second = pool.Take(shell, {3, 4}, 0, &parent);
    EXPECT_EQ(&second, &first);
    EXPECT_EQ(second.LocalPosition(), Vec2(2, 3));
    EXPECT_EQ(second.LocalScale(), Vec2(2, 2));
    EXPECT_NE(&pool.Take(shell, {}), &second);
    EXPECT_EQ(pool.Count(shell), 2u);
    pool.ReturnAll();
    EXPECT_EQ(pool.IdleCount(shell), 2u);
}

// Waits far longer than the test runs, so the guard can count nothing but the coroutine being
// freed early.
Routine Wait(int* ended) {
    struct Guard {
        int* count;
        ~Guard() { ++*count; }
    } guard{ended};
    co_await Seconds(1000);
}

TEST_F(PoolTest, ALifeEndsWithAllThatWasBegunInIt) {
    Object& object = pool.Take(shell, {});
    Shell& component = object.Get<Shell>();
    const Spawned<Object> life = &object;
    const Ref<Object> always = &object;
    int ended = 0;
    component.StartRoutine(Wait(&ended));
    object.Return();
    EXPECT_EQ(ended, 1);
    alarm();
    EXPECT_EQ(component.heard, 100);  // what it subscribed to when it was created lasts
    // Hands out the same object for another life. A Spawned reference follows the life it was made
    // in and is now empty, while a Ref follows the object.
    pool.Take(shell, {});
    EXPECT_FALSE(life);
    EXPECT_TRUE(always);
    alarm();
    // The second life subscribes once more: 100 + 100 + 1.
    EXPECT_EQ(component.heard, 201);
}

TEST_F(PoolTest, ReturningFromInsideReturningIsHarmless) {
    Object& a = pool.Take(shell, {});
    Object& aura = Pool::Named("Effects").Take(plain, {}, 0, &a);
    Object& sibling = pool.Take(shell, {});
    Object& last = pool.Take(shell, {});
    // While a is on its way back, a second Return of it does nothing and the sibling goes back
    // too. The Take that follows gets that sibling, because a must not be given out before its own
    // return is complete.
    a.Get<Shell>().whenReturned = [&] { a.Return(), sibling.Return(); };
    a.Get<Shell>().whenDisabled = [&] { EXPECT_NE(&pool.Take(shell, {}), &a); };
    a.Return();
    EXPECT_TRUE(a.IsIdle());
    EXPECT_TRUE(aura.IsIdle());  // it was attached, and goes back to its own pool
    EXPECT_FALSE(aura.IsWithin(a));
    EXPECT_FALSE(sibling.IsIdle());  // taken out again
    EXPECT_TRUE(last.IsActive());
}

TEST_F(PoolTest, NobodyIsLeftOutWhenSiblingsGoBackWhileTheirSceneEnds) {
    Pool::Named("Bullets").SetLasting(true);
    Object &a = pool.Take(shell, {}), &b = pool.Take(shell, {});
    const Ref<Object> c = &pool.Take(shell, {});
    // Two objects leave the ending scene while it is being taken apart. All three must still be
    // disabled exactly once; a and b survive in the lasting pool, and c goes with the scene.
    a.Get<Shell>().whenDisabled = [&] { a.Return(), b.Return(); };
    calls.clear();
    world.NewScene("next");
    world.Frame();
    EXPECT_EQ(std::ranges::count(calls, "disabled"), 3);
    EXPECT_FALSE(c);
    EXPECT_EQ(pool.Count(shell), 2u);
    world.Frame();
}

TEST_F(PoolTest, FillsAheadOverFramesAndTrims) {
    const Routine filling = pool.Fill(shell, 5, 2);
    EXPECT_EQ(pool.Count(shell), 2u);
    world.Frame();
    EXPECT_EQ(pool.Count(shell), 4u);
    for (int i = 0; i < 2; ++i) world.Frame();
    EXPECT_EQ(pool.IdleCount(shell), 5u);
    EXPECT_FALSE(filling);
    EXPECT_TRUE(calls.empty());
    pool.FillNow(plain, 3);
    pool.Take(shell, {});
    // Trimming concerns idle objects: of 5, one is in use and one idle stays, which makes 2. Two
    // more takes use the idle one and create another, which makes 3.
    pool.Trim(shell, 1);
    EXPECT_EQ(pool.Count(shell), 2u);
    pool.Take(shell, {}), pool.Take(shell, {});  // none of those that are about to go
    world.Frame();
    EXPECT_EQ(pool.Count(shell), 3u);
    pool.TrimAllBut({shell});
    EXPECT_EQ(pool.Count(plain), 0u);
}

TEST_F(PoolTest, IdleObjectsGoWithTheSceneUnlessTheyAreToLast) {
    Pool& effects = Pool::Named("Effects");
    effects.SetLasting(true);
    pool.FillNow(shell, 2);
    effects.FillNow(shell, 2);
    world.NewScene("next");
    world.Frame();
    EXPECT_EQ(pool.Count(shell), 0u);
    EXPECT_EQ(effects.Count(shell), 2u);
    EXPECT_TRUE(pool.Take(shell, {}).IsActive());
    EXPECT_TRUE(effects.Take(shell, {}).IsActive());
}

TEST_F(PoolTest, AllocatesNothingOnceWarm) {
    Object* taken[20];
    const auto round = [&] {
        for (Object*& object : taken) object = &pool.Take(plain, {1, 2}, 3);
        world.Frame();
        for (Object* object : taken) object->Return();
        world.Frame();
    };
    round();
    // The first round creates the 20 objects; the second must manage with those, frames included.
    EXPECT_EQ(AllocationsIn(round), 0u);
}

}  // namespace
}  // namespace engine
