/*
 * Checks how objects are built from XML templates: reading fields, binding references, including
 * and changing other templates, reporting mistakes, and copying. The components declare a field of
 * each kind that a template can fill, and the tests define a template, create an object from it
 * and compare its fields. References are bound within the copy that was created, and mistakes are
 * logged while the rest is still built. The tests on mistakes therefore read the log, and the
 * others read the objects.
 */
#include "engine/scene/Template.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/draw/DrawGroup.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/pictures/Figures.h"
#include "engine/scene/EventList.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

enum class Mood { Calm, Cross };
ENUM_NAMES(Mood, Calm, Cross)

struct Shot {
    float angle = 0;
    Ref<Object> muzzle;
    std::vector<float> delays;
    FIELDS(Shot, angle, muzzle, delays)
};

// Offers one operation with an argument and one without, and flapped remembers which was called
// and with what.
class Wing : public Component {
    COMPONENT(Wing, Component)
  public:
    float span = 1;
    std::string flapped;
    void Flap(const std::string& how) { flapped = how; }
    void Fold() { flapped = "folded"; }
};
DESCRIBE(Wing) {
    AUTHORED(span);
    OPERATIONS(Flap, Fold);
}

class Bird : public Component {
    COMPONENT(Bird, Component)
  public:
    int hp = 10;
    uint8_t eggs = 0;
    Mood mood = Mood::Calm;
    Vec2 speed;
    std::string song;
    Shot first;
    std::vector<Shot> shots;
    std::map<std::string, int> prices;
    std::shared_ptr<Shot> last;
    std::vector<Ref<Wing>> wings;
    Ref<Object> beak;
    // A reference that the template leaves out is looked up by the field's name: beak finds an
    // object "beak" further down, leftWing finds "left-wing". The name own matches no object, so
    // it takes the Wing on the same object.
    Ref<Wing> leftWing, own, other;
    TemplateRef egg;
    EventList onSing;
};
DESCRIBE(Bird) {
    // The order matters to one test: a message about an unknown field lists the fields from the
    // first, "hp, eggs".
    AUTHORED(hp, eggs, mood, speed, song, first, shots, prices, last, wings, beak, leftWing, own, other, egg,
             onSing);
}

class Pilot : public Component {
    COMPONENT(Pilot, Component)
  public:
    Ref<Pilot> self;
};
DESCRIBE(Pilot) {
    // Marks the class as one that CreateLooks leaves out.
    NEEDS_RUN();
    AUTHORED(self);
}

// Lists its own field alone; those of Bird can still be set on it from a template.
class Swan : public Bird {
    COMPONENT(Swan, Bird)
  public:
    float neck = 1;
};
DESCRIBE(Swan) { AUTHORED(neck); }

class TemplateTest : public testing::Test {
  protected:
    World world;
    // The name "test" comes back in messages as "test.xml".
    Object& Make(const char* xml) { return Template::Define("test", xml).Create(); }
};

TEST_F(TemplateTest, ReadsEveryKindOfField) {
    Object& object = Make(R"(
        <object name="bird" tag="Enemy" position="1,2" angle="90" scale="2" depth="3" active="false">
          <Bird hp="-5" eggs="255" mood="Cross" speed="1,-2" song="tweet">
            <first angle="5"/>
            <shots angle="1" delays="0.5 1"/>
            <shots angle="2" muzzle="beak"/>
            <prices key="gold">30</prices>
            <prices key="gems">2</prices>
            <last angle="7"/>
          </Bird>
          <object name="beak"/>
        </object>)");
    EXPECT_EQ(object.tag, Symbol("Enemy"));
    EXPECT_EQ(object.LocalPosition(), Vec2(1, 2));
    EXPECT_EQ(object.LocalAngle(), 90);
    EXPECT_EQ(object.LocalScale(), Vec2(2, 2));
    EXPECT_EQ(object.Depth(), 3);
    EXPECT_FALSE(object.IsActive());
    const Bird& bird = object.Get<Bird>();
    EXPECT_EQ(bird.hp, -5);
    // The largest value that fits; 256 is refused with a message in a later test.
    EXPECT_EQ(bird.eggs, 255);
    EXPECT_EQ(bird.mood, Mood::Cross);
    EXPECT_EQ(bird.speed, Vec2(1, -2));
    EXPECT_EQ(bird.song, "tweet");
    EXPECT_EQ(bird.first.angle, 5);
    // Repeating an element adds to a list, and for a map the key attribute decides where the value
    // goes.
    ASSERT_EQ(bird.shots.size(), 2u);
    EXPECT_EQ(bird.shots[0].delays, (std::vector<float>{0.5f, 1}));
    // References inside a nested struct, here in a list, are bound as well.
    EXPECT_EQ(bird.shots[1].muzzle, object.FindChild("beak"));
    EXPECT_EQ(bird.prices, (std::map<std::string, int>{{"gems", 2}, {"gold", 30}}));
    EXPECT_EQ(bird.last->angle, 7);
}

TEST_F(TemplateTest, BindsReferencesByNameOrPathWithinEachCopy) {
    // Three ways to write a path: "body/left-wing" goes down from the object of the component,
    // "../perch" goes up to its parent first, and "/perch" starts at the root of the template.
    const Template& what = Template::Define("test", R"(
        <object name="nest">
          <object name="bird">
            <Wing span="9"/>
            <Bird wings="body/left-wing ../perch" other="/perch"/>
            <object name="body">
              <object name="left-wing"><Wing/></object>
              <object name="beak"/>
            </object>
          </object>
          <object name="perch"><Wing/></object>
        </object>)");
    // The second copy would show if references were bound once and then pointed into the first.
    for (int copy = 0; copy < 2; ++copy) {
        Object& nest = what.Create();
        Object& object = *nest.FindChild("bird");
        const Bird& bird = object.Get<Bird>();
        EXPECT_EQ(bird.beak, object.FindChild("body/beak"));
        EXPECT_EQ(bird.leftWing, object.FindChild("body/left-wing")->Find<Wing>());
        EXPECT_EQ(bird.own, object.Find<Wing>());
        EXPECT_EQ(bird.other, nest.FindChild("perch")->Find<Wing>());
        ASSERT_EQ(bird.wings.size(), 2u);
        EXPECT_EQ(bird.wings[0], bird.leftWing);
        EXPECT_EQ(bird.wings[1], bird.other);
    }
}

TEST_F(TemplateTest, IncludesAnotherAndChangesIt) {
    Template::Define("plain", R"(
        <object name="plain"><Bird hp="3" song="la"><last angle="1" delays="3"/></Bird>
          <object name="body" position="1,1"><Wing span="2"/></object>
        </object>)");
    Object& object = Make(R"(
        <object name="flock">
          <template path="plain"/>
          <template path="plain" name="strong" angle="5">
            <Bird hp="30"><last angle="2"/></Bird>
            <Pilot/>
            <object name="body"><Wing span="4"/><object name="beak"/></object>
          </template>
        </object>)");
    const Object &plain = *object.FindChild("plain"), &strong = *object.FindChild("strong");
    EXPECT_EQ(plain.Get<Bird>().hp, 3);
    EXPECT_EQ(strong.Get<Bird>().hp, 30);
    // What the including template does not mention stays: the song, the delays inside last, and
    // the position of body. Objects with a known name are changed and not added, so there is still
    // one child, while the new beak goes into it.
    EXPECT_EQ(strong.Get<Bird>().song, "la");
    EXPECT_EQ(strong.Get<Bird>().last->angle, 2);
    EXPECT_EQ(strong.Get<Bird>().last->delays.size(), 1u);
    // last is a shared_ptr, so this would read 2 if the two copies shared it.
    EXPECT_EQ(plain.Get<Bird>().last->angle, 1);
    EXPECT_EQ(strong.ChildCount(), 1u);
    EXPECT_EQ(strong.Child(0).LocalPosition(), Vec2(1, 1));
    EXPECT_EQ(strong.Child(0).Get<Wing>().span, 4);
    EXPECT_EQ(strong.Get<Bird>().beak, strong.FindChild("body/beak"));
}

TEST_F(TemplateTest, SaysWhereAMistakeIsAndWhatWasExpected) {
    Template::Define("loop", R"(<object><template path="loop"/></object>)");
    // The messages are parts of the expected line. In the first, hp stands in the third line of
    // the text, hence "test.xml:3".
    const struct {
        const char* xml;
        const char* message;
    } cases[] = {
        {"<object>\n<Bird\n hp='many'/></object>",
         "test.xml:3: hp: expected a whole number from -2147483648 to 2147483647 instead of \"many\""},
        {"<object><Bird eggs='256'/></object>", "from 0 to 255"},
        {"<object><Bird mood='Merry'/></object>", "one of Calm, Cross"},
        {"<object><Bird speed='1;2'/></object>", "speed: expected"},
        {"<object><Bird egg='nowhere'/></object>", "a template: its path"},
        {"<object><Bird size='2'/></object>", "Bird has no field size: expected hp, eggs"},
        {"<object><Bird><shots size='2'/></Bird></object>", "shots has no field size: expected angle"},
        {"<object><Bird><first/><first/></Bird></object>", "first is no list"},
        {"<object><Bird beak='bill'/></object>", "finds no object at \"bill\""},
        {"<object><Bird leftWing='a'/><object name='a'/></object>", "has no Wing"},
        {"<object><Brid/></object>", "no component class Brid"},
        {"<object size='2'/>", "an object has no size"},
        {"<object><template path='loop'/></object>", "contains itself"},
        {"<object><template path='nowhere'/></object>",
         "path=\"the path of a template\" instead of \"nowhere\""},
        {"<object><figure picture='nothing'/></object>", "expected picture="},
        {"<object>\n<Bird></object>", "test.xml:2: "},
        {"<object><Bird><onSing operation='Dance'/></Bird><Wing/></object>", "expected one of Flap Fold"},
        {"<object><Bird><onSing operation='Flap'/></Bird><Wing/></object>", "Flap needs an argument"},
    };
    for (const auto& [xml, message] : cases) {
        // Captures anew for each case, so a message cannot satisfy a later one.
        LogCapture log;
        Make(xml);
        EXPECT_TRUE(log.Has(message)) << xml << "\n" << (log.lines.empty() ? "" : log.lines[0].message);
    }
    LogCapture log;
    // A wrong value and an unknown component are passed over, and what comes after them is still
    // read.
    EXPECT_EQ(Make("<object><Bird hp='x' eggs='2'/><Brid/><Wing span='3'/></object>").Get<Wing>().span, 3);
}

TEST_F(TemplateTest, AFigureBecomesItsParts) {
    // Parts are listed from back to front, with an offset in pixels from the part they hang on.
    // The true at the end makes hurt start switched off.
    Figures::Set(
        {"test/bee", {{"tail", "", {100, 0}}, {"body", "", {0, 25}}, {"hurt", "body", {0, 50}, true}}});
    Object& object = Make(R"(
        <object>
          <figure picture="test/bee" position="1,0">
            <object name="body"><Sprite grey="1"/></object>
          </figure>
        </object>)");
    const Object& figure = *object.FindChild("figure");
    EXPECT_TRUE(figure.Get<DrawGroup>().together);
    const Object &body = *figure.FindChild("body"), &hurt = *body.FindChild("hurt");
    EXPECT_EQ(body.Get<Sprite>().grey, 1);
    EXPECT_GT(body.Get<Sprite>().order, figure.FindChild("tail")->Get<Sprite>().order);
    EXPECT_FALSE(hurt.IsSwitchedOn());
    // The offsets add up along the parents: 25 + 50 = 75 pixels at 5.76 / 720 = 0.008 units each
    // give 0.6, above the figure at x = 1.
    EXPECT_NEAR(Distance(hurt.Position(), {1, 75 * 5.76f / 720}), 0, 1e-5);
}

TEST_F(TemplateTest, EventListsCallOperations) {
    Object& object = Make(R"(
        <object><Wing/>
          <Bird><onSing operation="Fold"/><onSing target="far" operation="Flap" argument="twice"/></Bird>
          <object name="far"><Wing/></object>
        </object>)");
    // One call runs both entries in the list. Without a target the operation is looked for on the
    // Bird's own object.
    object.Get<Bird>().onSing();
    EXPECT_EQ(object.Get<Wing>().flapped, "folded");
    EXPECT_EQ(object.FindChild("far")->Get<Wing>().flapped, "twice");
}

TEST_F(TemplateTest, CanBeLookedAtAndCreatedForItsLooksOnly) {
    const Template& what =
        Template::Define("test", R"(<object name="a"><Bird hp="7" egg="test"/><Pilot/></object>)");
    // Fields can be read from the template itself; the scene stays empty.
    EXPECT_EQ(what.Find<Bird>()->hp, 7);
    EXPECT_EQ(what.Find<Bird>()->egg, TemplateRef(&what));  // it may mention itself, as those do that split
    EXPECT_EQ(world.Scene().ChildCount(), 0u);
    Object& looks = what.CreateLooks();
    EXPECT_TRUE(looks.Find<Bird>());
    EXPECT_FALSE(looks.Find<Pilot>());
    // With the scene moved by 5, a position that was taken as local would end up at (6, 1). Create
    // means the world.
    world.Scene().SetLocalPosition({5, 0});
    EXPECT_EQ(what.Create(nullptr, Vec2(1, 1)).Position(), Vec2(1, 1));
}

TEST_F(TemplateTest, ACloneOfALiveObjectSharesNothingThatCanChange) {
    Object& outside = Object::Create("outside");
    Object& object = Make(R"(<object name="a"><Bird><last angle="1"/></Bird><object name="beak"/></object>)");
    object.Get<Bird>().hp = 99;
    object.Get<Bird>().first.muzzle = &outside;
    Object& clone = object.Clone();
    const Bird& bird = clone.Get<Bird>();
    // Changes the original after the copy was made, so the 1 below shows that last was copied with
    // its contents and not shared.
    object.Get<Bird>().last->angle = 2;
    EXPECT_EQ(clone.Parent(), object.Parent());
    EXPECT_EQ(bird.hp, 99);
    EXPECT_EQ(bird.last->angle, 1);
    EXPECT_EQ(bird.beak, clone.FindChild("beak"));
    // A reference to something outside the copied object keeps pointing there, while one to a
    // child, like beak, moves over to the clone's own.
    EXPECT_EQ(bird.first.muzzle, &outside);
}

TEST_F(TemplateTest, SpecialComponentsTakeThePlaceOfPlainOnes) {
    Template::Define("test/bird", R"(<object name="bird"><Bird hp="7" song="peep"/><object name="beak"/>
        <object name="friend"><Bird other="/wing"/></object><object name="wing"><Wing/></object></object>)");
    Object& made = Make(R"(<template path="test/bird"><Swan hp="9" neck="3"/></template>)");
    // Swan derives from Bird, so it replaces the included Bird and is not added beside it. It
    // takes over the values that are not given again: hp becomes 9, the song stays "peep".
    ASSERT_EQ(made.Components().size(), 1u);
    const Swan& swan = made.Get<Swan>();
    EXPECT_EQ(swan.hp, 9);
    EXPECT_EQ(swan.song, "peep");
    EXPECT_EQ(swan.neck, 3);
    EXPECT_EQ(swan.beak, made.FindChild("beak")) << "what it referred to is still there";
}

}  // namespace
}  // namespace engine
