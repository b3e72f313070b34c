#pragma once
// Pixels in memory: red, green, blue, alpha, a byte each, rows from the top, colours multiplied by alpha.
// Atlas pages, letters, photographs of other players and the pictures that tests take all pass through here.

#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

struct Image {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;

    Image() = default;
    Image(int w, int h) : width(w), height(h), pixels(static_cast<size_t>(w) * static_cast<size_t>(h) * 4) {}

    uint8_t* At(int x, int y) {
        return &pixels[(static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)) * 4];
    }
    const uint8_t* At(int x, int y) const { return const_cast<Image*>(this)->At(x, y); }
    Color ColorAt(int x, int y) const;  // not multiplied

    static constexpr size_t defaultMostPixels = 4096 * 4096;
    // A PNG or JPEG file's bytes; none when they are damaged or hold more pixels than allowed.
    static std::optional<Image> Decode(std::span<const uint8_t> file, size_t mostPixels = defaultMostPixels);
    static std::optional<Image> Load(const std::string& path);
    bool SavePng(const std::string& path) const;
};

}  // namespace engine
