#include "engine/files/AssetFile.h"

#include <SDL_rwops.h>

#include <memory>

namespace engine {

namespace {

using File = std::unique_ptr<SDL_RWops, decltype([](SDL_RWops* file) { SDL_RWclose(file); })>;

// While the game is being built: as they are authored, so that a change is seen at once, then what tools/bake
// made of drawings and music.
#ifdef __ANDROID__
constexpr const char* folders[] = {""};
#else
constexpr const char* folders[] = {"assets/", "out/assets/"};
#endif

File Open(std::string_view path) {
    for (const char* folder : folders)
        if (File file{SDL_RWFromFile((folder + std::string(path)).c_str(), "rb")}) return file;
    return nullptr;
}

}  // namespace

std::optional<std::string> ReadAsset(std::string_view path) {
    const File file = Open(path);
    const int64_t size = file ? SDL_RWsize(file.get()) : -1;
    if (size < 0) return std::nullopt;
    std::string text(static_cast<size_t>(size), '\0');
    text.resize(SDL_RWread(file.get(), text.data(), 1, text.size()));
    return text;
}

bool AssetExists(std::string_view path) { return Open(path) != nullptr; }

}  // namespace engine
