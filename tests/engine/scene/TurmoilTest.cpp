// Objects may be created, moved, switched, destroyed, taken from pools and returned from inside any call that
// a component receives. Here all of that happens at random, many thousand times; the sanitizers and the
// balance of what was told say whether it went well.

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Pool.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

// One generator drives every random choice and is seeded anew for each round, so a failing seed
// can be played again.
Random chance(1);
TemplateRef thing;
// deep counts the Meddle calls nested in one another, routines the Wander coroutines alive. Broken
// expectations are only counted in mistakes, and the test looks at them after each world is gone.
int deep = 0, routines = 0, enabledNow = 0, mistakes = 0;

// Each callback checks its turn, updates its flags and only then meddles. That order matters:
// Meddle may lead straight back into this component, say from OnEnabled through SetEnabled(false)
// to OnDisabled, which expects enabled to be true already.
class Troublemaker : public Component {
    COMPONENT(Troublemaker, Component)
  public:
    Ref<Object> friendly;

    void OnCreated() override { Expect(!created), created = true, Meddle(); }
    void OnEnabled() override { Expect(created && !enabled), enabled = true, ++enabledNow, Meddle(); }
    // started is not reset anywhere, so a component that comes back from the pool must not be
    // started a second time.
    void OnStarted() override { Expect(enabled && !started), started = true, Meddle(); }
    void OnFrame() override { Expect(enabled && started), Meddle(); }
    void OnStep() override { Expect(enabled), Meddle(); }
    void OnLateFrame() override { Expect(enabled), Meddle(); }
    void OnReturned() override { Expect(created), Meddle(); }
    void OnDisabled() override { Expect(enabled), enabled = false, --enabledNow, Meddle(); }
    void OnDestroyed() override { Expect(created && !enabled), Meddle(); }

  private:
    static void Expect(bool fine) { mistakes += !fine; }

    // Anything in the scene but what waits in the pool.
    static Object& Anybody() {
        // Walks down at most 4 levels. A child without a Troublemaker uses up a step but is not
        // entered. The result can be the scene itself.
        Object* object = &World::Current().Scene();
        for (uint32_t steps = chance.Below(5); steps > 0 && object->ChildCount() > 0; --steps) {
            Object& child = object->Child(chance.Below(static_cast<uint32_t>(object->ChildCount())));
            if (child.Find<Troublemaker>()) object = &child;
        }
        return *object;
    }

    Routine Wander() {
        // Lives in the coroutine's frame, so its destructor also runs when a routine is dropped
        // halfway. A frame that leaks leaves routines above 0.
        struct Count {
            Count() { ++routines; }
            ~Count() { --routines; }
        } count;
        for (int i = 0; i < 20; ++i) {
            co_await NextFrame();
            Meddle();
        }
    }

    void Meddle() {
        // At most four calls nest, and two out of three do nothing, or the reactions to reactions
        // would not end.
        if (deep > 3 || chance.Below(3)) return;
        ++deep;
        Object &own = GetObject(), &other = Anybody();
        // The scene itself must not be destroyed, returned, switched or moved, only get children.
        const bool isScene = &other == &World::Current().Scene();
        // clang-format off
        switch (chance.Below(40)) {
            case 0: own.Destroy(); break;
            case 1: if (!isScene) other.Destroy(); break;
            case 2: own.Return(); break;
            case 3: if (!isScene) other.Return(); break;
            case 4: Destroy(); break;
            case 5: own.SetActive(false); break;
            case 6: case 7: own.SetActive(true); break;
            case 8: if (!isScene) other.SetActive(false); break;
            case 9: case 10: if (!isScene) other.SetActive(true); break;
            // The IsWithin checks here and below keep an object from being hung beneath itself.
            case 11: case 12: if (!isScene && !own.IsWithin(other)) other.SetParent(own); break;
            case 13: case 14: if (!other.IsWithin(own)) own.SetParent(other); break;
            case 15: own.SetSiblingIndex(chance.Below(5)); break;
            case 16: SetEnabled(chance.Below(2)); break;
            case 17: case 18: StartRoutine(Wander()); break;
            // Takes 21 of the 40 numbers, so creating outweighs destroying until 300 are enabled.
            default: if (enabledNow > 300) break;
                if (chance.Below(2)) thing->Create(&other);
                else if (other.IsActive()) Pool::Named("things").Take(thing, own.Position(), 0, &other);
        }
        // clang-format on
        --deep;
    }

    bool created = false, enabled = false, started = false;
};
DESCRIBE(Troublemaker) { AUTHORED(friendly); }

TEST(TurmoilTest, NothingIsToldOutOfTurnWhateverHappens) {
    LogCapture log;
    thing = &Template::Define("turmoil", R"(
        <object name="thing"><Troublemaker friendly="arm"/>
          <object name="arm"><Troublemaker/><Troublemaker/></object>
        </object>)");
    for (uint64_t seed = 1; seed <= 8; ++seed) {
        chance = Random(seed);
        {
            // The inner block ends the world before the counts are compared, as only then must
            // they be back at 0.
            World world;
            for (int frame = 0; frame < 200; ++frame) {
                // Fresh ones keep the turmoil going even if all others have been destroyed.
                if (frame % 10 == 0) Pool::Named("things").Take(thing, {});
                if (frame == 100) world.NewScene("second");
                world.Frame();
            }
        }
        ASSERT_EQ(mistakes, 0) << seed;
        ASSERT_EQ(enabledNow, 0) << seed;
        ASSERT_EQ(routines, 0) << seed;
    }
    // Anything logged fails the test as well, with five lines shown at most.
    for (size_t i = 0; i < std::min<size_t>(log.lines.size(), 5); ++i) ADD_FAILURE() << log.lines[i].message;
}

}  // namespace
}  // namespace engine
