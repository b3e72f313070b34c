/*
 * Checks the developer tools that make pictures: dropping repeated captures, writing the rest to
 * disk, scaling an image and drawing a lightning line. The capture tests work on the shared
 * ScreenCapture, whose list is filled by hand with plain 4x2 images instead of real screenshots.
 */
#include "game/app/developer/capture/CaptureFiles.h"
#include "game/app/developer/capture/ScreenCapture.h"
#include "game/app/developer/probes/TestLightning.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using CaptureTest = ProfileTest;

Image Plain(uint8_t shade) {
    Image image(4, 2);
    std::ranges::fill(image.pixels, shade);
    return image;
}

TEST_F(CaptureTest, OnlyTheSameInARowGoes) {
    ScreenCapture& capture = ScreenCapture::Current();
    // Only neighbours are compared: 7, 7, 7, 9, 7 shrinks to 7, 9, 7, so the last 7 stays although
    // that shade came before.
    for (const uint8_t shade : {7, 7, 7, 9, 7}) capture.listTexture.push_back(Plain(shade));
    const LogCapture log;
    capture.StartRemoveDuplicate();
    ASSERT_EQ(capture.listTexture.size(), 3u);
    EXPECT_EQ(capture.listTexture[1].pixels[0], 9);

    const auto write = [&capture] {
        capture.StartWriteAllFilestoDisk();
        // The count of written files is read only after five frames, which gives the writing time
        // to go on.
        for (int i = 0; i < 5; ++i) World::Current().Frame(false);
        return capture.written;
    };
    EXPECT_EQ(write(), 3u);
    const std::string folder = GetFullPath("PNGsForGIF");
    EXPECT_EQ(Image::Load(folder + "/Capture_2.png")->width, 4);
    capture.ScreenshotDir = "PNGsForGIF/Capture_0.png";  // which is no folder
    EXPECT_EQ(write(), 0u);
    EXPECT_TRUE(log.Has("can't be written"));
}

TEST_F(CaptureTest, PicturesKeepTheirShape) {
    Image image = Plain(0);
    for (int y = 0; y < 2; ++y)
        for (int x = 2; x < 4; ++x) image.At(x, y)[0] = 200;
    // The second argument is the new width, and the height follows: 4x2 becomes 2x1 here, and 8x4
    // below. At width 1 the dark and bright halves average to (0 + 200) / 2 = 100.
    const Image half = Scaled(image, 2);
    EXPECT_EQ(half.height, 1);
    EXPECT_EQ(half.At(0, 0)[0], 0);
    EXPECT_EQ(half.At(1, 0)[0], 200);
    EXPECT_EQ(Scaled(image, 1).At(0, 0)[0], 100);
    EXPECT_EQ(Scaled(image, 8).At(7, 3)[0], 200);
}

TEST(JaggedLine, GoesThereAndBack) {
    Random chance(1);
    EXPECT_EQ(TestLightning().Points({1, 1}, {5, 1}, chance), (std::vector<Vec2>{{1, 1}, {5, 1}, {1, 1}}));
    const auto jagged = TestLightning{.numOfSegments = 9}.Points({0, 0}, {0, 8}, chance);
    // Nine segments need ten points. The inner ones checked below advance by 1 along the way of 8
    // and stray at most 0.5 sideways.
    ASSERT_EQ(jagged.size(), 10u);
    for (size_t i = 1; i < 8; ++i) {
        EXPECT_NEAR(jagged[i].y, static_cast<float>(i), 0.001f);
        EXPECT_LE(std::abs(jagged[i].x), 0.5f);
    }
}

}  // namespace
}  // namespace game
