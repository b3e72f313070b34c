#include "engine/draw/pictures/Image.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <limits>
#include <memory>

#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Weverything"
#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
#include <stb/stb_image.h>
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#include <stb/stb_image_write.h>
#pragma clang diagnostic pop

namespace engine {

Color Image::ColorAt(int x, int y) const {
    const uint8_t* p = At(x, y);
    if (p[3] == 0) return {0, 0, 0, 0};
    const float alpha = static_cast<float>(p[3]);
    return {static_cast<float>(p[0]) / alpha, static_cast<float>(p[1]) / alpha,
            static_cast<float>(p[2]) / alpha, alpha / 255};
}

std::optional<Image> Image::Decode(std::span<const uint8_t> file, size_t mostPixels) {
    if (file.size() > static_cast<size_t>(std::numeric_limits<int>::max())) return {};
    const int size = static_cast<int>(file.size());
    int width = 0, height = 0, channels = 0;
    if (!stbi_info_from_memory(file.data(), size, &width, &height, &channels) || width < 1 || height < 1 ||
        static_cast<size_t>(width) * static_cast<size_t>(height) > mostPixels)
        return {};
    const std::unique_ptr<stbi_uc, void (*)(void*)> decoded(
        stbi_load_from_memory(file.data(), size, &width, &height, &channels, 4), stbi_image_free);
    if (!decoded) return {};

    Image image(width, height);
    const uint8_t* from = decoded.get();
    for (size_t i = 0; i < image.pixels.size(); i += 4) {
        const unsigned alpha = from[i + 3];
        for (size_t c = 0; c < 3; ++c)
            image.pixels[i + c] = static_cast<uint8_t>((from[i + c] * alpha + 127) / 255);
        image.pixels[i + 3] = static_cast<uint8_t>(alpha);
    }
    return image;
}

std::optional<Image> Image::Load(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return {};
    const std::string bytes((std::istreambuf_iterator<char>(file)), {});
    return Decode({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
}

bool Image::SavePng(const std::string& path) const {
    std::vector<uint8_t> straight = pixels;
    for (size_t i = 0; i < straight.size(); i += 4)
        if (const unsigned alpha = straight[i + 3]; alpha > 0 && alpha < 255)
            for (size_t c = 0; c < 3; ++c)
                straight[i + c] =
                    static_cast<uint8_t>(std::min(255u, (straight[i + c] * 255u + alpha / 2) / alpha));
    std::error_code none;
    const std::filesystem::path folder = std::filesystem::path(path).parent_path();
    if (!folder.empty()) std::filesystem::create_directories(folder, none);
    return stbi_write_png(path.c_str(), width, height, 4, straight.data(), width * 4) != 0;
}

}  // namespace engine
