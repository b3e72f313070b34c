#pragma once
// Takes a text apart into letters, each with the colour, size and link that the tags around it give. Used by
// the layout.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

struct MarkedText {
    struct Letter {
        char32_t code;
        uint32_t source;     // its first byte in the text
        float size = 0;      // 0: the text's own
        int16_t color = -1;  // in `colors`; negative: the text's own
        int16_t link = -1;   // in `links`
    };
    std::vector<Letter> letters;
    std::vector<Color> colors;
    std::vector<std::string> links;

    MarkedText() = default;
    MarkedText(std::string_view text, bool tags) { Read(text, tags); }
    void Read(std::string_view text, bool tags);  // in place of what it held
};

// For a place in a text with tags: what looks like one in it, as others may have typed it, stays as it is.
std::string WithoutTags(std::string_view text);

// "yellow", "#rgb", "#rrggbb" or "#rrggbbaa".
std::optional<Color> ReadColor(std::string_view text);

}  // namespace engine
