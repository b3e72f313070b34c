/*
 * Writes a small atlas to bytes and reads it back, then damages the bytes in many places and
 * expects a refusal. The two formats refuse differently: Read throws, while Unpack returns an
 * image without pixels.
 */
#include "engine/draw/pictures/AtlasFile.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// The picture fills its page to the edge: 2 + 62 = 64 across and 4 + 28 = 32 down. The test of a
// picture beyond its page relies on that, so keep it when changing the numbers.
AtlasFile Small() {
    AtlasFile atlas;
    atlas.pages.push_back({"art/monsters-0.page", 64, 32});
    atlas.pictures.push_back(
        {"monsters/bee/wing-l", 0, 2, 4, 62, 28, {152, 124}, {{-3, -4}, {28, 10}}, {1, 2, 3, 4}});
    atlas.figures.push_back({"monsters/bee", {{"wing-l", "body", {-24, 12}, false}, {"hurt", "", {}, true}}});
    return atlas;
}

TEST(AtlasFiles, ComeBackAsTheyWereWritten) {
    const std::string bytes = Small().Write();
    const AtlasFile read = AtlasFile::Read(bytes);
    // Writing again and comparing the bytes also covers what is written but not looked at below.
    EXPECT_EQ(read.Write(), bytes);
    const PictureEntry& wing = read.pictures.at(0);
    EXPECT_EQ(wing.name, "monsters/bee/wing-l");
    EXPECT_EQ(wing.width, 62);
    EXPECT_EQ(wing.frame.max, Vec2(28, 10));
    EXPECT_EQ(wing.border, (Picture::Border{1, 2, 3, 4}));
    EXPECT_EQ(read.figures.at(0).parts.at(0).parent, "body");
    EXPECT_TRUE(read.figures.at(0).parts.at(1).hidden);
    EXPECT_EQ(read.pages.at(0).file, "art/monsters-0.page");
}

TEST(AtlasFiles, DamagedOnesAreRefused) {
    const std::string good = Small().Write();
    for (size_t length = 0; length < good.size(); ++length)
        EXPECT_THROW(AtlasFile::Read(std::string_view(good).substr(0, length)), std::runtime_error) << length;
    for (size_t i = 0; i < good.size(); ++i) {
        std::string flipped = good;
        // Flips one bit of each byte in turn. In a name this makes an "f" of a "b", which is still
        // readable text, so the damage has to be noticed by more than failing to parse.
        flipped[i] ^= 4;
        EXPECT_THROW(AtlasFile::Read(flipped), std::runtime_error) << i;
    }
    AtlasFile outside = Small();
    // Now 3 + 62 = 65 goes past the width of 64. The file is written anew and undamaged, so it is
    // the place itself that is refused.
    outside.pictures[0].x = 3;
    EXPECT_THROW(AtlasFile::Read(outside.Write()), std::runtime_error) << "beyond its page";
}

TEST(AtlasFiles, DamagedPagesAreEmpty) {
    Image page(300, 520);
    // A pattern that keeps changing, so that pixels lost or swapped in packing show up.
    for (size_t i = 0; i < page.pixels.size(); ++i) page.pixels[i] = static_cast<uint8_t>(i * i >> 7);
    const std::string packed = AtlasFile::Pack(page);
    EXPECT_EQ(AtlasFile::Unpack(packed).pixels, page.pixels);
    EXPECT_TRUE(AtlasFile::Unpack("").pixels.empty());
    // Cuts near the start and one byte before the end: even a nearly complete page must come back
    // empty.
    for (const size_t length : {3u, 8u, 40u, static_cast<unsigned>(packed.size() - 1)})
        EXPECT_TRUE(AtlasFile::Unpack(std::string_view(packed).substr(0, length)).pixels.empty()) << length;
    std::string flipped = packed;
    flipped[packed.size() / 2] ^= 16;
    EXPECT_TRUE(AtlasFile::Unpack(flipped).pixels.empty());
}

}  // namespace
}  // namespace engine
