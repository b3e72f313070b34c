/*
 * Checks that a RowList keeps objects only for the rows in sight of its ScrollView, fills them by
 * a callback and uses them again. Show, Refresh and ScrollTo ask for something, and the next frame
 * of the world carries it out, so the tests run a frame before they look. The callback notes each
 * index it is given, which tells rows filled anew from rows left alone. Rows are 80 high with gaps
 * of 20, so row i begins at 100 * i in a window 250 high.
 */
#include "engine/ui/RowList.h"

#include <gtest/gtest.h>

#include "engine/scene/Pool.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScrollView.h"

namespace engine {
namespace {

constexpr const char* screen = R"(
<object name="screen">
  <Canvas/><Box/>
  <object name="list">
    <Box size="300,250"/><ScrollView/>
    <object name="content"><Box anchors="fill top" pivot="0.5,1" size="0,0"/><RowList row="tests/row" spacing="20"/></object>
  </object>
</object>)";

class RowListTest : public testing::Test {
  protected:
    World world;
    // Defined before the screen is created, because the RowList in it refers to this template by
    // name.
    const Template& row = Template::Define(
        "tests/row", R"(<object name="row"><Box anchors="fill top" size="-40,80"/><Button/></object>)");
    Object& root = Template::Define("tests/rows", screen).Create();
    RowList& list = root.FindDescendant("content")->Get<RowList>();
    ScrollView& view = root.FindDescendant("list")->Get<ScrollView>();
    std::vector<size_t> filled;

    void ShowRows(size_t count) {
        ShowRowsLater(count);
        world.Frame();
    }
    // Runs no frame, so it can also be called from within a callback, where ShowRows would start a
    // frame inside a frame.
    void ShowRowsLater(size_t count) {
        list.Show(count, [this](Object& object, size_t index) {
            object.name = "row " + std::to_string(index);
            filled.push_back(index);
        });
    }
    // Hands over the indices and empties the list, so a check sees only what was filled since the
    // last one.
    std::vector<size_t> Filled() { return std::exchange(filled, {}); }
    using Indices = std::vector<size_t>;
};

TEST_F(RowListTest, OnlyRowsInSightExist) {
    ShowRows(1000);
    EXPECT_EQ(Filled(), (Indices{0, 1, 2}));
    // 1000 * 80 + 999 * 20. Row 1 begins 100 below the upper edge, which lies at 125 from the
    // view's centre, so it spans 25 down to -55; its width is 300 - 40.
    EXPECT_EQ(list.GetBox().Size(), Vec2(300, 99'980));
    EXPECT_EQ(list.RowOf(1)->Get<Box>().AreaIn(view.GetObject()), (Rect{{-130, -55}, {130, 25}}));

    view.Scroll({0, 140});
    world.Frame();
    // The window now shows 140 to 390: row 0 ended at 80, and row 3 begins at 300.
    EXPECT_EQ(Filled(), (Indices{3})) << "those that stay are left alone";
    EXPECT_EQ(list.RowOf(0), nullptr);
    EXPECT_EQ(list.RowOf(3)->name, "row 3");
    view.SetNormalised({0, 0});
    world.Frame();
    EXPECT_EQ(Filled(), (Indices{997, 998, 999}));
    EXPECT_EQ(Pool::Named("rows").Count(&row), 3) << "they are used again";
}

TEST_F(RowListTest, RowsAreAlwaysThoseInSight) {
    Random random;
    ShowRows(40);
    for (int i = 0; i < 300; ++i) {
        if (random.Below(5) == 0) list.Refresh(random.Below(60));
        if (random.Below(9) == 0) ShowRows(random.Below(60));
        const float lowest = std::max(list.GetBox().Size().y - 250, 0.0f);
        view.Scroll({0, random.Between(0, lowest)});
        world.Frame();
        size_t seen = 0;
        for (size_t index = 0; index < list.Count(); ++index) {
            const float top = static_cast<float>(index) * 100 - view.Scrolled().y;
            const Object* there = list.RowOf(index);
            seen += there != nullptr;
            // Rows within one pixel of an edge may be there or not, so rounding can't fail the
            // test.
            if (top < 249 && top + 80 > 1) {
                ASSERT_TRUE(there) << index;
                EXPECT_EQ(there->name, "row " + std::to_string(index));
                EXPECT_NEAR(there->Get<Box>().AreaIn(view.GetObject()).max.y, 125 - top, 0.1f);
            }
        }
        // Four is the most a window of 250 can touch: scrolled to 70 it reaches from the end of
        // row 0, at 80, into row 3, at 300.
        EXPECT_LE(seen, 4);
        EXPECT_EQ(seen, list.GetObject().ChildCount());
    }
}

TEST_F(RowListTest, CanBeFilledAnewAndScrolledToOne) {
    ShowRows(20);
    Filled();
    list.ScrollTo(10);
    world.Frame();
    // Row 10 spans 1000 to 1080, and its middle is brought to the middle of the window.
    EXPECT_EQ(view.Scrolled().y, 1040 - 125);
    EXPECT_EQ(Filled(), (Indices{9, 10, 11}));
    list.Refresh(11);
    world.Frame();
    // Eleven rows are 1080 high, so the view has to come back to 830, where row 8 still shows.
    // Rows 9 and 10 were there already and are filled again all the same.
    EXPECT_EQ(Filled(), (Indices{8, 9, 10}));
    list.ScrollTo(0);
    world.Frame();
    // Centring row 0 would need 40 - 125 = -85, which is held at the upper end.
    EXPECT_NEAR(view.Scrolled().y, 0, 0.01f);
    list.Refresh(0);
    world.Frame();
    EXPECT_EQ(list.GetObject().ChildCount(), 0);
}

TEST_F(RowListTest, RowsCanComeOneAfterTheOther) {
    ShowRows(50);
    Filled();
    list.Show(50, [this](Object&, size_t index) { filled.push_back(index); }, 0.2f);
    for (size_t frame = 0; frame < 60; ++frame) {
        world.Frame();
        // A row every 0.2 seconds is one in 12 frames; one more is allowed for rounding. The bound
        // also catches rows that come all at once.
        EXPECT_LE(filled.size(), 1 + frame / 12 + 1);
        if (frame == 0) EXPECT_EQ(filled, (Indices{0})) << "also those that were there before";
    }
    EXPECT_EQ(Filled(), (Indices{0, 1, 2}));
    EXPECT_EQ(list.RowOf(2)->LocalScale(), Vec2(1, 1));
    view.Scroll({0, 500});
    world.Frame();
    EXPECT_EQ(Filled(), (Indices{5, 6, 7})) << "the others are there at once";
}

TEST_F(RowListTest, ALongListThatBecomesShortIsNotLeftEmpty) {
    ShowRows(1000);
    view.SetNormalised({0, 0});
    world.Frame();
    Filled();
    list.Refresh(10);
    world.Frame();
    // The view stood near 99730 but ten rows are only 980 high. Within the same frame it has to
    // return to 730 and fill what shows there.
    EXPECT_EQ(Filled(), (Indices{7, 8, 9}));
}

TEST_F(RowListTest, WhoSubscribedToARowHearsNothingOfTheNext) {
    // The subscriber lives outside the rows and outlasts them, so its subscriptions don't end by
    // its own going.
    Component& other = Object::Create("other").Add<Box>();
    std::vector<size_t> taps;
    list.Show(100, [&](Object& object, size_t index) {
        object.Get<Button>().tapped.Set(&other, [&taps, index] { taps.push_back(index); });
    });
    world.Frame();
    list.Refresh();
    world.Frame();
    list.RowOf(1)->Get<Button>().Tap();
    EXPECT_EQ(taps, (Indices{1}));
    list.Show(100, [](Object&, size_t) {});
    list.ScrollTo(50);
    world.Frame();
    list.RowOf(50)->Get<Button>().Tap();
    EXPECT_EQ(taps, (Indices{1}));
}

TEST_F(RowListTest, ARowMayHaveTheListShowSomethingElse) {
    size_t asked = 0;
    list.Show(100, [&](Object&, size_t) {
        // Replaces the callback while it is running. The rest of the old rows must not follow, and
        // the new ones begin at 0.
        if (++asked == 2) ShowRowsLater(4);
    });
    world.Frame();
    world.Frame();
    EXPECT_EQ(Filled(), (Indices{0, 1, 2}));
    EXPECT_EQ(list.GetObject().ChildCount(), 3);
    list.Show(0, [](Object&, size_t) { FAIL(); });
    world.Frame();
    EXPECT_EQ(list.GetObject().ChildCount(), 0);
    EXPECT_EQ(view.Normalised(), Vec2());
}

TEST_F(RowListTest, AGridHasSeveralInALine) {
    list.columns = 3;
    Template::Define("tests/row", R"(<object name="cell"><Box size="60,80"/></object>)");
    ShowRows(11);
    EXPECT_EQ(Filled().size(), 9);
    // Eleven cells in threes make four lines: 4 * 80 + 3 * 20. Cell 5 is the last of the second
    // line, centred in the right third of the width, at 100.
    EXPECT_EQ(list.GetBox().Size().y, 380);
    EXPECT_EQ(list.RowOf(5)->Get<Box>().AreaIn(view.GetObject()), (Rect{{70, -55}, {130, 25}}));
    list.ScrollTo(10);
    world.Frame();
    EXPECT_TRUE(list.RowOf(10));
}

}  // namespace
}  // namespace engine
