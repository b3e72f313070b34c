/*
 * Writes and reads ranges as text, with one number where both ends are equal. The caller's range
 * changes only after every part has parsed.
 */
#include "engine/base/Random.h"

#include <charconv>
#include <cmath>
#include <cstdio>

namespace engine {

std::string ValueText<Range>::ToText(const Range& range) {
    char text[64];
    std::snprintf(text, sizeof text, range.min == range.max ? "%.9g" : "%.9g..%.9g", range.min, range.max);
    return text;
}

bool ValueText<Range>::FromText(Range& range, std::string_view text) {
    const auto read = [](std::string_view part, float& number) {
        const auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), number);
        return error == std::errc() && end == part.data() + part.size() && std::isfinite(number);
    };
    const size_t dots = text.find("..");
    Range parsed;
    // Without dots the position is npos, so this takes the whole text. "2.." fails below, because
    // its second part is empty.
    if (!read(text.substr(0, dots), parsed.min)) return false;
    parsed.max = parsed.min;
    if (dots != text.npos && !read(text.substr(dots + 2), parsed.max)) return false;
    range = parsed;
    return true;
}

}  // namespace engine
