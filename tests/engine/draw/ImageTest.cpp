// Pictures that anybody may have made.

#include "engine/draw/pictures/Image.h"

#include <gtest/gtest.h>
#include <turbojpeg.h>

#include <fstream>

namespace engine {
namespace {

using Bytes = std::vector<uint8_t>;

// Starting from a null buffer, the library allocates the output itself, so it must be released
// with tjFree once the bytes are copied. Colour is kept at full resolution with quality 95, so the
// pixels stay close to what went in.
Bytes JpegOf(const Image& image) {
    tjhandle jpeg = tjInitCompress();
    unsigned char* made = nullptr;
    unsigned long size = 0;
    EXPECT_EQ(tjCompress2(jpeg, image.pixels.data(), image.width, 0, image.height, TJPF_RGBA, &made, &size,
                          TJSAMP_444, 95, 0),
              0);
    Bytes file(made, made + size);
    tjFree(made);
    tjDestroy(jpeg);
    return file;
}

// Goes through a file of a fixed name. Each call overwrites the last, which is fine because the
// bytes are read before it returns.
Bytes PngOf(const Image& image) {
    const std::string path = testing::TempDir() + "image.png";
    EXPECT_TRUE(image.SavePng(path));
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// The colour changes at x 8, on the border of JPEG's blocks of 8 by 8, so no block mixes the two.
// The 16 by 8 = 128 pixels are also the limit tried below.
Image Striped() {
    Image image(16, 8);
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < 16; ++x) {
            uint8_t* p = image.At(x, y);
            p[0] = x < 8 ? 200 : 0, p[2] = x < 8 ? 0 : 100, p[3] = 255;
        }
    return image;
}

TEST(ImageTest, ReadsWhatOthersSend) {
    Image image = Striped();
    image.At(3, 2)[0] = 50, image.At(3, 2)[3] = 100;  // half transparent
    // PNG loses nothing, so the pixels must match exactly, even the half transparent one. The JPEG
    // below is only held to within 4.
    EXPECT_EQ(Image::Decode(PngOf(image))->pixels, image.pixels);
    const auto photo = Image::Decode(JpegOf(Striped()));
    ASSERT_TRUE(photo);
    EXPECT_EQ(photo->width, 16);
    EXPECT_NEAR(photo->At(2, 4)[0], 200, 4);
    EXPECT_NEAR(photo->At(13, 4)[2], 100, 4);
    EXPECT_EQ(photo->At(13, 4)[3], 255);
}

TEST(ImageTest, WhatIsTooLargeOrDamagedIsNone) {
    for (const Bytes& file : {PngOf(Striped()), JpegOf(Striped())}) {
        // The limit counts pixels and includes its own value: 128 passes, 127 does not.
        EXPECT_TRUE(Image::Decode(file, 128));
        EXPECT_FALSE(Image::Decode(file, 127));
        EXPECT_FALSE(Image::Decode(std::span(file).first(40)));
    }
    EXPECT_FALSE(Image::Decode({}));
    // More codes than a table can hold: once they were written behind its end.
    Bytes codes{0xFF, 0xD8, 0xFF, 0xC4, 0x03, 0x33, 0x00};
    // Sixteen code lengths with 50 codes each make 800, though a table holds at most 256. The
    // length 0x0333 is 819 = 2 + 1 + 16 + 800, so the segment agrees with itself and only the
    // number of codes is wrong.
    codes.insert(codes.end(), 16, 50);
    codes.insert(codes.end(), 800, 1);
    const Bytes photo = JpegOf(Striped());
    // A whole photo follows, without its two bytes of start marker, so the refusal is due to the
    // table before it.
    codes.insert(codes.end(), photo.begin() + 2, photo.end());
    EXPECT_FALSE(Image::Decode(codes));
}

}  // namespace
}  // namespace engine
