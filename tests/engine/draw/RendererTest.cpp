/*
 * Draws sprites through the renderer, takes a shot and compares single points of it with colours
 * worked out by hand. Sprites gather until the shot is taken, so several tests queue their cases
 * in separate rows and then look at one image. Settings made with SetWithin and masks hold for the
 * sprites that follow, which makes the order of calls matter. A mask is drawn between BeginMask
 * and EndMask, and its number is then handed to SetWithin or to a mask within it. The view test at
 * the end draws nothing and checks only the conversion between screen and world.
 */
#include "engine/draw/Renderer.h"

#include "tests/engine/draw/Drawing.h"

namespace engine {

using RendererTest = Drawing;

// Both sprites of a case lie on the same spot, so the colour there tells which one is on top: red
// for the first, green for the second.
TEST_F(RendererTest, WhatIsOnTopDependsOnLayerThenOrderThenDepthThenSequence) {
    const Picture red = Plain({1, 0, 0, 1}), green = Plain({0, 1, 0, 1});
    struct Case {
        DrawOrder first, second;
        bool secondOnTop;
    };
    // Each case lets an earlier criterion overrule a later one. In the second, order 2 beats order
    // -1 although the other sprite has the nearer depth of -9. A smaller depth is nearer, so 1
    // covers 1.01 whichever of them was drawn first. Where nothing differs, the later call wins.
    const Case cases[] = {
        {{.layer = DrawLayer::Item, .order = -5}, {.layer = DrawLayer::Enemy, .order = 5}, false},
        {{.order = 2}, {.order = -1, .depth = -9}, false},
        {{.order = 0, .depth = 1.01f}, {.order = 0, .depth = 1}, true},
        {{.order = 0, .depth = 1}, {.order = 0, .depth = 1.01f}, false},
        {{}, {}, true},
        {{.together = 2, .part = -1}, {.together = 1, .part = 7}, false},
        {{.together = 2, .part = 3}, {.together = 2, .part = 2}, false},
    };
    for (size_t i = 0; i < std::size(cases); ++i) {
        // Seven cases give the rows -3 to 3. The check below must use the same sum to find them
        // again.
        const float y = static_cast<float>(i) - 3;
        renderer.Sprite(red, At(0, y), cases[i].first);
        renderer.Sprite(green, At(0, y), cases[i].second);
    }
    const Image shot = Shot();
    for (size_t i = 0; i < std::size(cases); ++i) {
        SCOPED_TRACE(i);
        const Color color = ColorAt(shot, 0, static_cast<float>(i) - 3);
        ExpectColor(color, cases[i].secondOnTop ? 0 : 1, cases[i].secondOnTop ? 1 : 0, 0);
    }
}

// The blue background of 0.4 shows through wherever a shade lets it, so wrong blending changes the
// blue channel even under orange, which has no blue itself.
TEST_F(RendererTest, ShadesTintFlashGreyAndAddLight) {
    renderer.background = {0, 0, 0.4f, 1};
    const Picture orange = Plain({1, 0.5f, 0, 1}), veil = Plain({1, 1, 1, 0.5f});
    const auto draw = [&](float y, const Picture& picture, const Shade& shade) {
        renderer.Sprite(picture, At(0, y), {}, shade);
    };
    draw(4, orange, {.color = {0.5f, 1, 1, 1}});
    draw(3, orange, {.color = {1, 1, 1, 0.5f}});
    draw(2, orange, {.flash = {0, 0, 1, 0.5f}});
    draw(1, orange, {.grey = 1});
    draw(0, orange, {.color = {0.5f, 0.5f, 0.5f, 1}, .additive = 1});
    draw(-1, veil, {});
    // This holds for the sprites queued from here on, so the last row must come after the others.
    // Opacity and grey from here combine with the sprite's own shade.
    renderer.SetWithin({.opacity = 0.5f, .grey = 1});
    draw(-2, orange, {});
    const Image shot = Shot();
    // Different textures, shades and surroundings must not split the batch. A change that makes
    // one of them a state of its own between draw calls fails here, even if the colours stay
    // right.
    EXPECT_EQ(renderer.last.batches, 1u);
    ExpectColor(ColorAt(shot, 0, 4), 0.5f, 0.5f, 0);
    // Half of orange over half of the background: 0.5 * 1, 0.5 * 0.5 and 0.5 * 0.4.
    ExpectColor(ColorAt(shot, 0, 3), 0.5f, 0.25f, 0.2f);
    ExpectColor(ColorAt(shot, 0, 2), 0.5f, 0.25f, 0.5f);
    // Grey is not neutral but tinted. Orange has a brightness of 0.3 * 1 + 0.59 * 0.5 = 0.595,
    // which is then multiplied by 0.62, 0.5 and 1.
    ExpectColor(ColorAt(shot, 0, 1), 0.369f, 0.2975f, 0.595f);
    ExpectColor(ColorAt(shot, 0, 0), 0.5f, 0.25f, 0.4f);
    ExpectColor(ColorAt(shot, 0, -1), 0.5f, 0.5f, 0.7f);
    // The grey of above at half opacity, over half of the background: 0.369 / 2, 0.2975 / 2 and
    // 0.595 / 2 + 0.2.
    ExpectColor(ColorAt(shot, 0, -2), 0.1845f, 0.149f, 0.4975f);
}

// A sprite partly behind an opaque one may be trimmed to what is still seen. The trimming must
// move the picture's uv along with its edge, or the rest of the picture would be squeezed or
// shifted.
TEST_F(RendererTest, WhatIsPartlyCoveredKeepsItsPlace) {
    Picture tall = Plain({});
    tall.texture = std::make_shared<Texture>([] {
        Image image(1, 8);  // two rows each of black, red, yellow and white
        for (size_t row = 0; row < 8; ++row)
            for (size_t c = 0; c < 4; ++c)
                image.pixels[4 * row + c] = c == 3 || c < row / 2 || (c == 2 && row > 5) ? 255 : 0;
        return image;
    });
    Picture cover = Plain({0, 0, 1, 1}, 1000);
    // Marks the whole picture as opaque, which is what allows the renderer to leave out things
    // behind it.
    cover.texture->opaque.push_back(cover.uv);
    renderer.Sprite(tall, At(0, 0, 8), {});
    const Image whole = Shot();
    // The cover comes from below and from above, each time once near and once farther out, so that
    // both edges are trimmed by different amounts.
    for (const float side : {-1.0f, 1.0f})
        for (const float place : {5.5f, 7.0f}) {
            SCOPED_TRACE(side * place);
            renderer.Sprite(tall, At(0, 0, 8), {});
            renderer.Sprite(cover, At(0, side * place), {.order = 1});
            const Image shot = Shot();
            ExpectColor(ColorAt(shot, 0, side * 4.9f), 0, 0, 1);
            // One point in each of the four colour bands, compared with the shot without a cover.
            for (const float y : {-1.4f, -0.5f, 0.5f, 1.4f}) {
                const Color before = ColorAt(whole, 0, y);
                ExpectColor(ColorAt(shot, 0, y), before.r, before.g, before.b);
            }
        }
}

// The picture is white right into its corners and only marked as round. Black corners therefore
// prove that they were never drawn, not that they were transparent.
TEST_F(RendererTest, EmptyCornersOfLargeRoundThingsAreLeftOut) {
    renderer.background = {0, 0, 0, 1};
    Picture moon = Plain({1, 1, 1, 1}, 600);
    moon.texture->round.push_back(moon.uv);
    renderer.Sprite(moon, At(0, 0), {});
    const Image shot = Shot();
    for (const float side : {-1.0f, 1.0f}) {
        // The cut is looser than a circle: the point (2.3, 1), about 2.51 from the middle, must
        // still be drawn, while (1.9, 1.9), about 2.69 away, must be gone.
        for (const Vec2 seen : {Vec2(0, 0), Vec2(2.3f, 1), Vec2(1, -2.3f), Vec2(1.6f, 1.6f)})
            ExpectColor(ColorAt(shot, side * seen.x, side * seen.y), 1, 1, 1);
        for (const Vec2 empty : {Vec2(2.3f, 2.3f), Vec2(2.3f, -2.3f), Vec2(1.9f, 1.9f)})
            ExpectColor(ColorAt(shot, side * empty.x, side * empty.y), 0, 0, 0);
    }
}

TEST_F(RendererTest, MasksCutWithinMasksAndClipsCutRectangles) {
    renderer.background = {0, 0, 0, 1};
    const Picture white = Plain({1, 1, 1, 1}, 200), red = Plain({1, 0, 0, 1}, 600);
    const int left = renderer.BeginMask();
    renderer.Sprite(white, At(-0.8f, 0), {});
    renderer.EndMask();
    // A mask begun within another holds only what lies in both, so this one keeps the overlap of
    // the two shapes.
    const int both = renderer.BeginMask(left);
    renderer.Sprite(white, At(0, 0), {});
    renderer.EndMask();
    // Red goes wherever the first mask is not, up to a height of 2. White then fills the overlap,
    // with a higher order so that red can't hide it.
    renderer.SetWithin({.clip = Rect{{-9, -9}, {9, 2}}, .mask = left, .outsideMask = true});
    renderer.Sprite(red, At(0, 0), {});
    renderer.SetWithin({.mask = both});
    renderer.Sprite(white, At(0, 0, 9), {.order = 1});
    const Image shot = Shot();
    ExpectColor(ColorAt(shot, -1.2f, 0), 0, 0, 0);  // inside the outer mask only
    ExpectColor(ColorAt(shot, -0.4f, 0), 1, 1, 1);  // inside both
    ExpectColor(ColorAt(shot, 0.4f, 0), 1, 0, 0);   // outside the outer one
    ExpectColor(ColorAt(shot, 0.4f, 1.8f), 1, 0, 0);
    ExpectColor(ColorAt(shot, 0.4f, 2.2f), 0, 0, 0);  // clipped
}

TEST_F(RendererTest, MasksAreAsOpaqueAsTheirShapes) {
    renderer.background = {0, 0, 0, 1};
    const Picture half = Plain({1, 1, 1, 0.5f}, 200), white = Plain({1, 1, 1, 1}, 200);
    const int faint = renderer.BeginMask();
    renderer.Sprite(half, At(0, 0), {});
    renderer.EndMask();
    // Opacities multiply on the way in: 0.5 for the faint mask, then 1, 0.5 and 1 again, which
    // leaves 0.25.
    int innermost = faint;
    for (int i = 0; i < 3; ++i) {
        innermost = renderer.BeginMask(innermost);
        renderer.Sprite(i == 1 ? half : white, At(0, 0), {});
        renderer.EndMask();
    }
    // The clip keeps each strip 0.2 high. With rows 0.3 apart, the large sprites don't run into
    // each other.
    const auto draw = [&](float y, int mask, bool outside, const Shade& shade = {}) {
        renderer.SetWithin(
            {.clip = Rect{{-9, y - 0.1f}, {9, y + 0.1f}}, .mask = mask, .outsideMask = outside});
        renderer.Sprite(white, At(0, 0, 3), {}, shade);
    };
    draw(0.6f, faint, false);
    draw(0.3f, faint, true);
    draw(0, innermost, false);
    draw(-0.3f, faint, false, {.additive = 1});
    const Image shot = Shot();
    ExpectColor(ColorAt(shot, 0, 0.6f), 0.5f, 0.5f, 0.5f);
    // Outside a half opaque mask means 1 - 0.5 in its shape, and fully visible beside it, as the
    // next check at 1.5 shows.
    ExpectColor(ColorAt(shot, 0, 0.3f), 0.5f, 0.5f, 0.5f);
    ExpectColor(ColorAt(shot, 1.5f, 0.3f), 1, 1, 1);
    ExpectColor(ColorAt(shot, 0, 0), 0.25f, 0.25f, 0.25f);
    ExpectColor(ColorAt(shot, 0, -0.3f), 0.5f, 0.5f, 0.5f);
}

TEST_F(RendererTest, AnyNumberOfMasksFindsRoom) {
    renderer.background = {0, 0, 0, 1};
    const Picture white = Plain({1, 1, 1, 1}, 100), screen = Plain({1, 1, 1, 1}, 9000);
    for (int i = 0; i < 300;
         ++i) {  // more than the largest sheet holds at once, each with a strip of its own
        const float y = static_cast<float>(i % 10) - 4.5f;
        const int mask = renderer.BeginMask();
        // The first 290 masks fill the view and paint all ten rows red. The last ten are small and
        // lie around x = 0.5, one for each row, so green appears only there. If a mask were
        // overwritten before its sprite was drawn, red or green would be in the wrong place.
        renderer.Sprite(i < 290 ? screen : white, At(i < 290 ? 0 : 0.5f, i < 290 ? 0 : y), {});
        renderer.EndMask();
        renderer.SetWithin({.mask = mask});
        renderer.Sprite(white, At(0, y, 3), {}, {.color = i < 290 ? Color(1, 0, 0) : Color(0, 1, 0)});
    }
    const Image shot = Shot();
    for (int i = 0; i < 10; ++i) {
        ExpectColor(ColorAt(shot, 0.5f, static_cast<float>(i) - 4.5f), 0, 1, 0);
        ExpectColor(ColorAt(shot, -0.5f, static_cast<float>(i) - 4.5f), 1, 0, 0);
    }
}

// The border of 50 is a third of the picture's 150, as the red edge is 10 of 30 pixels. Plain
// stretching to 300 by 600 would make it 100 wide and 200 high, and the middle points at 80 would
// turn red.
TEST_F(RendererTest, BordersKeepTheirWidthWhenAPictureIsStretched) {
    Picture frame = Plain({}, 150);
    frame.texture = std::make_shared<Texture>([] {  // a red border around green
        Image image(30, 30);
        for (int y = 0; y < 30; ++y)
            for (int x = 0; x < 30; ++x) {
                const bool inside = x >= 10 && x < 20 && y >= 10 && y < 20;
                image.At(x, y)[inside ? 1 : 0] = 255;
                image.At(x, y)[3] = 255;
            }
        return image;
    });
    frame.border = {50, 50, 50, 50};
    renderer.Sliced(frame, Rect{{0, 0}, {300, 600}}, At(0, 0), {});
    renderer.Sliced(frame, Rect{{-200, 0}, {-170, 300}}, At(0, 0), {});  // too narrow for its borders
    const Image shot = Shot();
    const auto at = [&](Vec2 place) {
        return ColorAt(shot, place.x * Picture::worldUnit, place.y * Picture::worldUnit);
    };
    // The last point is 5 from the left edge of the narrow rectangle, which at 30 wide has no room
    // for two borders of 50.
    for (const Vec2 border : {Vec2(20, 300), Vec2(280, 300), Vec2(150, 20), Vec2(150, 580), Vec2(-195, 150)})
        ExpectColor(at(border), 1, 0, 0);
    for (const Vec2 middle : {Vec2(80, 300), Vec2(220, 300), Vec2(150, 80), Vec2(150, 520)})
        ExpectColor(at(middle), 0, 1, 0);
}

// The same picture is used in both rounds, so the second one needs its texture and the mask's
// surface made anew.
TEST_F(RendererTest, EverythingIsBackAfterTheContextWasLost) {
    const Picture green = Plain({0, 1, 0, 1});
    for (int i = 0; i < 2; ++i) {
        const int mask = renderer.BeginMask();
        renderer.Sprite(green, At(0, 0), {});
        renderer.EndMask();
        renderer.SetWithin({.mask = mask});
        renderer.Sprite(green, At(0, 0), {});
        ExpectColor(ColorAt(Shot(), 0, 0), 0, 1, 0);
        window.LoseContext();
    }
}

// The share of red tells the pictures apart: number 7 has 0.35 and lies at -1.2. A texture bound
// in the wrong place would show the red of another row.
TEST_F(RendererTest, MoreTexturesThanFitAtOnceAreStillTheRightOnes) {
    std::vector<Picture> pictures;
    for (int i = 0; i < 20; ++i) pictures.push_back(Plain({static_cast<float>(i) / 20, 0, 1, 1}, 20));
    for (int i = 0; i < 20; ++i)
        renderer.Sprite(pictures[static_cast<size_t>(i)], At(0, static_cast<float>(i) * 0.4f - 4), {});
    const Image shot = Shot();
    for (int i = 0; i < 20; ++i)
        ExpectColor(ColorAt(shot, 0, static_cast<float>(i) * 0.4f - 4), static_cast<float>(i) / 20, 0, 1);
}

TEST(ViewTest, TheWholeViewIsSeenOnEveryScreen) {
    struct Case {
        Vec2 screen, shown;
    };
    // The view keeps its shape and grows in one direction only. A screen of 720 by 1600 shows 5.76
    // * 1600 / 720 = 12.8 in height, one of 960 by 1280 shows 10.24 * 960 / 1280 = 7.68 in width.
    for (const Case& c : {Case{{720, 1280}, {5.76f, 10.24f}}, Case{{720, 1600}, {5.76f, 12.8f}},
                          Case{{960, 1280}, {7.68f, 10.24f}}}) {
        const View view{.size = {5.76f, 10.24f}, .screen = {{}, c.screen}};
        const Vec2 shown = view.Shown(c.screen).Size();
        EXPECT_NEAR(shown.x, c.shown.x, 1e-4f);
        EXPECT_NEAR(shown.y, c.shown.y, 1e-4f);
        const Vec2 there = view.FromScreen(view.ToScreen({1, 2}));
        EXPECT_NEAR(there.x, 1, 1e-4f);
        EXPECT_NEAR(there.y, 2, 1e-4f);
    }
}

}  // namespace engine
