/*
 * Turns vectors and colours into text and back. Both readers build their result aside and assign
 * it only once the whole text is accepted, so a failed read leaves the caller's value as it was.
 */
#include "engine/base/Math.h"

#include <charconv>
#include <cstdio>

namespace engine {

namespace {

// Reads one number at the front of the text and takes it off.
bool TakeNumber(std::string_view& text, float& number) {
    while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
    // from_chars takes a minus sign but no plus.
    if (!text.empty() && text.front() == '+') text.remove_prefix(1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    text.remove_prefix(end - text.data());
    return error == std::errc() && std::isfinite(number);
}

}  // namespace

std::string ValueText<Vec2>::ToText(const Vec2& v) {
    char text[64];
    // Nine significant digits are enough for a float to come back exactly.
    std::snprintf(text, sizeof text, "%.9g,%.9g", v.x, v.y);
    return text;
}

bool ValueText<Vec2>::FromText(Vec2& v, std::string_view text) {
    Vec2 read;
    if (!TakeNumber(text, read.x)) return false;
    read.y = read.x;
    if (!text.empty()) {
        // "1.5,-2" leaves ",-2" here; "1.5 ,2" fails, since spaces are skipped only in front of a
        // number.
        if (text.front() != ',') return false;
        text.remove_prefix(1);
        if (!TakeNumber(text, read.y) || !text.empty()) return false;
    }
    v = read;
    return true;
}

std::string ValueText<Color>::ToText(const Color& color) {
    // 0.5 gives 127.5, rounded to 128 and written as 80; it reads back as about 0.502.
    const auto byte = [](float part) { return static_cast<unsigned>(std::lround(Clamp01(part) * 255)); };
    char text[16];
    std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", byte(color.r), byte(color.g), byte(color.b),
                  byte(color.a));
    return text;
}

bool ValueText<Color>::FromText(Color& color, std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text.front() != '#') return false;
    float parts[4] = {1, 1, 1, 1};
    for (size_t i = 0; i * 2 + 1 < text.size(); ++i) {
        unsigned byte = 0;
        const char* start = text.data() + 1 + i * 2;
        const auto [end, error] = std::from_chars(start, start + 2, byte, 16);
        // A pair such as "1g" stops after one digit without an error, so the end is checked too.
        if (error != std::errc() || end != start + 2) return false;
        parts[i] = static_cast<float>(byte) / 255;
    }
    color = {parts[0], parts[1], parts[2], parts[3]};
    return true;
}

}  // namespace engine
