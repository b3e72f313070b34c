/*
 * Checks where boxes end up once anchors, rows, columns, grids and fitters have had their say.
 * Each test builds a small tree under a root of 400 by 300 and compares the rectangles that Laid
 * returns, measured from the root's lower left corner with y growing upwards. No frame is run:
 * Laid has the layout done on the spot, so a changed size or field shows at the next call.
 */
#include <gtest/gtest.h>

#include "engine/ui/Interface.h"
#include "engine/ui/LayoutGroups.h"

namespace engine {

// Lets a failed comparison print its rectangles. It stands outside the unnamed namespace below,
// where lookup by argument type would not find it.
static std::ostream& operator<<(std::ostream& out, const Rect& r) {
    return out << r.min.x << "," << r.min.y << " " << r.max.x << "," << r.max.y;
}

namespace {

class LayoutTest : public testing::Test {
  protected:
    World world;
    Box& root = Object::Create("root").Add<Box>();

    void SetUp() override {
        root.SetPivot({0, 0});
        root.SetSize({400, 300});
    }
    Box& Child(Box& parent, Anchors anchors = {}, Vec2 extra = {100, 100}) {
        Box& box = Object::Create("child", &parent.GetObject()).Add<Box>();
        box.SetAnchors(anchors);
        box.SetExtra(extra);
        return box;
    }
    Box& Item(Box& parent, Vec2 minimum, Vec2 preferred, Vec2 flexible = {0, 0}) {
        Box& box = Child(parent);
        auto& item = box.GetObject().Add<LayoutItem>();
        item.minimum = minimum, item.preferred = preferred, item.flexible = flexible;
        return box;
    }
    Rect Laid(Box& box) {
        Interface::LayOutNow(box);
        return box.AreaIn(root.GetObject());
    }
};

TEST_F(LayoutTest, HangsOnItsParentByItsAnchors) {
    struct Case {
        const char* anchors;
        Vec2 pivot, offset, extra;
        Rect expected;
    };
    // A side is the span between the anchors plus extra: "fill" gives 400 - 20 = 380 by 300 - 40 =
    // 260, centred. Offset moves the pivot away from the anchor, so "top left" has its upper left
    // corner at 10,290.
    const Case cases[] = {
        {"centre", {0.5f, 0.5f}, {0, 0}, {100, 50}, {{150, 125}, {250, 175}}},
        {"top left", {0, 1}, {10, -10}, {100, 50}, {{10, 240}, {110, 290}}},
        {"fill", {0.5f, 0.5f}, {0, 0}, {-20, -40}, {{10, 20}, {390, 280}}},
        {"fill bottom", {0.5f, 0}, {0, 5}, {0, 60}, {{0, 5}, {400, 65}}},
        {"0.25,0 0.75,1", {0, 0}, {0, 0}, {0, 0}, {{100, 0}, {300, 300}}},
    };
    for (const Case& c : cases) {
        Box& box = Child(root, Anchors::Parse(c.anchors).value(), c.extra);
        box.SetPivot(c.pivot);
        box.SetOffset(c.offset);
        EXPECT_EQ(Laid(box), c.expected) << c.anchors;
    }
    EXPECT_FALSE(Anchors::Parse("top leftish"));
}

TEST_F(LayoutTest, FollowsAParentThatGrows) {
    Box& panel = Child(root, Anchors::Fill(), {0, 0});
    // Centred on the panel's upper right corner. Only the root is resized below, so the change has
    // to reach this box through the panel.
    Box& corner = Child(panel, Anchors::At(1, 1), {20, 20});
    EXPECT_EQ(Laid(corner), (Rect{{390, 290}, {410, 310}}));
    root.SetSize({500, 300});
    EXPECT_EQ(Laid(corner), (Rect{{490, 290}, {510, 310}}));
}

TEST_F(LayoutTest, ARowSharesOutItsRoom) {
    Row& row = root.GetObject().Add<Row>();
    row.spacing = 10;
    Box& fixed = Item(root, {50, 20}, {100, 20});
    Box& flexible = Item(root, {50, 20}, {100, 20}, {1, 1});
    EXPECT_EQ(Laid(fixed), (Rect{{0, 280}, {100, 300}}));
    // 100 + 10 + 100 leaves 190 of the 400, and all of it goes to the flexible item. Being
    // flexible in height too, it fills the 300, while the fixed one keeps its 20 at the top.
    EXPECT_EQ(Laid(flexible), (Rect{{110, 0}, {400, 300}}));
    root.SetSize({160, 300});  // half way between minimum and preferred
    // Without the gap there are 150 to share, between 100 at the least and 200 as preferred, so 75
    // each.
    EXPECT_EQ(Laid(fixed).Size().x, 75);
    EXPECT_EQ(Laid(flexible).Size().x, 75);
    fixed.GetObject().SetActive(false);
    EXPECT_EQ(Laid(flexible).min.x, 0);
}

TEST_F(LayoutTest, AColumnRunsDownwardsAndAFitterWrapsIt) {
    Box& list = Child(root, Anchors::At(0, 1));
    list.SetPivot({0, 1});
    Column& column = list.GetObject().Add<Column>();
    column.padding = {5, 5, 5, 5};
    list.GetObject().Add<Fitter>().up = true;
    Box& first = Item(list, {50, 20}, {50, 20});
    Box& second = Item(list, {50, 30}, {50, 30});
    // Padding, both items and padding again: 5 + 20 + 30 + 5.
    EXPECT_EQ(Laid(list).Size().y, 60);
    EXPECT_EQ(Laid(first), (Rect{{5, 275}, {55, 295}}));
    second.GetObject().SetSiblingIndex(0);
    EXPECT_EQ(Laid(first), (Rect{{5, 245}, {55, 265}}));
}

TEST_F(LayoutTest, AGridFillsRowsFromTheTopLeft) {
    Grid& grid = root.GetObject().Add<Grid>();
    grid.cell = {150, 100};
    std::vector<Box*> cells;
    for (int i = 0; i < 3; ++i) cells.push_back(&Child(root));
    // Two cells of 150 fit into 400 and a third does not, so the third child begins the second
    // row.
    EXPECT_EQ(Laid(*cells[1]), (Rect{{150, 200}, {300, 300}}));
    EXPECT_EQ(Laid(*cells[2]), (Rect{{0, 100}, {150, 200}}));
    grid.columns = 3;
    grid.Changed();
    EXPECT_EQ(Laid(*cells[2]).min.x, 300);
    grid.columns = 2;
    grid.fillsColumns = true;
    grid.spacing = {20, 0};
    grid.padding = {10, 10};
    grid.Changed();
    // Padding on both sides and one gap take 40, which leaves columns of 180. The height follows
    // the cell's proportions: 120.
    const float width = (root.Size().x - 40) / 2;
    EXPECT_EQ(Laid(*cells[0]).Size(), Vec2(width, width * 100 / 150));
}

}  // namespace
}  // namespace engine
