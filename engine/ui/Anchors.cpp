/*
 * Turns anchors into text and back. Parse tries the text as numbers first and then word by word,
 * and FromText leaves the anchors as they were when neither works.
 */
#include "engine/ui/Anchors.h"

#include <cstdio>

namespace engine {

std::optional<Anchors> Anchors::Parse(std::string_view text) {
    Anchors numbers;
    const std::string copy(text);
    const int read = std::sscanf(copy.c_str(), "%f,%f %f,%f", &numbers.min.x, &numbers.min.y, &numbers.max.x,
                                 &numbers.max.y);
    // Two numbers are a single point: "0.5,1" sets both corners to it. One or three numbers fall
    // through to the words and fail there.
    if (read == 2) numbers.max = numbers.min;
    if (read == 2 || read == 4) return numbers;

    // Starts afresh from the centre, since a failed scan may have filled some of `numbers`. Text
    // without words therefore means the centre.
    Anchors result;
    bool fill = false, acrossSet = false, upSet = false;
    while (!text.empty()) {
        const size_t end = std::min(text.find(' '), text.size());
        const std::string_view word = text.substr(0, end);
        text.remove_prefix(std::min(end + 1, text.size()));
        if (word.empty()) continue;
        if (word == "fill")
            fill = true;
        else if (word == "left")
            result.min.x = result.max.x = 0, acrossSet = true;
        else if (word == "right")
            result.min.x = result.max.x = 1, acrossSet = true;
        else if (word == "bottom")
            result.min.y = result.max.y = 0, upSet = true;
        else if (word == "top")
            result.min.y = result.max.y = 1, upSet = true;
        else if (word != "centre")
            return std::nullopt;
    }
    // After the loop, so that the order of words doesn't matter: "fill bottom" and "bottom fill"
    // both give 0,0 1,0.
    if (fill && !acrossSet) result.min.x = 0, result.max.x = 1;
    if (fill && !upSet) result.min.y = 0, result.max.y = 1;
    return result;
}

std::string ValueText<Anchors>::ToText(const Anchors& anchors) {
    char text[80];
    std::snprintf(text, sizeof text, "%g,%g %g,%g", anchors.min.x, anchors.min.y, anchors.max.x,
                  anchors.max.y);
    return text;
}

bool ValueText<Anchors>::FromText(Anchors& anchors, std::string_view text) {
    const auto parsed = Anchors::Parse(text);
    if (parsed) anchors = *parsed;
    return parsed.has_value();
}

}  // namespace engine
