/*
 * Checks the life of objects and their components: the order of their calls, switching on and off,
 * parents, siblings and the position that is drawn between steps. A component that logs its calls
 * into a shared list is added to objects, the world is run by whole frames, and the list is taken
 * out and compared. Creating and enabling happen at once, while starting and the end of a
 * destroyed object wait for a frame.
 */
#include "engine/scene/Object.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

std::vector<std::string> witnessed;

// Logs a call before it runs the callback for it, so whatever the callback sets off comes later in
// the list.
class Witness : public Component {
    COMPONENT(Witness, Component)
  public:
    std::function<void(Witness&)> whenCreated, whenEnabled, whenDisabled;
    void OnCreated() override { Tell("created", whenCreated); }
    void OnEnabled() override { Tell("enabled", whenEnabled); }
    void OnStarted() override { Tell("started", {}); }
    void OnFrame() override { Tell("frame", {}); }
    void OnDisabled() override { Tell("disabled", whenDisabled); }
    void OnDestroyed() override { Tell("destroyed", {}); }

  private:
    void Tell(const char* what, const std::function<void(Witness&)>& then) {
        witnessed.push_back(GetObject().name + " " + what);
        if (then) then(*this);
    }
};
DESCRIBE(Witness) {}

class Mover : public Component {
    COMPONENT(Mover, Component)
  public:
    void OnStep() override { SetPosition(Position() + Vec2(1, 0)); }
};
DESCRIBE(Mover) {}

class ObjectTest : public testing::Test {
  protected:
    World world;
    void SetUp() override { witnessed.clear(); }
    // Empties the list as it hands it over, so an expectation sees just what happened since the
    // one before.
    std::vector<std::string> Told() { return std::exchange(witnessed, {}); }
    using List = std::vector<std::string>;
};

TEST_F(ObjectTest, TellsAComponentItsLifeInOrder) {
    Object& object = Object::Create("a");
    const Ref<Witness> witness = &object.Add<Witness>();
    EXPECT_EQ(Told(), (List{"a created", "a enabled"}));
    world.Frame();
    EXPECT_EQ(Told(), (List{"a started", "a frame"}));
    object.SetActive(false);
    world.Frame();
    object.SetActive(true);
    world.Frame();
    // The frame spent switched off leaves no line, and "started" does not come again, since it
    // belongs to the first frame of a life and not to switching on.
    EXPECT_EQ(Told(), (List{"a disabled", "a enabled", "a frame"}));
    object.Destroy();
    EXPECT_TRUE(witness);  // until the end of the frame
    world.Frame();
    EXPECT_FALSE(witness);
    EXPECT_EQ(Told(), (List{"a frame", "a disabled", "a destroyed"}));
    EXPECT_THROW(witness->Position(), MissingReference);
}

TEST_F(ObjectTest, FollowsTheSwitchesAboveIt) {
    Object& parent = Object::Create("parent");
    parent.SetActive(false);
    Object& child = Object::Create("child", &parent);
    child.Add<Witness>();
    EXPECT_TRUE(child.IsSwitchedOn());
    EXPECT_FALSE(child.IsActive());
    EXPECT_TRUE(Told().empty());  // not even created
    parent.SetActive(true);
    EXPECT_EQ(Told(), (List{"child created", "child enabled"}));
}

TEST_F(ObjectTest, MayBeSwitchedOffWhileItIsBeingSwitchedOn) {
    auto object = Object::Detached("a");
    object->Add<Witness>().whenCreated = [](Witness& w) { w.GetObject().SetActive(false); };
    object->Add<Witness>();
    Object& adopted = world.Scene().Adopt(std::move(object));
    // The first component switches the object off from within its own creation, so neither is
    // enabled and the second is not even created. Switching on again makes up for that without
    // creating the first one twice.
    EXPECT_EQ(Told(), (List{"a created"}));
    adopted.SetActive(true);
    EXPECT_EQ(Told(), (List{"a created", "a enabled", "a enabled"}));
}

TEST_F(ObjectTest, AnExceptionInOneCallSparesTheOthers) {
    LogCapture log;
    Object& object = Object::Create("a");
    auto broken = Object::Detached("b");
    // Using an empty Ref throws. The exception is logged, and the other object still gets its
    // frame.
    broken->Add<Witness>().whenEnabled = [](Witness&) { Ref<Object>()->Destroy(); };
    world.Scene().Adopt(std::move(broken));
    object.Add<Witness>();
    world.Frame();
    EXPECT_TRUE(log.Has("reads as none: engine::Object"));
    EXPECT_EQ(Told().back(), "a frame");
}

TEST_F(ObjectTest, KeepsItsPlaceInAnotherParent) {
    Object& parent = Object::Create("parent");
    parent.SetPosition({3, 4});
    parent.SetAngle(90);
    parent.SetLocalScale(2);
    Object& child = Object::Create("child");
    child.SetPosition({1, 1});
    // Keeps the place in the world by changing the local one. The offset from the parent is (-2,
    // -3); turned back by 90 degrees it is (-3, 2), and divided by the scale of 2 it is (-1.5, 1),
    // which Keep::Local then uses as the place in the scene.
    child.SetParent(parent);
    EXPECT_NEAR(Distance(child.Position(), {1, 1}), 0, 1e-5);
    EXPECT_NEAR(child.Angle(), 0, 1e-4);
    child.SetParent(world.Scene(), Object::Keep::Local);
    EXPECT_NEAR(Distance(child.Position(), {-1.5f, 1}), 0, 1e-5);
    child.SetParent(parent);
    LogCapture log;
    parent.SetParent(child);
    EXPECT_TRUE(log.Has("into itself"));
}

TEST_F(ObjectTest, IsDrawnBetweenItsLastTwoStepsUnlessItJumped) {
    Object& object = Object::Create("a");
    object.Add<Mover>();
    float shown = 0;
    world.Join(Moment::Picture, [&] { shown = object.Position().x; });
    world.Frame();
    world.Frame();  // one step of 0.02 s after two frames of 1/60 s
    EXPECT_EQ(object.Position().x, 1);
    // Two frames are 0.0333 s: one step of 0.02 s and two thirds of the next. The picture
    // therefore shows x = 0.667, between 0 and 1, while code outside the picture reads 1.
    EXPECT_NEAR(shown, 2 / 60.0 / 0.02 - 1, 1e-4);
    world.time.scale = 0;
    object.JumpTo({8, 0});
    world.Frame();
    EXPECT_EQ(shown, 8);
}

TEST_F(ObjectTest, SiblingsCanBeReordered) {
    Object& parent = Object::Create("parent");
    for (const char* name : {"a", "b", "c", "d"}) Object::Create(name, &parent);
    const auto order = [&] {
        std::string names;
        for (size_t i = 0; i < parent.ChildCount(); ++i) names += parent.Child(i).name;
        return names;
    };
    parent.Child(0).SetSiblingIndex(2);
    EXPECT_EQ(order(), "bcad");
    parent.Child(3).SetSiblingIndex(0);
    EXPECT_EQ(order(), "dbca");
    // The index counts places after the object was taken out, and one beyond the end means last:
    // "dbca" becomes "bcad".
    parent.Child(0).SetSiblingIndex(99);
    EXPECT_EQ(order(), "bcad");
}

}  // namespace
}  // namespace engine
