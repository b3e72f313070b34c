/*
 * Draws small screens and compares the colours at chosen points. Show builds a screen from
 * template text, runs one frame so that it is laid out, and takes a picture; Expect then looks at
 * spots given in units of the world. Positions follow from 100 design pixels being 0.75 units, so
 * an offset of 400 lies at y = 3. The points are chosen just inside and just outside an edge, to
 * show where something ends.
 */
#include "engine/ui/Interface.h"

#include "engine/scene/Template.h"
#include "tests/engine/draw/Drawing.h"

namespace engine {

// A column of elements of 100 design pixels, each 0.75 units of the world, the first at y = 4.
struct InterfaceTest : Drawing {
    World world;
    // On black, white at half opacity reads as 0.5.
    InterfaceTest() { renderer.background = {0, 0, 0, 1}; }

    Image Show(const char* name, const std::string& elements) {
        // Defined under a name of its own for each test.
        Template::Define(name, "<object name=\"screen\"><Canvas/><Box/>" + elements + "</object>").Create();
        world.Frame();
        return Shot();
    }
    struct Spot {
        float x, y;
        Color color;
    };
    void Expect(const Image& shot, std::initializer_list<Spot> spots) const {
        for (const auto& [x, y, color] : spots) {
            // Adds the place to a failure, which would otherwise not tell which spot was wrong.
            SCOPED_TRACE(testing::Message() << x << ", " << y);
            ExpectColor(ColorAt(shot, x, y), color.r, color.g, color.b);
        }
    }
};

TEST_F(InterfaceTest, WhatGroupsClipsAndMasksSayHoldsForThingsOfTheBattleToo) {
    // The sprites have no box; they must take opacity, greyness, clipping and masking from the
    // interface elements above them.
    const Image shot = Show("tests/shared", R"(
        <object><Box size="100,100" offset="0,400"/><Group opacity="0.5"/>
          <object><BattleScale/><Sprite picture="white"/></object></object>
        <object><Box size="100,100" offset="0,200"/><Group grey="1"/>
          <object><BattleScale/><Sprite picture="white" color="#ff0000"/></object></object>
        <object><Box size="100,40" offset="0,0"/><ClipArea/>
          <object><BattleScale/><Sprite picture="white"/></object></object>
        <object><Box size="40,100" offset="0,-200"/><ImageView picture="white"/><ShapeMask showsItself="false"/>
          <object><BattleScale/><Sprite picture="white" color="#00ff00"/></object></object>
        <object><Box size="100,100" offset="0,-400"/><ImageView picture="white" color="#ff0000"/>
          <object><BattleScale/><Sprite picture="white" color="#00ff00"/></object>
          <object><Box size="40,40"/><ImageView picture="white" color="#0000ff"/></object></object>
        <object><Box size="100,100" offset="200,0"/><Group opacity="0.5"/><ImageView picture="white"/><ShapeMask/></object>)");
    // The clip area is 40 pixels high and reaches 0.15 units from its middle, so y = 0.3 is cut
    // off; the mask does the same across. In the last of the column the blue image, 0.15 to each
    // side, lies over the green sprite, which in turn hides the red image of their parent.
    Expect(shot, {{0, 3, {0.5f, 0.5f, 0.5f}},
                  {0, 1.5f, {0.186f, 0.15f, 0.3f}},
                  {0, 0, {1, 1, 1}},
                  {0, 0.3f, {0, 0, 0}},
                  {0, -1.5f, {0, 1, 0}},
                  {0.3f, -1.5f, {0, 0, 0}},
                  {0, -3, {0, 0, 1}},  // in the order of their tree
                  {0.3f, -3, {0, 1, 0}},
                  {1.5f, 0, {0.5f, 0.5f, 0.5f}}});  // a mask that shows itself
}

TEST_F(InterfaceTest, ImagesAreFilledTiledAndKeepTheirShape) {
    const Image shot = Show("tests/images", R"(
        <object><Box size="100,100" offset="0,500"/><ImageView picture="white" fill="Right" amount="0.5"/></object>
        <object><Box size="100,100" offset="0,300"/><ImageView picture="white" fill="Left" amount="0.5"/></object>
        <object><Box size="100,100" offset="0,100"/><ImageView picture="white" fill="Up" amount="0.5"/></object>
        <object><Box size="100,100" offset="0,-100"/><ImageView picture="white" fill="Round" amount="0.25"/></object>
        <object><Box size="300,100" offset="0,-300"/><ImageView picture="white" keepsShape="true"/></object>
        <object><Box size="300,100" offset="0,-500"/><ImageView picture="soft" tiled="true"/></object>)");
    const Color on{1, 1, 1}, off{0, 0, 0};
    // The direction is the one in which the image grows: Right at half lights the left half. Round
    // begins at the top and turns clockwise, so a quarter lights only the upper right. The image
    // that keeps its shape is a square of 0.375 to each side, which leaves x = 0.8 dark although
    // its box reaches 1.125.
    Expect(shot, {{-0.2f, 3.75f, on},
                  {0.2f, 3.75f, off},
                  {-0.2f, 2.25f, off},
                  {0.2f, 2.25f, on},
                  {0, 0.55f, on},
                  {0, 0.95f, off},
                  {0.2f, -0.55f, on},
                  {0.2f, -0.95f, off},
                  {-0.2f, -0.55f, off},
                  {0, -2.25f, on},
                  {0.8f, -2.25f, off}});
    // A glow in the middle of each tile, and dark between them.
    EXPECT_GT(ColorAt(shot, -0.72f, -3.75f).r, 0.8f);
    // Tiles are 0.8 units wide and begin at the left edge, -1.125, so their middles lie near -0.72
    // and 0.08, with the seam near -0.32.
    EXPECT_GT(ColorAt(shot, 0.08f, -3.75f).r, 0.8f);
    EXPECT_LT(ColorAt(shot, -0.32f, -3.75f).r, 0.2f);
}

TEST_F(InterfaceTest, TilesDriftWithinTheirBox) {
    // 3200 pixels a second make 53.3 in a frame of 1/60 s, or 0.4 units: half of a tile's 0.8.
    const Image shot = Show("tests/drift", R"(
        <object><Box size="300,100"/><ImageView picture="soft" tiled="true" drift="3200,0"/></object>)");
    // Half a tile to the right of where they would stand, after a frame.
    EXPECT_GT(ColorAt(shot, -0.32f, 0).r, 0.8f);
    EXPECT_LT(ColorAt(shot, 0.08f, 0).r, 0.2f);
    // The middle of a tile has come to lie on the left edge at -1.125, so the glow is bright just
    // inside and must be missing just outside.
    EXPECT_GT(ColorAt(shot, -1.1f, 0).r, 0.8f);
    EXPECT_EQ(ColorAt(shot, -1.15f, 0).r, 0) << "cut at its edge";
}

}  // namespace engine
