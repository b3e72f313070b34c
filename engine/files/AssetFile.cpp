#include "engine/files/AssetFile.h"

#include <SDL_filesystem.h>
#include <SDL_rwops.h>

#include <memory>

#include "engine/base/Strings.h"

namespace engine {

namespace {

constexpr int64_t longest = 256 << 20;

using File = std::unique_ptr<SDL_RWops, decltype([](SDL_RWops* file) { SDL_RWclose(file); })>;

// While the game is being built: as they are authored, so that a change is seen at once, then what tools/bake
// made of drawings and music.
#ifdef __ANDROID__
constexpr const char* folders[] = {""};
#else
constexpr const char* folders[] = {"assets/", "out/assets/"};
#endif

std::string root;  // what the folders above are in; none: where the program was started

File Open(std::string_view path) {
    if (path.starts_with('/') || path.find("..") != path.npos)
        return nullptr;  // names also come from outside
    for (const char* folder : folders)
        if (File file{SDL_RWFromFile((root + folder + std::string(path)).c_str(), "rb")}) return file;
    return nullptr;
}

}  // namespace

std::optional<std::string> ReadAsset(std::string_view path) {
    const File file = Open(path);
    const int64_t size = file ? SDL_RWsize(file.get()) : -1;
    if (size < 0 || size > longest) return std::nullopt;  // a folder claims to be endless
    std::string text(static_cast<size_t>(size), '\0');
    text.resize(SDL_RWread(file.get(), text.data(), 1, text.size()));
    return text;
}

void FindAssets() {
    char* const base = SDL_GetBasePath();
    const std::string program = base ? base : "";
    SDL_free(base);
    for (const std::string& place : {std::string(), program, program + "../"}) {
        root = place;
        if (AssetExists("tables/layers.json")) return;  // the engine needs it in every game
    }
    root.clear();
}

std::vector<std::string> AssetsIn(std::string_view folder) {
    std::vector<std::string> names;
    const std::string all = ReadAsset("contents.txt").value_or("");
    for (const std::string_view path : Split(all, '\n')) {
        if (!path.starts_with(folder)) continue;
        const std::string_view name = path.substr(folder.size());
        if (name.find('/') == name.npos) names.emplace_back(name.substr(0, name.rfind('.')));
    }
    return names;
}

bool AssetExists(std::string_view path) { return Open(path) != nullptr; }

}  // namespace engine
