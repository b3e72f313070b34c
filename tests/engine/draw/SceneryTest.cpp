/*
 * Builds small scenes of objects with drawing components, runs frames of the world and checks the
 * colours in the shot. The world's frame lets the components hand their sprites to the renderer,
 * and the shot then reads the image back, so a change to a component shows from the next frame on.
 * The later tests follow the pictures themselves: how they are decoded, loaded from atlas pages,
 * freed and loaded again. Sprites only point to their picture, so a picture has to outlive the
 * frames in which its sprite is drawn.
 */
#include <array>
#include <atomic>
#include <chrono>
#include <thread>

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawGroup.h"
#include "engine/draw/Line.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteMask.h"
#include "engine/draw/Trail.h"
#include "engine/draw/pictures/AtlasFile.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/draw/text/TextMesh.h"
#include "engine/scene/World.h"
#include "tests/engine/Allocations.h"
#include "tests/engine/AssetFolder.h"
#include "tests/engine/draw/Drawing.h"

namespace engine {

// Holds a world beside the renderer, so that objects created in a test land in its scene. The
// background is black, which makes a point where nothing was drawn easy to tell.
struct SceneryTest : Drawing {
    World world;
    // Left half red, right half green; its upper half darker.
    const Picture halves = [] {
        Picture picture = Plain({}, 100);
        picture.texture = std::make_shared<Texture>([] {
            Image image(20, 20);
            for (int y = 0; y < 20; ++y)
                for (int x = 0; x < 20; ++x) {
                    image.At(x, y)[x < 10 ? 0 : 1] = y < 10 ? 128 : 255;
                    image.At(x, y)[3] = 255;
                }
            return image;
        });
        // The first row of the image is its top, while a picture's lower left corner comes first
        // here. Hence v runs from 1 down to 0; the other way round, the darker half would be
        // below.
        picture.uv = {{0, 1}, {1, 0}};
        return picture;
    }();

    SceneryTest() { renderer.background = {0, 0, 0, 1}; }

    // Keeps the address of the picture, not a copy. Temporary pictures must not be passed.
    Sprite& Add(Vec2 place, const Picture& picture, Color color = {}, Object* parent = nullptr) {
        Object& object = Object::Create("sprite", parent);
        object.SetLocalPosition(place);
        Sprite& sprite = object.Add<Sprite>();
        sprite.picture = &picture;
        sprite.color = color;
        return sprite;
    }
    // The world has to run first: it is what queues the sprites that the shot then shows.
    Image Frame() {
        world.Frame();
        return Shot();
    }
};

TEST_F(SceneryTest, SpritesAreTurnedMirroredFilledAndLeftOutWhenSwitchedOff) {
    Add({0, 4}, halves);
    Add({0, 3}, halves).GetObject().SetLocalScale({-1, 1});
    Add({0, 2}, halves).GetObject().SetLocalAngle(180);
    // A quarter is filled from the left, so -0.3 is still red and -0.1 already empty.
    Add({0, 1}, halves).progress = 0.25f;
    Sprite& round = Add({0, 0}, halves);
    round.progress = 0.25f;
    // Filled round, a quarter leaves the upper right part, which is the darker green.
    round.fill = Sprite::Fill::Round;
    Add({0, -1}, halves).GetObject().SetActive(false);
    Add({0, -2}, halves).SetEnabled(false);
    Add({0, -4}, halves).stretched = {4, 0.8f};
    const Image shot = Frame();
    struct Case {
        float x, y, r, g;
    };
    // Each sprite is probed in its lower or upper half, where red and green are 1 or 0.5, so that
    // a turn and a mirroring can be told apart. Turned by 180 degrees, the bright green from the
    // lower right is at the upper left; mirrored, it is at the lower left. The last point, 1.5
    // from the middle, is reached only because the sprite is stretched.
    for (const Case& c : {Case{-0.2f, 3.8f, 1, 0}, Case{0.2f, 4.2f, 0, 0.5f}, Case{-0.2f, 2.8f, 0, 1},
                          Case{-0.2f, 2.2f, 0, 1}, Case{-0.3f, 0.8f, 1, 0}, Case{-0.1f, 0.8f, 0, 0},
                          Case{0.2f, 0.2f, 0, 0.5f}, Case{0.2f, -0.2f, 0, 0}, Case{-0.2f, -0.2f, 0, 0},
                          Case{0.2f, -1.2f, 0, 0}, Case{0.2f, -2.2f, 0, 0}, Case{-1.5f, -4.2f, 1, 0}}) {
        SCOPED_TRACE(testing::Message() << c.x << ", " << c.y);
        ExpectColor(ColorAt(shot, c.x, c.y), c.r, c.g, 0);
    }
}

TEST_F(SceneryTest, GroupsFlashFadeAndKeepTheirPartsTogether) {
    const Picture& white = Pictures::White();
    Object& below = Object::Create("below");
    Object& above = Object::Create("above");
    // Parts of a figure that is kept together are sorted among themselves only. Without this, the
    // order of 5 would put the red part of the lower figure over the green one of the upper.
    for (Object* figure : {&below, &above}) figure->Add<DrawGroup>().together = true;
    Add({0, 0}, white, {1, 0, 0, 1}, &below).order = 5;  // the eyes of the lower one
    Add({0, 0}, white, {0, 1, 0, 1}, &above).order = 0;  // the body of the upper one
    ExpectColor(ColorAt(Frame(), 0, 0), 0, 1, 0);

    above.Get<DrawGroup>().flash = {0, 0, 1, 1};
    ExpectColor(ColorAt(Frame(), 0, 0), 0, 0, 1);
    above.Get<DrawGroup>().opacity = 0.5f;
    // Half of the flashing blue lies over the red of the figure behind it.
    ExpectColor(ColorAt(Frame(), 0, 0), 0.5f, 0, 0.5f);
    below.SetDepth(-1);  // nearer now
    ExpectColor(ColorAt(Frame(), 0, 0), 1, 0, 0);

    Object::Create("stage").Add<DrawGroup>().grey = 1;
    // Groups are looked up through all parents. This one was made after the figure's own group and
    // must reach it as soon as the parent changes.
    below.SetParent(*world.Scene().FindChild("stage"));  // a group that came later, further up
    // Red has a brightness of 0.3, which grey tints by 0.62, 0.5 and 1.
    ExpectColor(ColorAt(Frame(), 0, 0), 0.186f, 0.15f, 0.3f);
    world.Scene().FindChild("stage")->Get<DrawGroup>().SetEnabled(false);
    ExpectColor(ColorAt(Frame(), 0, 0), 1, 0, 0);
}

TEST_F(SceneryTest, SpriteMasksCutThoseThatTheyReach) {
    const Picture& white = Pictures::White();
    for (int i = 0; i < 2; ++i) {
        Object& hole = Object::Create("hole");
        hole.SetLocalPosition({i ? 1.0f : -1.0f, 0});
        SpriteMask& mask = hole.Add<SpriteMask>();
        mask.picture = &white;
        // The mask reaches orders 0 to 10 of one layer. Both sprites have an order within it at
        // first.
        mask.fromOrder = 0;
        mask.fromLayer = mask.toLayer = DrawLayer::Default;
        mask.toOrder = 10;
    }
    Sprite& inside = Add({0, 0}, white, {1, 0, 0, 1});
    inside.masked = Sprite::Masked::Inside;
    inside.stretched = {5, 0.4f};
    Sprite& outside = Add({0, 0}, white, {0, 1, 0, 1});
    outside.masked = Sprite::Masked::Outside;
    outside.stretched = {5, 0.4f};
    Image shot = Frame();
    // The two holes add up: being in either one is enough to be inside, and outside means in
    // neither.
    for (const float x : {-1.0f, 1.0f}) ExpectColor(ColorAt(shot, x, 0), 1, 0, 0);
    for (const float x : {-2.0f, 0.0f, 2.0f}) ExpectColor(ColorAt(shot, x, 0), 0, 1, 0);
    inside.order = outside.order = 11;  // out of reach: nothing is inside, everything outside
    shot = Frame();
    for (const float x : {-1.0f, 0.0f}) ExpectColor(ColorAt(shot, x, 0), 0, 1, 0);
}

TEST_F(SceneryTest, LinesRepeatTheirPictureAndTrailsFollowUntilCleared) {
    Line& line = Object::Create("line").Add<Line>();
    // The line is 4 long and a picture covers 2, so it repeats twice: red from -2 to -1, green
    // from -1 to 0, then the same again.
    line.points = {{-2, 3}, {2, 3}};
    line.width = 0.8f;
    line.picture = &halves;
    line.tile = 2;
    Image shot = Frame();
    // The second number is not a height but the red expected there; green is the rest. The height
    // 2.8 is in the lower, brighter half of the line.
    for (const Vec2 at : {Vec2(-1.5f, 1), Vec2(-0.5f, 0), Vec2(0.5f, 1), Vec2(1.5f, 0)})
        ExpectColor(ColorAt(shot, at.x, 2.8f), at.y, 1 - at.y, 0);
    // Half a picture further, red and green change places.
    line.scroll = 0.5f;
    ExpectColor(ColorAt(Frame(), -1.5f, 2.8f), 0, 1, 0);

    line.points = {{0, 0}, {1, 0}};  // without a picture it is soft, and round where it ends
    line.picture = nullptr;
    line.tile = 0;
    shot = Frame();
    EXPECT_GT(ColorAt(shot, 0.5f, 0).r, 0.9f);
    EXPECT_GT(ColorAt(shot, 1.2f, 0).r, 0.3f);
    // The first two points lie beyond the ends at about 0.44 from them, more than half the width
    // of 0.8, so a square end would light them up. The third is 0.38 from the middle line, where
    // the soft edge has almost faded.
    for (const Vec2 dark : {Vec2(1.32f, 0.3f), Vec2(-0.32f, -0.3f), Vec2(0.5f, 0.38f)})
        EXPECT_LT(ColorAt(shot, dark.x, dark.y).r, 0.1f);

    Object& comet = Object::Create("comet");
    Trail& trail = comet.Add<Trail>();
    trail.width = 1;
    for (int i = 0; i < 10; ++i) {
        comet.SetPosition({static_cast<float>(i) * 0.2f - 1, -2});
        world.Frame(false);
    }
    EXPECT_GT(ColorAt(Frame(), 0.2f, -2).r, 0.5f);
    // The jump comes before Clear, so neither the old trail nor a streak to the new place may
    // remain.
    comet.SetPosition({-2, -4});
    trail.Clear();
    EXPECT_EQ(ColorAt(Frame(), 0.2f, -2).r, 0);
}

TEST_F(SceneryTest, TheCameraShowsWhereItsObjectIs) {
    Object& eye = Object::Create("camera");
    Camera& camera = eye.Add<Camera>();
    Add({10, 0}, Pictures::White(), {1, 0, 0, 1});
    eye.SetPosition({10, 0});
    camera.zoom = 2;
    const Image shot = Frame();
    ExpectColor(shot.ColorAt(shot.width / 2, shot.height / 2), 1, 0, 0);
    // The view is 5.76 wide. At a zoom of 2 it shows 2.88, which is 1.44 to each side of the
    // camera.
    EXPECT_NEAR(camera.Shown().min.x, 10 - 1.44f, 1e-3f);
}

// The mixed orders give the sorting real work, and the text brings letters into it. Five frames
// let buffers grow and textures load; after that a frame must manage with what it has.
TEST_F(SceneryTest, AWarmSceneIsDrawnWithoutAllocating) {
    for (int i = 0; i < 300; ++i)
        Add({static_cast<float>(i % 20) * 0.2f - 2, static_cast<float>(i / 20) * 0.5f - 4}, halves).order =
            i % 7;
    Object::Create("score").Add<TextMesh>().text = "128,450";
    const auto draw = [&] {
        world.Frame();
        renderer.Finish();
    };
    for (int i = 0; i < 5; ++i) draw();
    // Only the world's frame is counted. Finish is called afterwards to end the picture it began.
    EXPECT_EQ(AllocationsIn([&] { world.Frame(); }), 0u);
    renderer.Finish();
}

TEST_F(SceneryTest, PhotographsFromOutsideAreBoundedAndMayBeForgotten) {
    Image small(8, 8), large(2000, 1000);
    std::ranges::fill(small.pixels, uint8_t{255});
    const std::string folder = testing::TempDir();
    const auto bytesOf = [&](const Image& image) {
        EXPECT_TRUE(image.SavePng(folder + "/photo.png"));
        std::ifstream file(folder + "/photo.png", std::ios::binary);
        return std::vector<uint8_t>((std::istreambuf_iterator<char>(file)), {});
    };
    std::vector<uint8_t> photo = bytesOf(small);
    // An image beyond the size limit and a file cut in half are both refused with a null result
    // rather than drawn in part.
    EXPECT_FALSE(Pictures::Get().Decode("large", bytesOf(large)));
    EXPECT_FALSE(Pictures::Get().Decode("cut", std::span(photo).first(photo.size() / 2)));
    const Picture* picture = Pictures::Get().Decode("friend", photo);
    ASSERT_TRUE(picture);
    Add({0, 0}, *picture).GetObject().SetLocalScale(20);
    ExpectColor(ColorAt(Frame(), 0, 0), 1, 1, 1);
    // The sprite still points to the picture. Forgetting it must leave that pointer usable and
    // simply draw nothing.
    Pictures::Get().Forget("friend");
    ExpectColor(ColorAt(Frame(), 0, 0), 0, 0, 0);
}

// A block of one colour, as graphics chips read it.
static std::array<uint8_t, 16> Block(bool r, bool g, bool b) {
    std::array<uint8_t, 16> block{0xfc, 0xfd, 0xff, 0xff, 0xff, 0xff, 0xff, 0xff};
    // Each channel takes two bytes, from red at 8 to alpha at 14. Alpha is always on, so the
    // blocks are opaque.
    for (const auto& [channel, isOn] : {std::pair(8, r), {10, g}, {12, b}, {14, true}})
        block[channel] = block[channel + 1] = isOn ? 0xff : 0;
    return block;
}

TEST_F(SceneryTest, PicturesOfAnAtlasComeFromTheirPageAgainAndAgain) {
    Page page(8, 8, 4, 1);  // the left half red, the right half blue above green
    auto to = page.bytes.begin();
    // A page of 8 by 8 in blocks of 4 has two rows of two, stored from the top: red and blue, then
    // red and green.
    for (const auto& block : {Block(1, 0, 0), Block(0, 0, 1), Block(1, 0, 0), Block(0, 1, 0)})
        to = std::ranges::copy(block, to).out;
    const AssetFolder assets({{"test.page", page.Write()}, {"cut.page", page.Write().substr(0, 30)}});
    AtlasFile atlas;
    // The second page has no file and the third one is cut off after 30 bytes. Pictures on them
    // must be skipped with a message, without harming those of the good page.
    atlas.pages = {{"test.page", 8, 8}, {"lost.page", 8, 4}, {"cut.page", 8, 8}};
    atlas.pictures = {{.name = "test/right",
                       .x = 4,
                       .width = 4,
                       .height = 8,
                       .size = {100, 100},
                       .frame = Rect::Around({}, {100, 100})},
                      {.name = "test/lost",
                       .page = 1,
                       .width = 4,
                       .height = 4,
                       .size = {9, 9},
                       .frame = Rect::Around({}, {9, 9})}};
    atlas.pictures.push_back(atlas.pictures.back());
    atlas.pictures.back().name = "test/cut";
    atlas.pictures.back().page = 2;
    // Written and read again, so that the file format is tested along with the pictures.
    Pictures::Get().Add(AtlasFile::Read(atlas.Write()));

    const LogCapture log;
    Add({0, 0}, *Pictures::Get().Find("test/right"));
    Add({0, 2}, *Pictures::Get().Find("test/lost"));
    Add({0, 3}, *Pictures::Get().Find("test/cut"));
    // The same colours are expected three times: unpacked by the program, read directly by the
    // chip, and loaded again after a lost context.
    for (int pass = 0; pass < 3; ++pass) {
        SCOPED_TRACE(pass);
        const Image shot = Frame();
        ExpectColor(ColorAt(shot, 0, 0.3f), 0, 0, 1);
        ExpectColor(ColorAt(shot, 0, -0.3f), 0, 1, 0);
        if (pass == 0) {  // the next time, the chip reads it as it is
            Pictures::Get().Free(renderer.Number() + 1);
            Window::readsBlocks = true;
        }
        if (pass == 1) window.LoseContext();
    }
    EXPECT_TRUE(log.Has("lost.page"));
    EXPECT_TRUE(log.Has("cut.page"));
}

TEST_F(SceneryTest, APictureIsWholeInTheFirstFrameThatShowsIt) {
    struct Case {
        const char* what;
        Vec2 before;
        float opacityBefore;
    };
    for (const Case& c : {Case{"flies in", {9, 0}, 1}, {"fades in", {}, 0}, {"is there at once", {}, 1}}) {
        // Counts how often the picture is loaded. It is atomic because loading may happen on
        // another thread.
        std::atomic<int> read = 0;
        Picture slow = Plain({}, 100);
        slow.texture = std::make_shared<Texture>([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            ++read;
            Image green(4, 4);
            for (size_t i = 0; i < green.pixels.size(); ++i) green.pixels[i] = i % 2 ? 255 : 0;
            return green;
        });
        Sprite& sprite = Add(c.before, slow, {1, 1, 1, c.opacityBefore});
        // A frame with the picture out of view or invisible gives loading a chance to start early.
        // The third case has no such frame and must wait for the picture.
        if (c.before != Vec2() || c.opacityBefore == 0) Frame();
        sprite.GetObject().SetLocalPosition({});
        sprite.color.a = 1;
        ExpectColor(ColorAt(Frame(), 0, 0), 0, 1, 0);
        for (int i = 0; i < 3; ++i) Frame();
        EXPECT_EQ(read, 1) << c.what;
        // The sprite points to a picture that ends with this round, so it must be gone from the
        // scene before that.
        sprite.GetObject().Destroy();
        Frame();
    }
}

// On a slow phone there are few pictures in a second.
TEST_F(SceneryTest, WhatWasNotSeenForSecondsGoesWhenMemoryIsShort) {
    // Such an image takes 2048 * 2048 * 4 bytes, or 16 MiB. The reference returned must stay valid
    // when further pictures are added, as the first one is used after the second.
    const auto large = [](const char* name) -> const Picture& {
        Picture picture = Plain({}, 100);
        picture.name = name;
        picture.texture = std::make_shared<Texture>([] { return Image(2048, 2048); });
        return Pictures::Get().Set(std::move(picture));
    };
    const Picture &left = large("left"), &stays = large("stays");
    Sprite& leaves = Add({0, 2}, left);
    Add({}, stays);
    for (int second = 0; second < 7; ++second) {
        if (second == 2) leaves.GetObject().Destroy();
        // Only the first of 60 frames is drawn. What counts is the time since a picture was seen,
        // not the number of images drawn since.
        for (int i = 0; i < 60; ++i) world.Frame(i == 0);
        Shot();
        Pictures::Get().KeepSmall();
        EXPECT_TRUE(stays.texture->IsHere()) << second;
        // Its sprite goes in second 2, so the texture must still be there then. When exactly it
        // goes after that is left open, as long as it is gone by the end.
        if (second < 3) EXPECT_TRUE(left.texture->IsHere()) << second;
    }
    EXPECT_FALSE(left.texture->IsHere());
    Pictures::Get().Forget("stays");
}

}  // namespace engine
