/*
 * Follows drawings on their way to shipped assets: first BakeDrawing alone, then MakeAssets on a
 * whole project. The drawing tests take a small creature apart and compare names, parents, frames
 * and pixels of its two elements. The project tests work in a temporary folder that the fixture
 * makes the current directory, since MakeAssets takes no path and all files are named relative to
 * it. They read the output folder and the cache back to see what was made, kept, made again or
 * left out.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/draw/pictures/Page.h"
#include "tools/bake/Assets.h"
#include "tools/bake/Cache.h"
#include "tools/bake/Drawing.h"

namespace bake {

namespace fs = std::filesystem;
using engine::AtlasFile;
using engine::Color;
using engine::Image;
using engine::Page;
using engine::PictureEntry;
using engine::Rect;
using engine::Vec2;

// 40 x 20 units: a green body on the left with a rose eye in it, and an arm on the right in the colour of the
// element.
constexpr const char* creature = R"svg(
<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" data-el="fire" data-also="water">
  <g id="imp.body" data-pivot="10,10"><rect x="4" y="4" width="12" height="12" fill="#00ff00"/>
    <g id="imp.eye" data-pivot="8,8"><rect x="6" y="6" width="4" height="4" fill="#ff0080"/></g>
    <g id="imp.hurt" data-pivot="8,8" data-hidden="1"><rect x="6" y="6" width="4" height="4" fill="#000"/></g>
  </g>
  <g id="imp.arm" data-pivot="24,10"><rect x="24" y="8" width="12" height="4" fill="url(#el-fall)"/></g>
</svg>)svg";

// Gives two looks, fire at 0 and water at 1, each with the parts body, eye, hurt and arm in this
// order. The tests rely on these indexes.
std::vector<Baked> BakeCreature() { return BakeDrawing("monsters/imp", creature); }

// The colour at a place in drawing units, seen from the pivot.
Color At(const Cut& cut, Vec2 place) {
    // Units grow upwards and image rows downwards, hence 1 - share.y. For the eye, with a frame
    // from -2.5 to 2.5 and 10 pixels each way, the place (0.5, 0) gives the shares 0.6 and 0.5, so
    // column 6 and row 5. A place on the right or lower edge of the frame would already fall
    // outside the image.
    const Vec2 share = (place - cut.entry.frame.min) / cut.entry.frame.Size();
    return cut.image.ColorAt(static_cast<int>(share.x * static_cast<float>(cut.image.width)),
                             static_cast<int>((1 - share.y) * static_cast<float>(cut.image.height)));
}

TEST(BakeDrawing, PartsAreCutOutOfWhatTheyLieIn) {
    const std::vector<Baked> looks = BakeCreature();
    ASSERT_EQ(looks.size(), 2u);
    const Baked& fire = looks[0];
    ASSERT_EQ(fire.parts.size(), 4u);
    const Cut &body = fire.parts[0], &eye = fire.parts[1];
    const Color green{0, 1, 0, 1}, rose{1, 0, 128 / 255.0f, 1};
    EXPECT_EQ(body.entry.name, "monsters/imp/body");
    // This is the middle of the eye as seen from the body's pivot: the body is painted whole
    // beneath it.
    EXPECT_EQ(At(body, {-2, 2}), green) << "no eye";
    EXPECT_EQ(At(eye, {0.5f, 0}), rose);
    // The whole is measured from the middle of the view, (20, 10), so (-12, 2) is the place (8, 8)
    // in the drawing, where eye and hurt both lie. Were the hidden part drawn, it would be black.
    EXPECT_EQ(At(fire.whole, {-12, 2}), rose) << "the hidden pose is left out";
    EXPECT_EQ(At(fire.whole, {-6, -4}), green);
}

TEST(BakeDrawing, PartsHangWhereTheirPivotsAre) {
    const Baked look = BakeCreature()[0];
    struct Case {
        const char *name, *parent;
        Vec2 place;
        Rect frame;  // with a texel of nothing around, half a unit
        bool hidden;
    };
    // A place is the pivot seen from the parent's pivot, or from the middle of the view without a
    // parent, with y turned upwards: the eye at (8, 8) in the body at (10, 10) hangs at (-2, 2).
    // The body reaches from 4 to 16 around its pivot at 10, which gives 6 on each side and 6.5
    // with the empty texel.
    const Case cases[] = {
        {"body", "", {-10, 0}, {{-6.5f, -6.5f}, {6.5f, 6.5f}}, false},
        {"eye", "body", {-2, 2}, {{-2.5f, -2.5f}, {2.5f, 2.5f}}, false},
        {"hurt", "body", {-2, 2}, {{-2.5f, -2.5f}, {2.5f, 2.5f}}, true},
        {"arm", "", {4, 0}, {{-0.5f, -2.5f}, {12.5f, 2.5f}}, false},
    };
    ASSERT_EQ(look.figure.parts.size(), std::size(cases));
    for (size_t i = 0; i < std::size(cases); ++i) {
        const engine::FigureEntry::Part& part = look.figure.parts[i];
        const PictureEntry& entry = look.parts[i].entry;
        EXPECT_EQ(part.name, cases[i].name);
        EXPECT_EQ(part.parent, cases[i].parent);
        EXPECT_EQ(part.place, cases[i].place) << part.name;
        EXPECT_EQ(part.hidden, cases[i].hidden) << part.name;
        EXPECT_EQ(entry.frame.min, cases[i].frame.min) << part.name;
        EXPECT_EQ(entry.frame.max, cases[i].frame.max) << part.name;
        // Two texels to the unit: the body's frame is 13 wide, its image 26.
        EXPECT_EQ(look.parts[i].image.width, static_cast<int>(entry.frame.Size().x * 2)) << part.name;
    }
}

TEST(BakeDrawing, OnlyWhatFollowsTheElementChangesColour) {
    const std::vector<Baked> looks = BakeCreature();
    EXPECT_EQ(looks[1].figure.name, "monsters/imp@water");
    EXPECT_EQ(looks[1].parts[3].entry.name, "monsters/imp@water/arm");
    EXPECT_EQ(looks[0].parts[0].image.pixels, looks[1].parts[0].image.pixels);
    // Part 3 is the arm, the only one filled with the element's colour. Only the stronger channel
    // is compared, so the exact shades are free to change.
    const Color fire = At(looks[0].parts[3], {6, 0}), water = At(looks[1].parts[3], {6, 0});
    EXPECT_GT(fire.r, fire.b);
    EXPECT_GT(water.b, water.r);
}

TEST(BakeDrawing, StretchedOnesKeepTheirMarginsAndBorders) {
    const Baked panel = BakeDrawing("ui/panel", R"svg(
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" data-slice="6,5,4,3" data-texels="1">
          <rect x="4" y="4" width="20" height="12" fill="#fff" fill-opacity=".5"/></svg>)svg")[0];
    // One texel to the unit here, and the full view of 40 although the rectangle covers only 20 of
    // it: the empty margin is not cut away.
    EXPECT_EQ(panel.whole.image.width, 40);
    EXPECT_EQ(panel.whole.entry.frame.min, Vec2(-20, -10));
    // The attribute lists left, top, right and bottom, so 6,5,4,3 puts 5 at the top and 3 at the
    // bottom.
    EXPECT_EQ(panel.whole.entry.border,
              (engine::Picture::Border{.left = 6, .bottom = 3, .right = 4, .top = 5}));
    const uint8_t* pixel = panel.whole.image.At(10, 10);
    EXPECT_EQ(pixel[0], pixel[3]) << "white at half the strength, multiplied";
    // Half of 255 is 127.5, which may be rounded either way.
    EXPECT_NEAR(pixel[3], 128, 1);
}

TEST(BakeDrawing, MistakesSayWhatIsWrong) {
    // Gives the message of the error, or an empty text if the drawing was baked. Exceptions other
    // than std::runtime_error pass through and fail the test.
    const auto mistake = [](const std::string& attributes, const std::string& inside) -> std::string {
        try {
            BakeDrawing("monsters/x",
                        "<svg xmlns=\"http://www.w3.org/2000/svg\" " + attributes + ">" + inside + "</svg>");
            return "";
        } catch (const std::runtime_error& error) {
            return error.what();
        }
    };
    const std::string size = "viewBox=\"0 0 9 9\"";
    // The bare frame has to be good, or the mistakes below would prove nothing. It also shows that
    // a drawing without parts may have loose shapes, which is a mistake only beside parts.
    EXPECT_EQ(mistake(size, "<rect width=\"9\" height=\"9\"/>"), "");
    EXPECT_NE(mistake("", "").find("viewBox"), std::string::npos);
    EXPECT_NE(mistake(size, "<g").find("no XML"), std::string::npos);
    EXPECT_NE(mistake(size, "<g fill=\"url(#glod-ball)\"/>").find("#glod-ball"), std::string::npos);
    EXPECT_NE(mistake(size, "<g id=\"x.a\" data-pivot=\"3\"/>").find("data-pivot"), std::string::npos);
    EXPECT_NE(mistake(size, "<g id=\"x.a\" data-pivot=\"3,3\"/><rect width=\"9\" height=\"9\"/>")
                  .find("outside of its parts"),
              std::string::npos);
    EXPECT_NE(mistake(size + " data-slice=\"1,2,3\"", "").find("data-slice"), std::string::npos);
}

// A project of its own in a temporary folder, with its own cache.
class BakeAssets : public testing::Test {
  protected:
    void SetUp() override {
        // A run that was broken off may have left its folder behind.
        fs::remove_all(folder);
        fs::create_directories(folder / "project");
        fs::current_path(folder / "project");
        // Set before anything is made, so that the tests neither use nor fill the cache of whoever
        // runs them.
        setenv("XDG_CACHE_HOME", (folder / "cache").c_str(), 1);
        WriteFile("assets/art/monsters/imp.svg", creature);
        WriteFile("assets/tables/prices.json", "{}");
        WriteFile("assets/art/README.md", "For artists.");
    }
    void TearDown() override {
        // Back first, so that the folder is no longer the current one when it is removed.
        fs::current_path(before);
        unsetenv("XDG_CACHE_HOME");
        fs::remove_all(folder);
    }
    // Needs a build before it, and the project as the current directory.
    static AtlasFile Shipped() {
        return AtlasFile::Read(ReadFile(std::string("out/assets/") + AtlasFile::path));
    }
    static std::vector<fs::path> Cached() {
        std::vector<fs::path> files;
        for (const auto& entry : fs::recursive_directory_iterator("../cache"))
            if (entry.is_regular_file()) files.push_back(entry.path());
        // Directories are listed in no fixed order, but the tests compare whole lists and take the
        // first file.
        std::ranges::sort(files);
        return files;
    }

    // Set when the fixture is constructed, before SetUp changes the directory.
    const fs::path before = fs::current_path();
    const fs::path folder = fs::path(testing::TempDir()) / "bake";
};

TEST_F(BakeAssets, EveryPictureIsWhereTheAtlasSays) {
    ASSERT_TRUE(MakeAssets());
    const AtlasFile atlas = Shipped();
    // Two looks with four parts and the whole each: 2 * (4 + 1) = 10.
    EXPECT_EQ(atlas.pictures.size(), 10u);
    std::vector<Page> pages;
    for (const engine::PageEntry& page : atlas.pages)
        pages.push_back(Page::Read(ReadFile("out/assets/" + page.file)).Unpacked());
    for (const Baked& look : BakeCreature())
        for (const Cut& cut : look.parts) {
            const auto entry = std::ranges::find(atlas.pictures, cut.entry.name, &PictureEntry::name);
            ASSERT_NE(entry, atlas.pictures.end()) << cut.entry.name;
            ASSERT_EQ(entry->width, cut.image.width);
            const Page& page = pages[entry->page];
            int difference = 0;  // packing costs a little
            for (int y = 0; y < entry->height; ++y)
                for (int x = 0; x < entry->width * 4; ++x)
                    difference += std::abs(
                        cut.image.At(0, y)[x] -
                        page.Level(0)[static_cast<size_t>(((entry->y + y) * page.width + entry->x) * 4 + x)]);
            // Allows an average difference of just under 4 for each byte: a picture of 26 by 26
            // has 2704 bytes and must stay below 10816 in total.
            EXPECT_LT(difference, entry->width * entry->height * 4 * 4) << entry->name;
        }
    EXPECT_EQ(ReadFile("out/assets/tables/prices.json"), "{}");
    EXPECT_FALSE(fs::exists("out/assets/art/README.md"));
}

TEST_F(BakeAssets, OnlyWhatChangedIsMadeAnew) {
    ASSERT_TRUE(MakeAssets());
    const std::vector<fs::path> first = Cached();
    // Asks for the files of the first build each time, so a file added later does not disturb the
    // comparison, and one that has vanished makes last_write_time throw.
    const auto madeAt = [&] {
        std::vector<fs::file_time_type> times;
        for (const fs::path& file : first) times.push_back(fs::last_write_time(file));
        return times;
    };
    const auto timesBefore = madeAt();

    fs::remove_all("out");  // as before the first build
    ASSERT_TRUE(MakeAssets());
    // The output was gone but the cache was not: the same files with the same times mean that none
    // was written again.
    EXPECT_EQ(Cached(), first);
    EXPECT_EQ(madeAt(), timesBefore);

    WriteFile("assets/art/icons/dot.svg",
              "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 9 9\"><rect width=\"9\" "
              "height=\"9\"/></svg>");
    fs::remove("assets/tables/prices.json");
    ASSERT_TRUE(MakeAssets());
    EXPECT_EQ(Shipped().pictures.size(), 11u);
    EXPECT_EQ(Cached().size(), first.size() + 2) << "the drawing and its page";
    // The new drawing got a page to itself, and the files made before were not touched.
    EXPECT_EQ(madeAt(), timesBefore);
    EXPECT_FALSE(fs::exists("out/assets/tables/prices.json")) << "what is gone does not ship";
}

TEST_F(BakeAssets, WhatPlayersNeverSeeDoesNotShip) {
    WriteFile("assets/scenes/Home.xml", "<object/>");
    WriteFile("assets/scenes/gallery.xml", "<object/>");
    const auto look = [] {
        EXPECT_TRUE(MakeAssets());
        const AtlasFile atlas = Shipped();
        // The entry stays in the atlas even if the whole is not shipped; its width is then 0.
        const auto entry = std::ranges::find(atlas.pictures, "monsters/imp", &PictureEntry::name);
        return std::tuple(entry->width > 0, fs::exists("out/assets/scenes/Home.xml"),
                          fs::exists("out/assets/scenes/gallery.xml"));
    };
    EXPECT_EQ(look(), std::tuple(true, true, true));
    std::string drawing = ReadFile("assets/art/monsters/imp.svg");
    // Replacing no characters only inserts: the attribute lands in front of data-el. This changes
    // the first of the three answers, the deployment table the third.
    WriteFile("assets/art/monsters/imp.svg",
              drawing.replace(drawing.find("data-el"), 0, "data-whole=\"0\" "));
    WriteFile("assets/tables/deployment.json", "{\"isForPlayers\": true}");
    EXPECT_EQ(look(), std::tuple(false, true, false));
}

TEST_F(BakeAssets, DamagedFilesAreMadeAgain) {
    ASSERT_TRUE(MakeAssets());
    const std::string atlas = ReadFile(std::string("out/assets/") + AtlasFile::path),
                      cached = ReadFile(Cached()[0].string());
    WriteFile(std::string("out/assets/") + AtlasFile::path, atlas.substr(0, atlas.size() / 2));
    // Cut in half, the files are still there under their names, so it is not enough for MakeAssets
    // to see that they exist.
    WriteFile(Cached()[0].string(), cached.substr(0, cached.size() / 2));
    ASSERT_TRUE(MakeAssets());
    // Compared byte for byte, so baking the same drawings has to give the same files each time.
    EXPECT_EQ(ReadFile(std::string("out/assets/") + AtlasFile::path), atlas);
    EXPECT_EQ(ReadFile(Cached()[0].string()), cached);
}

TEST_F(BakeAssets, WithoutACacheOrBesideAnotherBuildItAllWorks) {
    // A file stands where XDG_CACHE_HOME points, so no folder can be made there.
    WriteFile("../cache", "a file where the folder should be");
    bool good[4] = {};
    // Four builds at once in the same project. Each writes only its own element of the array, so
    // no lock is needed.
    EXPECT_TRUE(InParallel(std::size(good), [&](size_t i) { good[i] = MakeAssets(); }));
    EXPECT_EQ(std::ranges::count(good, true), 4);
    EXPECT_EQ(Shipped().pictures.size(), 10u);
}

TEST_F(BakeAssets, ABrokenDrawingIsToldAndKeepsWhatShippedBefore) {
    ASSERT_TRUE(MakeAssets());
    WriteFile("assets/art/monsters/imp.svg", "<svg");
    testing::internal::CaptureStderr();
    bool good = true;
    // MakeAssets may return false or throw. The message of an exception goes to the captured
    // stderr too, so one check below serves both ways.
    try {
        good = MakeAssets();
    } catch (const std::exception& error) {
        good = false;
        std::fputs(error.what(), stderr);
    }
    EXPECT_FALSE(good);
    EXPECT_NE(testing::internal::GetCapturedStderr().find("assets/art/monsters/imp.svg: is no XML"),
              std::string::npos);
    // Still the atlas of the first build.
    EXPECT_EQ(Shipped().pictures.size(), 10u);
}

}  // namespace bake
