#pragma once
// A small window to draw in, and colours to compare.

#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/input/Window.h"

namespace engine {

struct Drawing : testing::Test {
    Window window{{.width = 144, .height = 256, .waitsForDisplay = false}};
    Renderer renderer{window};

    // A picture of one colour, `size` drawing units wide and high, its pivot in the middle.
    static Picture Plain(Color color, float size = 100) {
        Picture picture;
        picture.texture = std::make_shared<Texture>([color] {
            Image image(4, 4);
            for (size_t i = 0; i < image.pixels.size(); i += 4) {
                const float part[] = {color.r * color.a, color.g * color.a, color.b * color.a, color.a};
                for (size_t c = 0; c < 4; ++c)
                    image.pixels[i + c] = static_cast<uint8_t>(part[c] * 255 + 0.5f);
            }
            return image;
        });
        picture.size = {size, size};
        picture.frame = Rect::Around({}, picture.size);
        picture.uv = {{0, 0}, {1, 1}};
        return picture;
    }

    static Affine At(float x, float y, float scale = 1) {
        return Affine::Of({x, y}, 0, {Picture::worldUnit * scale, Picture::worldUnit * scale});
    }

    // Finishes the picture. With PICTURES set to a folder, it can be looked at there.
    Image Shot() {
        renderer.Finish();
        Image image = renderer.Read();
        if (const char* folder = std::getenv("PICTURES"))
            image.SavePng(std::string(folder) + "/" +
                          testing::UnitTest::GetInstance()->current_test_info()->name() + ".png");
        return image;
    }

    // At a place of the battle view.
    Color ColorAt(const Image& image, float x, float y) const {
        const Vec2 pixel = renderer.views[Renderer::World].ToScreen({x, y});
        return image.ColorAt(static_cast<int>(pixel.x), image.height - 1 - static_cast<int>(pixel.y));
    }
};

inline void ExpectColor(const Color& color, float r, float g, float b) {
    constexpr float near = 0.02f;
    EXPECT_TRUE(std::abs(color.r - r) < near && std::abs(color.g - g) < near && std::abs(color.b - b) < near)
        << "is " << color.r << " " << color.g << " " << color.b << ", not " << r << " " << g << " " << b;
}

}  // namespace engine
