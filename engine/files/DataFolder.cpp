/*
 * Keeps the game's files below one folder and replaces them whole. Names pass through FullPath,
 * which refuses those that lead outside, before a file is touched. Write fills and flushes a
 * second file and then renames it over the old one, so a reader finds one or the other. The folder
 * is settled by Use, or by the first call of Path.
 */
#include "engine/files/DataFolder.h"

#include <SDL_filesystem.h>
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/base/Log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// Empty until Use has set it.
std::string dataFolder;
std::mutex writing;  // two at a time would write into the same file beside the old one

// Closes itself; -1 for none.
struct Handle {
    // Copying a Handle would close the same file twice, so it is only made in place.
    int file;
    ~Handle() {
        if (file >= 0) close(file);
    }
};

bool Flush(const std::string& path, int flags) {
    const Handle handle{open(path.c_str(), flags)};
    return handle.file >= 0 && fsync(handle.file) == 0;
}

}  // namespace

void DataFolder::Use(std::string folder) {
    // If SDL gives no folder either, the path stays empty and Path tries again at its next call.
    if (folder.empty())
        if (char* own = SDL_GetPrefPath("", "Vantaril")) {
            folder = own;
            SDL_free(own);
        }
    std::error_code error;
    fs::create_directories(folder, error);
    if (error)
        LogError("the data folder " + folder + " can't be made (" + error.message() +
                 "): nothing will be kept");
    dataFolder = std::move(folder);
}

const std::string& DataFolder::Path() {
    if (dataFolder.empty()) Use({});
    return dataFolder;
}

std::optional<std::string> DataFolder::FullPath(std::string_view name) {
    const fs::path inside = fs::path(name).lexically_normal();
    // Judged after normalizing: "a/../b" is "b" and passes, while "../b" starts with ".." and
    // "a/.." comes down to ".", the data folder itself.
    if (inside.empty() || inside.is_absolute() || *inside.begin() == ".." || *inside.begin() == ".")
        return std::nullopt;
    // C calls end a path at the zero byte, so "a\0b" would reach the file "a".
    if (name.find('\0') != name.npos) return std::nullopt;
    return (fs::path(Path()) / inside).string();
}

std::optional<std::string> DataFolder::Read(std::string_view name, size_t longest) {
    const auto path = FullPath(name);
    std::error_code error;
    if (!path || !fs::is_regular_file(*path, error)) return std::nullopt;
    std::ifstream file(*path, std::ios::binary | std::ios::ate);
    // Opened at its end, the file tells its size by its position. An empty file gives an empty
    // string, not none.
    const auto size = file ? static_cast<std::streamoff>(file.tellg()) : -1;
    if (size < 0) return std::nullopt;
    if (static_cast<size_t>(size) > longest) {
        LogError(*path + " is too long to be read");
        return std::nullopt;
    }
    std::string bytes(static_cast<size_t>(size), '\0');
    file.seekg(0);
    // Fails too when the file has become shorter since it was measured.
    if (!file.read(bytes.data(), size)) return std::nullopt;
    return bytes;
}

bool DataFolder::Write(std::string_view name, std::string_view bytes) {
    const auto path = FullPath(name);
    if (!path) {
        LogError("\"" + std::string(name) + "\" is no name for a file in the data folder");
        return false;
    }
    // Reads errno, so it has to be called right after the call that failed. In a return it still
    // runs before Handle closes the file.
    const auto failed = [&](const char* what) {
        LogError(std::string("can't ") + what + " " + *path + ": " + std::strerror(errno));
        return false;
    };
    const std::lock_guard guard(writing);
    std::error_code error;
    const std::string folder = fs::path(*path).parent_path().string();
    // An error here isn't looked at, since the open below then fails and reports it.
    fs::create_directories(folder, error);
    // In the same folder, because rename can't move a file between file systems. One left over
    // from a failed write is emptied by O_TRUNC the next time.
    const std::string beside = *path + ".new";
    {
        const Handle handle{open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600)};
        if (handle.file < 0) return failed("write beside");
        for (size_t written = 0; written < bytes.size();) {
            // May take fewer bytes than it was given, so the loop goes on from where it stopped.
            const ssize_t now = write(handle.file, bytes.data() + written, bytes.size() - written);
            if (now < 0 && errno == EINTR) continue;
            if (now <= 0) return failed("write");
            written += static_cast<size_t>(now);
        }
        // Before the rename: otherwise a power cut could leave the new name on a file whose bytes
        // never reached the disk.
        if (fsync(handle.file) != 0) return failed("flush");
    }
    if (std::rename(beside.c_str(), path->c_str()) != 0) return failed("put the new file in place of");
    Flush(folder, O_RDONLY | O_DIRECTORY);  // so that the new name survives a power cut too
    return true;
}

bool DataFolder::Exists(std::string_view name) {
    const auto path = FullPath(name);
    std::error_code error;
    return path && fs::exists(*path, error);
}

bool DataFolder::Remove(std::string_view name) {
    const auto path = FullPath(name);
    // Takes an empty folder away too; false when there was nothing to remove.
    std::error_code error;
    return path && fs::remove(*path, error);
}

bool DataFolder::Rename(std::string_view name, std::string_view to) {
    const auto path = FullPath(name), target = FullPath(to);
    // Unlike Write, this makes no folders: the one that `to` lies in must be there.
    if (!path || !target || std::rename(path->c_str(), target->c_str()) != 0) return false;
    Flush(fs::path(*target).parent_path().string(), O_RDONLY | O_DIRECTORY);
    return true;
}

std::vector<std::string> DataFolder::List(std::string_view folder) {
    std::vector<std::string> names;
    // FullPath refuses both names for the data folder itself, so they are answered here.
    const auto path = folder.empty() || folder == "." ? std::optional(Path()) : FullPath(folder);
    std::error_code error;
    if (path)
        for (const fs::directory_entry& entry : fs::directory_iterator(*path, error))
            names.push_back(entry.path().filename().string());
    std::ranges::sort(names);
    return names;
}

}  // namespace engine
