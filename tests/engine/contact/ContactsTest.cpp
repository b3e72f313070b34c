/*
 * Places circles and boxes in a world, runs fixed steps and compares the contact calls that
 * Listener components receive, line by line and in order. Listeners append to one shared list, and
 * Step empties it as it returns it. Hooks on enter and exit let a test switch off or destroy
 * objects in the middle of those calls. The last test puts casts and overlap questions to Contacts
 * directly, without a step in between.
 */
#include "engine/contact/Contacts.h"

#include <gtest/gtest.h>

#include <functional>

#include "engine/base/Log.h"
#include "engine/contact/Collider.h"

namespace engine {
namespace {

// Shared by the listeners of a test, so it also keeps the order in which different objects were
// called.
std::vector<std::string> heard;

class Listener : public Component {
    COMPONENT(Listener, Component)
  public:
    // Run after the line is recorded, so a hook that destroys or switches off its object cannot
    // lose the call that led to it.
    std::function<void(Collider& other)> onEnter, onExit;
    void OnContactEnter(Collider& own, Collider& other) override { Tell("meets", own, other, onEnter); }
    void OnContactStay(Collider& own, Collider& other) override { Tell("touches", own, other, {}); }
    void OnContactExit(Collider& own, Collider& other) override { Tell("leaves", own, other, onExit); }

  private:
    void Tell(const char* what, Collider& own, Collider& other, const std::function<void(Collider&)>& then) {
        EXPECT_TRUE(own.FindOwner<Listener>());
        // The first name is that of the listener's object, not of its collider's. The two differ
        // when the collider sits on a child.
        heard.push_back(GetObject().name + " " + what + " " + other.GetObject().name);
        if (then) then(other);
    }
};
DESCRIBE(Listener) {}

class ContactsTest : public testing::Test {
  protected:
    World world;
    using List = std::vector<std::string>;
    std::vector<Layers::Row> authored;
    // Use hands back the rows that were in force. They are kept so that TearDown can restore them,
    // since the layers are shared beyond this world.
    void SetUp() override {
        heard.clear();
        authored = Layers::Use({});
    }
    void TearDown() override { Layers::Use(authored); }

    Listener& Make(const char* name, Vec2 at, float radius = 0.5f) {
        Object& object = Object::Create(name);
        object.SetPosition(at);
        object.Add<CircleCollider>().radius = radius;
        return object.Add<Listener>();
    }
    // A frame need not contain a fixed step, so frames run until the step count moves. The result
    // also holds lines heard since the list was last emptied, even those from before this call.
    List Step() {
        const uint64_t steps = world.time.steps;
        while (world.time.steps == steps) world.Frame();
        return std::exchange(heard, {});
    }
};

TEST_F(ContactsTest, TellBothSidesOfEnterStayAndExit) {
    Listener& a = Make("a", {0, 0});
    Listener& b = Make("b", {3, 0});
    EXPECT_EQ(Step(), List());
    // The radii add up to 1: at a distance of 3 the circles were apart, at 0.5 they overlap.
    b.SetPosition({0.5f, 0});
    EXPECT_EQ(Step(), (List{"a meets b", "b meets a"}));
    EXPECT_EQ(Step(), (List{"a touches b", "b touches a"}));
    // A circle without a radius touches nothing, although b's circle reaches exactly to its
    // centre.
    a.GetObject().Get<CircleCollider>().radius = 0;
    EXPECT_EQ(Step(), (List{"a leaves b", "b leaves a"}));
    a.GetObject().Get<CircleCollider>().radius = 5;
    EXPECT_EQ(Step(), (List{"a meets b", "b meets a"}));
}

TEST_F(ContactsTest, FollowSwitches) {
    Listener& a = Make("a", {0, 0});
    Listener& b = Make("b", {0, 0});
    Step();
    b.GetObject().SetActive(false);
    EXPECT_EQ(std::exchange(heard, {}),
              (List{"a leaves b"}));  // at once, and the one that is off hears nothing
    EXPECT_EQ(Step(), List());
    b.GetObject().SetActive(true);
    EXPECT_EQ(Step(), (List{"a meets b", "b meets a"}));
    a.GetObject().Get<CircleCollider>().SetEnabled(false);  // the collider alone
    // Only the collider is off and its listener is still active, so here both sides hear the end.
    EXPECT_EQ(std::exchange(heard, {}), (List{"a leaves b", "b leaves a"}));
    a.GetObject().Get<CircleCollider>().SetEnabled(true);
    // Whoever was switched on last comes second in the pair, so the order is now the reverse of
    // the one before.
    EXPECT_EQ(Step(), (List{"b meets a", "a meets b"}));
    b.GetObject().Destroy();
    world.Frame();
    ASSERT_FALSE(heard.empty());
    // The frame may have run a step with the two still touching, so only the last line is certain.
    EXPECT_EQ(heard.back(), "a leaves b");
}

TEST_F(ContactsTest, SpareWhatAnEarlierCallSwitchedOff) {
    Listener& bullet = Make("bullet", {0, 0});
    Make("first", {0, 0});
    Listener& second = Make("second", {0, 0});
    // Bullet goes off inside its first call. First is still told of the meeting and then of its
    // end, bullet hears no end because it is off, and the pair of bullet and second is dropped
    // unheard.
    bullet.onEnter = [&](Collider&) { bullet.GetObject().SetActive(false); };
    EXPECT_EQ(Step(), (List{"bullet meets first", "first meets bullet", "first leaves bullet",
                            "first meets second", "second meets first"}));

    Listener& rocket = Make("rocket", {0, 0});
    // Unlike an object that was switched off, a destroyed one still hears its contact end. Second
    // never learns of the rocket.
    rocket.onEnter = [&](Collider&) { rocket.GetObject().Destroy(); };
    EXPECT_EQ(Step(), (List{"first touches second", "second touches first", "first meets rocket",
                            "rocket meets first", "first leaves rocket", "rocket leaves first"}));

    // Off and on again in one call is a new contact, heard in the next step.
    bullet.onEnter = {};
    bullet.GetObject().SetActive(true);
    Step();
    second.GetObject().Destroy();
    bullet.onExit = [&](Collider&) {
        // The hook takes itself away first, because switching off ends further contacts and must
        // not run it again.
        bullet.onExit = {};
        bullet.GetObject().SetActive(false);
        bullet.GetObject().SetActive(true);
    };
    world.Frame();
    heard.clear();
    // Without the break in between this would be "touches". Second is gone, so one pair remains.
    EXPECT_EQ(Step(), (List{"first meets bullet", "bullet meets first"}));
}

TEST_F(ContactsTest, ReachTheOwnerAboveOrByALink) {
    Listener& wall = Make("wall", {0, 0});
    Listener& monster = Make("monster", {50, 0});
    Object& holder = Object::Create("holder", &monster.GetObject());
    Object& hit = Object::Create("hit", &holder);
    hit.Add<BoxCollider>();
    // Positions are in the world: the parent stands at 50, yet the box lands on the wall at 0.
    hit.SetPosition({0, 0});
    EXPECT_EQ(Step(), (List{"wall meets hit", "monster meets wall"}));

    Listener& pilot = Make("pilot", {90, 0});
    // The link goes before the parents. Monster is still above the box, but pilot is found, and
    // pilot hears the end of a contact whose beginning monster heard.
    hit.Get<BoxCollider>().owner = &pilot.GetObject();
    EXPECT_EQ(hit.Get<BoxCollider>().FindOwner<Listener>(), &pilot);
    wall.SetPosition({20, 0});
    EXPECT_EQ(Step(), (List{"wall leaves hit", "pilot leaves wall"}));
}

TEST_F(ContactsTest, OnlyHappenBetweenLayersThatMeet) {
    LogCapture log;
    // It is enough that one of two layers names the other: Ship lists Monster, Monster lists
    // nothing, and they meet. Monsters do not list themselves, so the two in one place stay
    // silent.
    Layers::Use({{"Default", {}}, {"Ship", {"Monster", "Typo"}}, {"Monster", {}}});
    EXPECT_TRUE(log.Has("\"Typo\", which is no layer"));
    Make("ship", {0, 0}).GetObject().layer = Layers::Named("Ship");
    Object& pack = Object::Create("pack");
    pack.layer = Layers::Named("Monster");
    pack.tag = "Enemy";
    Object& monster = Make("monster", {0, 0}).GetObject();
    // The monster sets no layer and no tag of its own; it gets them from the pack above it.
    monster.SetParent(pack);
    EXPECT_EQ(monster.Get<Collider>().Tag(), "Enemy");
    Make("second monster", {0, 0}).GetObject().layer = Layers::Named("Monster");
    EXPECT_EQ(Step(), (List{"ship meets monster", "monster meets ship", "ship meets second monster",
                            "second monster meets ship"}));

    LayerMask mask;
    EXPECT_TRUE(ValueText<LayerMask>::FromText(mask, "Monster, Ship"));
    // Ship is row 1 and Monster row 2, so the bits are 2 + 4 = 6.
    EXPECT_EQ(mask.bits, 6u);
    EXPECT_FALSE(ValueText<LayerMask>::FromText(mask, "Monster, Boss"));
    // Names come out in the order of the table. The text with the unknown "Boss" was refused as a
    // whole and left the mask as it was.
    EXPECT_EQ(ValueText<LayerMask>::ToText(mask), "Ship, Monster");
}

TEST_F(ContactsTest, AreFoundOnceHoweverLargeOrFarAway) {
    // Sky and far reach each other within 397.5 + 2 = 399.5. Far is about 399.0 away and is met,
    // beyond is about 400.3 away and is not.
    Make("sky", {0, 0}, 397.5f);
    Make("far", {-399, 0.3f}, 2);
    Make("beyond", {-399, 32.3f}, 2);  // the same cell of the repeating grid, another place
    EXPECT_EQ(Step(), (List{"sky meets far", "far meets sky"}));
    // A position that is not a number meets nothing and must not disturb the contacts of others.
    Make("nowhere", {std::nanf(""), 0}, 2);
    EXPECT_EQ(Step(), (List{"sky touches far", "far touches sky"}));
}

TEST_F(ContactsTest, AnswerQuestionsAboutWhereThingsAreNow) {
    Listener& near = Make("near", {0, 2});
    Make("far", {0, 6});
    Make("middle", {0, 4}).GetObject().layer = 3;
    Contacts& contacts = world.Get<Contacts>();
    const auto names = [](auto&& hits, size_t count) {
        std::string all;
        for (size_t i = 0; i < count; ++i) all += hits[i].collider->GetObject().name + " ";
        return all;
    };
    // Room for two hits while three circles lie on the line. The nearest to the start are kept, so
    // the cast from the other end finds far and middle.
    Contacts::Hit hits[2];
    EXPECT_EQ(names(hits, contacts.CastAll({0, 0}, {0, 9}, LayerMask::All(), hits)), "near middle ");
    EXPECT_EQ(names(hits, contacts.CastAll({0, 9}, {0, 0}, LayerMask::All(), hits)), "far middle ");
    EXPECT_EQ(names(hits, contacts.CastAll({0, 0}, {0, 9}, LayerMask::Only(0), hits)), "near far ");
    // The cast circle and the target touch when their centres are 1 apart. At 0.7 to the side that
    // is sqrt(1 - 0.49), about 0.714, before the centre at 2, so the distance is about 1.286. The
    // same line without a radius passes by, since 0.7 is more than 0.5.
    const auto first = contacts.Cast({0.7f, 0}, {0.7f, 9}, LayerMask::All(), 0.5f);
    ASSERT_TRUE(first);
    EXPECT_NEAR(first->distance, 2 - std::sqrt(1 - 0.49f), 1e-4);
    EXPECT_FALSE(contacts.Cast({0.7f, 0}, {0.7f, 9}, LayerMask::All()));

    // Moved without a step afterwards: the question must see the new place, not the one from the
    // last step.
    near.SetPosition({5, 5});
    Collider* found[8];
    ASSERT_EQ(contacts.Overlapping(Shape::Box({5, 5}, {0.1f, 0.1f}), LayerMask::All(), found), 1u);
    EXPECT_EQ(found[0]->FindOwner<Listener>(), &near);
    // Three circles lie in this box, but the count stops at the room given.
    EXPECT_EQ(contacts.Overlapping(Shape::Box({0, 5}, {20, 20}), LayerMask::All(), {found, 2}), 2u);
}

}  // namespace
}  // namespace engine
