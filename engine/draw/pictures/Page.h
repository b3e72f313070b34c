#pragma once
// The pixels of a texture. Pages of the atlas ship with smaller copies of themselves, in ASTC blocks: what a
// phone's graphics chip reads as it is, in a sixth of the memory. Other pages are plain images.

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/pictures/Image.h"

namespace engine {

struct Page {
    // A few are enough; further down, neighbours on an atlas page would run together.
    static constexpr int copies = 2;

    int width = 0, height = 0;
    int block = 0;               // texels across one, each of 16 bytes; 0: plain pixels like an Image's
    int levels = 0;              // the page itself, then each half as large as the one before
    std::vector<uint8_t> bytes;  // of all levels; none for a page that is missing or damaged

    Page() = default;
    Page(Image image);
    Page(int pageWidth, int pageHeight, int blockSide, int levelCount);

    int Width(int level) const { return std::max(width >> level, 1); }
    int Height(int level) const { return std::max(height >> level, 1); }
    std::span<uint8_t> Level(int level);
    std::span<const uint8_t> Level(int level) const { return const_cast<Page*>(this)->Level(level); }

    // As it lies in a file.
    std::string Write() const;
    static Page Read(std::string_view file);

    // For chips that can't read blocks. Safe on any thread.
    Page Unpacked() const;
    static void DoneUnpacking();  // for now: gives back what it needs
    // Of a plain image, with its smaller copies.
    Page WithCopies() const;

  private:
    size_t BytesOf(int level) const;
};

}  // namespace engine
