// Turns what is drawn and composed under assets/ into what the game loads, in out/assets/. Only what changed
// is made anew. "bake preview" shows drawings side by side.

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <set>
#include <thread>

#include "tools/bake/Atlas.h"
#include "tools/bake/Cache.h"
#include "tools/bake/Drawing.h"
#include "tools/bake/Paints.h"

namespace fs = std::filesystem;
using namespace bake;

namespace {

constexpr std::string_view cuttingVersion = "2";  // raised when drawings are cut in another way
const std::string output = "out/assets/";

std::vector<std::string> FilesIn(const std::string& folder, std::string_view ending) {
    std::set<std::string> found;
    std::error_code none;
    for (const auto& entry : fs::recursive_directory_iterator(folder, none))
        if (entry.path().extension() == ending)
            found.insert(fs::relative(entry.path(), folder).replace_extension().generic_string());
    return {found.begin(), found.end()};
}

// Calls for 0 to count - 1, on all cores; a mistake is told and makes the answer false.
bool InParallel(size_t count, const std::function<void(size_t)>& call) {
    std::atomic<size_t> next = 0;
    std::atomic<bool> good = true;
    std::vector<std::thread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        threads.emplace_back([&] {
            for (size_t mine; (mine = next++) < count;) try {
                    call(mine);
                } catch (const std::exception& error) {
                    std::fprintf(stderr, "%s\n", error.what());
                    good = false;
                }
        });
    for (std::thread& thread : threads) thread.join();
    return good;
}

// A drawing in the cache: what is known of its pictures, then the pixels of each, every one behind its
// length.
std::string Pack(Baked baked) {
    engine::AtlasFile known;
    std::vector<std::string> pieces(1);
    for (const Cut& cut : baked.cuts) {
        known.pictures.push_back(cut.entry);
        pieces.push_back(engine::AtlasFile::Pack(cut.image));
    }
    known.pages.emplace_back();
    known.figures = std::move(baked.figures);
    pieces[0] = known.Write();
    std::string packed;
    for (const std::string& piece : pieces) {
        const uint64_t length = piece.size();
        packed.append(reinterpret_cast<const char*>(&length), sizeof length) += piece;
    }
    return packed;
}

Baked Unpack(std::string_view packed) {
    const auto next = [&] {
        uint64_t length;
        std::memcpy(&length, packed.data(), sizeof length);
        const std::string_view piece = packed.substr(sizeof length, length);
        packed.remove_prefix(sizeof length + length);
        return piece;
    };
    engine::AtlasFile known = engine::AtlasFile::Read(next());
    Baked baked{{}, std::move(known.figures)};
    for (engine::PictureEntry& entry : known.pictures)
        baked.cuts.push_back({std::move(entry), engine::AtlasFile::Unpack(next())});
    return baked;
}

bool BakeDrawings() {
    const std::vector<std::string> names = FilesIn("assets/art", ".svg");
    std::vector<std::string> texts, keys;
    std::string all(cuttingVersion);
    for (const std::string& name : names) {
        texts.push_back(ReadFile("assets/art/" + name + ".svg"));
        std::string made = std::string(cuttingVersion) + name + texts.back();
        for (const char* element : {"fire", "wood", "water"}) made += DefinitionsFor(texts.back(), element);
        keys.push_back("art/" + HashOf(made));
        all += keys.back();
    }
    const std::string stamp = HashOf(all);
    if (ReadFile(output + "art.stamp") == stamp && fs::exists(output + engine::AtlasFile::path)) return true;

    std::vector<Baked> drawings(names.size());
    const bool good = InParallel(names.size(), [&](size_t i) {
        try {
            drawings[i] = Unpack(Kept(keys[i], [&] { return Pack(BakeDrawing(names[i], texts[i])); }));
        } catch (const std::exception& error) {
            throw std::runtime_error("assets/art/" + names[i] + ".svg:1: " + error.what());
        }
    });
    if (!good) return false;
    const Atlas atlas = LayOut(std::move(drawings));
    for (size_t i = 0; i < atlas.pages.size(); ++i)
        WriteFile(output + atlas.file.pages[i].file, atlas.pages[i]);
    WriteFile(output + engine::AtlasFile::path, atlas.file.Write());
    WriteFile(output + "art.stamp", stamp);
    std::printf("%zu drawings, %zu pictures on %zu pages\n", names.size(), atlas.file.pictures.size(),
                atlas.pages.size());
    return true;
}

// ---- preview

void Lay(const engine::Image& picture, engine::Image& sheet, int left, int top) {
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            const uint8_t* from = picture.At(x, y);
            uint8_t* to = sheet.At(left + x, top + y);
            for (int i = 0; i < 4; ++i) to[i] = static_cast<uint8_t>(from[i] + to[i] * (255 - from[3]) / 255);
        }
}

bool Preview(const std::vector<std::string>& words) {
    std::string file = "out/preview.png";
    double zoom = 1;
    size_t columns = 6;
    std::vector<std::string> names;
    for (size_t i = 0; i < words.size(); ++i) {
        const bool hasValue = i + 1 < words.size();
        if (words[i] == "-o" && hasValue)
            file = words[++i];
        else if (words[i] == "--zoom" && hasValue)
            zoom = std::stod(words[++i]);
        else if (words[i] == "--columns" && hasValue)
            columns = std::stoul(words[++i]);
        else if (fs::is_directory("assets/art/" + words[i]))
            for (const std::string& name : FilesIn("assets/art/" + words[i], ".svg"))
                names.push_back(words[i] + "/" + name);
        else
            names.push_back(words[i]);
    }
    std::vector<engine::Image> pictures(names.size());
    if (!InParallel(names.size(), [&](size_t i) {
            const size_t at = names[i].find('@');
            const std::string path = "assets/art/" + names[i].substr(0, at) + ".svg", svg = ReadFile(path);
            if (svg.empty()) throw std::runtime_error("there is no " + path);
            pictures[i] =
                DrawWhole(svg, zoom, at == names[i].npos ? "" : std::string_view(names[i]).substr(at + 1));
        }))
        return false;
    int width = 0, height = 0;
    std::vector<int> tops;
    for (size_t row = 0; row < pictures.size(); row += columns) {
        int across = 0, high = 0;
        for (size_t i = row; i < std::min(row + columns, pictures.size()); ++i)
            across += pictures[i].width, high = std::max(high, pictures[i].height);
        tops.push_back(height);
        width = std::max(width, across), height += high;
    }
    engine::Image sheet(width, height);
    for (int y = 0; y < height; ++y)  // dusk
        for (int x = 0; x < width; ++x) {
            const int t = y * 256 / height;
            uint8_t* pixel = sheet.At(x, y);
            pixel[0] = static_cast<uint8_t>(0x1c + (0x54 - 0x1c) * t / 256),
            pixel[1] = static_cast<uint8_t>(0x14 + (0x33 - 0x14) * t / 256);
            pixel[2] = static_cast<uint8_t>(0x50 + (0x8f - 0x50) * t / 256), pixel[3] = 255;
        }
    for (size_t i = 0, left = 0; i < pictures.size(); ++i) {
        if (i % columns == 0) left = 0;
        Lay(pictures[i], sheet, static_cast<int>(left), tops[i / columns]);
        left += static_cast<size_t>(pictures[i].width);
    }
    fs::create_directories(fs::absolute(file).parent_path());
    return sheet.SavePng(file);
}

constexpr const char* help =
    "bake                              makes all assets that changed, from assets/ into out/assets/\n"
    "bake preview NAME|FOLDER ...      shows drawings side by side, such as \"monsters\" or "
    "\"ships/narwhal@fire\"\n"
    "    -o FILE   --zoom 2   --columns 6\n";

}  // namespace

int main(int count, char** words) {
    const std::vector<std::string> all(words + 1, words + count);
    try {
        if (all.empty()) return BakeDrawings() ? 0 : 1;
        if (all[0] == "preview" && all.size() > 1) return Preview({all.begin() + 1, all.end()}) ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    std::fputs(help, stderr);
    return all[0] == "--help" ? 0 : 2;
}
