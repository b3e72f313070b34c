/*
 * Reads the command's words into options and drawing names, draws all names in parallel, then
 * packs the pictures left to right into rows on one opaque gradient and saves that as a PNG.
 * Placing needs the finished sizes, so nothing is laid out before all drawings are done. A bad
 * number or an unwritable file throws, while a failure in the parallel drawing makes it answer
 * false.
 */
#include "tools/bake/Preview.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "tools/bake/Assets.h"
#include "tools/bake/Cache.h"
#include "tools/bake/Drawing.h"

namespace fs = std::filesystem;

namespace bake {

using engine::Image;

namespace {

Image Dusk(int width, int height) {
    constexpr int high[] = {0x1c, 0x14, 0x50}, low[] = {0x54, 0x33, 0x8f};
    Image sheet(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            uint8_t* pixel = sheet.At(x, y);
            for (int i = 0; i < 3; ++i)
                pixel[i] = static_cast<uint8_t>(high[i] + (low[i] - high[i]) * y / height);
            pixel[3] = 255;
        }
    return sheet;
}

// Expects colours already multiplied by their alpha: 100 at alpha 128 over 50 gives 100 + 50 * 127
// / 255 = 124. The picture has to fit at that place, as nothing is clipped here.
void Lay(const Image& picture, Image& sheet, int left, int top) {
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            const uint8_t* from = picture.At(x, y);
            uint8_t* to = sheet.At(left + x, top + y);
            for (int i = 0; i < 4; ++i) to[i] = static_cast<uint8_t>(from[i] + to[i] * (255 - from[3]) / 255);
        }
}

Image Draw(const std::string& name, float zoom) {
    // Without an @ this is the whole length, and the min further down keeps substr from starting
    // past the end, which would throw; the element is then empty.
    const size_t at = std::min(name.find('@'), name.size());
    const std::string drawing = name.substr(0, at), path = "assets/art/" + drawing + ".svg";
    const std::string svg = ReadFile(path);
    if (svg.empty()) throw std::runtime_error("there is no " + path);
    Image image;
    TellingFile(path,
                [&] { image = DrawWhole(drawing, svg, zoom, name.substr(std::min(at + 1, name.size()))); });
    return image;
}

float Number(const std::string& text, float least, float most) {
    float value = 0;
    // The number has to take up the whole text: "2x" stops at the x and is refused.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size() || value < least || value > most)
        throw std::runtime_error("\"" + text + "\" is no number that fits there");
    return value;
}

}  // namespace

bool Preview(const std::vector<std::string>& words) {
    std::string file = "out/preview.png";
    float zoom = 1;
    size_t columns = 6;
    std::vector<std::string> names;
    for (size_t i = 0; i < words.size(); ++i) {
        const bool hasValue = i + 1 < words.size();
        if (words[i] == "-o" && hasValue)
            file = words[++i];
        else if (words[i] == "--zoom" && hasValue)
            zoom = Number(words[++i], 0.1f, 10);
        else if (words[i] == "--columns" && hasValue)
            columns = static_cast<size_t>(Number(words[++i], 1, 100));
        else if (fs::is_directory("assets/art/" + words[i]))
            for (const std::string& name : FilesIn("assets/art/" + words[i], ".svg"))
                names.push_back(words[i] + "/" + name);
        else
            names.push_back(words[i]);
    }
    // Sized beforehand, so that each task writes to its own element and needs no lock.
    std::vector<Image> pictures(names.size());
    if (!InParallel(names.size(), [&](size_t i) { pictures[i] = Draw(names[i], zoom); })) return false;

    struct Place {
        int left, top;
    };
    std::vector<Place> places;
    int width = 0, height = 0;
    // Three pictures of 10x10, 20x5 and 8x8 in two columns land at (0, 0), (10, 0) and (0, 10) on
    // a sheet of 30x18.
    for (size_t row = 0; row < pictures.size(); row += columns) {
        int left = 0, tallest = 0;
        for (size_t i = row; i < std::min(row + columns, pictures.size()); ++i) {
            places.push_back({left, height});
            left += pictures[i].width;
            tallest = std::max(tallest, pictures[i].height);
        }
        width = std::max(width, left);
        height += tallest;
    }
    Image sheet = Dusk(width, height);
    for (size_t i = 0; i < pictures.size(); ++i) Lay(pictures[i], sheet, places[i].left, places[i].top);
    // A bare file name has an empty parent path; made absolute, it yields the current folder.
    fs::create_directories(fs::absolute(file).parent_path());
    if (!sheet.SavePng(file)) throw std::runtime_error("can't write " + file);
    std::puts(file.c_str());
    return true;
}

}  // namespace bake
