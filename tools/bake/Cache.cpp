/*
 * Keeps each result as one file in the user's cache folder, named by its key, with the hash of its
 * content in front. Kept reads that file and checks the hash; when the file is missing or doesn't
 * match, it calls `make` and writes the result back through WriteFile. Nothing is held in memory,
 * so threads meet only in the file system.
 */
#include "tools/bake/Cache.h"

#include <glib.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace bake {

namespace fs = std::filesystem;

static fs::path CacheFolder() {
    if (const char* cache = std::getenv("XDG_CACHE_HOME"); cache && *cache)
        return fs::path(cache) / "vantaril";
    const char* home = std::getenv("HOME");
    return (home && *home ? fs::path(home) : fs::temp_directory_path()) / ".cache" / "vantaril";
}

std::string HashOf(std::string_view bytes) {
    char* digest = g_compute_checksum_for_data(G_CHECKSUM_SHA256,
                                               reinterpret_cast<const guchar*>(bytes.data()), bytes.size());
    // The first 40 of the 64 hex digits. Kept splits its files at the same 40, so both must change
    // together.
    const std::string hash(digest, 40);
    g_free(digest);
    return hash;
}

std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

void WriteFile(const std::string& path, std::string_view bytes) {
    fs::create_directories(fs::path(path).parent_path());
    // A random ending keeps two writers of one path apart, and the same folder keeps the rename
    // within one file system.
    char* unique = g_strdup_printf("%s.%u", path.c_str(), g_random_int());
    const std::string beside(unique);
    g_free(unique);
    std::ofstream file(beside, std::ios::binary);
    file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    // Closing flushes the rest, so a failed last write shows in the stream before the rename.
    file.close();
    if (!file) throw std::runtime_error("can't write " + path + ": is the disk full?");
    fs::rename(beside, path);
}

std::string Kept(const std::string& key, const std::function<std::string()>& make) {
    const std::string path = (CacheFolder() / key).string();
    std::string kept = ReadFile(path);
    // Its own hash stands in front, since a cache may be damaged or cut short.
    if (kept.size() > 40 && HashOf(std::string_view(kept).substr(40)) == std::string_view(kept).substr(0, 40))
        return kept.substr(40);
    const std::string made = make();
    try {
        WriteFile(path, HashOf(made) + made);
    } catch (const std::exception&) {  // a full or locked home costs time, no more
    }
    return made;
}

}  // namespace bake
