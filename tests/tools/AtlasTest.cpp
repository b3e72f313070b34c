/*
 * Bakes small drawings written in the tests and checks how LayOut places their pictures on pages.
 * One test looks at the pixels around each picture and at pictures that are equal, the other at
 * the smaller copy that a background gets for the distance. An entry of the atlas file names its
 * page by an index that holds for the list of page files and for the page images alike.
 */
#include "tools/bake/Atlas.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <tuple>

namespace bake {

using engine::Image;
using engine::PictureEntry;

// A shell in the colour of its element, and a snail that looks the same in both.
constexpr const char* snail = R"svg(
<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" data-el="fire" data-also="water">
  <g id="snail.body" data-pivot="10,10"><rect width="20" height="20" fill="#00ff00"/></g>
  <g id="snail.shell" data-pivot="30,10"><rect x="20" width="20" height="20" fill="url(#el-fall)"/></g>
</svg>)svg";

TEST(LayOut, EdgesGoOnAroundPicturesAndTwinsShareTheirPlace) {
    const std::vector<Baked> looks = BakeDrawing("monsters/snail", snail);
    const Atlas atlas = LayOut(looks);
    // Only for names that the atlas holds, as the result is dereferenced at once.
    const auto find = [&](std::string_view name) {
        return *std::ranges::find(atlas.file.pictures, name, &PictureEntry::name);
    };
    const auto place = [&](std::string_view name) {
        const PictureEntry entry = find(name);
        return std::tuple(entry.page, entry.x, entry.y);
    };
    // The body is green in both elements and needs one place; the shell is filled with the
    // element's colour and needs two.
    EXPECT_EQ(place("monsters/snail/body"), place("monsters/snail@water/body"));
    EXPECT_NE(place("monsters/snail/shell"), place("monsters/snail@water/shell"));

    for (const Baked& look : looks)
        for (const Cut& cut : look.parts) {
            const PictureEntry entry = find(cut.entry.name);
            const Image& page = atlas.pages.at(entry.page);
            // Goes two texels beyond each side. There clamp takes the nearest pixel of the edge,
            // so x = -2 expects column 0 and x = width + 1 expects column width - 1. Without this
            // border, smooth drawing would mix in the neighbouring picture.
            for (int y = -2; y < entry.height + 2; ++y)
                for (int x = -2; x < entry.width + 2; ++x) {
                    const uint8_t* texel = page.At(entry.x + x, entry.y + y);
                    const uint8_t* expected =
                        cut.image.At(std::clamp(x, 0, entry.width - 1), std::clamp(y, 0, entry.height - 1));
                    ASSERT_TRUE(std::equal(texel, texel + 4, expected)) << entry.name << ' ' << x << ' ' << y;
                }
        }
}

TEST(LayOut, LandsCanBeSeenFromAfarWithoutTheirWholeSky) {
    const std::vector<Baked> looks = BakeDrawing(
        "backgrounds/ember/gate",
        R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 41 21"><rect width="41" height="21"/></svg>)");
    const Atlas atlas = LayOut(looks);
    ASSERT_EQ(atlas.file.pictures.size(), 2u);
    const PictureEntry &near = atlas.file.pictures[0], &far = atlas.file.pictures[1];
    EXPECT_EQ(far.name, "backgrounds/ember/far/gate");
    EXPECT_NE(atlas.file.pages[far.page].file, atlas.file.pages[near.page].file);
    EXPECT_EQ(far.width, near.width / 2);
    // Half the pixels, but still drawn at the same size.
    EXPECT_EQ(far.size, near.size);
    // The width of one near texel in units. Halving may round, so the corners of the two frames
    // may lie apart, but by less than one and a half such texels.
    const float texel = near.frame.Size().x / static_cast<float>(near.width);
    for (const engine::Vec2 off : {far.frame.min - near.frame.min, far.frame.max - near.frame.max})
        EXPECT_LT(off.Length(), texel * 1.5f);
}

}  // namespace bake
