#pragma once
// All drawings of the game as they ship: cut into pictures, laid out on a few large pages. The asset tool
// writes the file, Pictures reads it. Lengths are in drawing units, y up; rectangles on pages in texels from
// their upper left.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/draw/pictures/Image.h"
#include "engine/draw/pictures/Picture.h"

namespace engine {

enum class Outline : uint8_t {
    Any,
    Full,  // nothing is seen through it
    Round  // its corners are empty, as far as Texture::emptyCorner says
};

struct PictureEntry {
    std::string name;
    uint16_t page = 0;
    uint16_t x = 0, y = 0, width = 0, height = 0;
    Vec2 size;   // of the whole drawing, its transparent edges included
    Rect frame;  // what is there to draw, seen from the pivot
    Picture::Border border;
    Outline outline{};
};

// A drawing cut into parts that clips move.
struct FigureEntry {
    struct Part {
        std::string name;
        std::string parent;   // none for those that hang on the figure itself
        Vec2 place;           // of its pivot, seen from the parent's, or from the drawing's centre
        bool hidden = false;  // another pose: a hurt face
    };
    std::string name;
    std::vector<Part> parts;  // in drawing order
};

// The pixels of a page are in a file of their own, read when the page is first drawn.
struct PageEntry {
    std::string file;  // under assets/; see Unpack
    uint16_t width = 0, height = 0;
};

struct AtlasFile {
    static constexpr const char* path = "art/atlas";  // under assets/
    static constexpr const char* rim = "/rim";        // behind a part's name: its shape, for light around it
    static constexpr const char* far =
        "far/";  // before a picture's last word: half as large, for small places

    std::vector<PictureEntry> pictures;
    std::vector<FigureEntry> figures;
    std::vector<PageEntry> pages;

    std::string Write() const;
    // Throws std::runtime_error for bytes that are no atlas.
    static AtlasFile Read(std::string_view bytes);

    static std::string Pack(const Image& page);
    static Image Unpack(std::string_view page);  // an empty image for a damaged one
};

}  // namespace engine
