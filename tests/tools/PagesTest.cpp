/*
 * Packs a small picture with blocks of 4 and of 5, reads it back and checks that the unpacked
 * texels stay near the source, at full size and in the smaller copies.
 */
#include "tools/bake/Pages.h"

#include <gtest/gtest.h>

#include <cmath>

namespace bake {

using engine::Image;
using engine::Page;

// A soft glow beside a hard edge, on a page whose sides no block fits.
static Image GlowAndEdge() {
    Image image(94, 62);
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x) {
            uint8_t* texel = image.At(x, y);
            const float glow = std::max(0.0f, 1 - std::hypot(x - 30.0f, y - 30.0f) / 30);
            if (x >= 70)
                texel[0] = texel[3] = 255;
            else
                for (int i = 1; i < 4; ++i) texel[i] = static_cast<uint8_t>(glow * 255);
        }
    return image;
}

TEST(PackPage, LooksAsBeforeAndSoDoItsCopies) {
    const Image image = GlowAndEdge();
    for (const int block : {4, 5}) {
        const Page packed = PackPage(image, block);
        // A picture with its smaller copies takes about 4/3 of its own bytes, since 1 + 1/4 + 1/16
        // and so on comes near that. Here 94 * 62 * 4 = 23312 bytes become 31082, so block 4 has
        // to stay below 10360 bytes and block 5 below 6216.
        EXPECT_LT(packed.bytes.size(), image.pixels.size() * 4 / 3 / (block == 4 ? 3 : 5));
        const Page shown = Page::Read(packed.Write()).Unpacked();
        ASSERT_EQ(shown.levels, Page::copies + 1);
        for (int level = 0; level < shown.levels; ++level) {
            const auto texels = shown.Level(level);
            const auto at = [&](int x, int y) {
                // A point of the full picture is looked up where it lies in the copy: (88, 56) is
                // (44, 28) on level 1.
                return &texels[static_cast<size_t>((y >> level) * shown.Width(level) + (x >> level)) * 4];
            };
            for (const auto& [x, y] : {std::pair(30, 30), {16, 30}, {30, 48}, {80, 8}, {88, 56}, {2, 2}})
                for (int i = 0; i < 4; ++i)
                    EXPECT_NEAR(at(x, y)[i], image.At(x, y)[i], 24) << block << ' ' << level << ' ' << x;
        }
    }
}

}  // namespace bake
