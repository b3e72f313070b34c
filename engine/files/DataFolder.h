#pragma once
// The folder that the game may write to, and files in it that are whole at any instant: either the old one or
// the new one, whatever happens to the device meanwhile. Safe on any thread.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class DataFolder {
  public:
    static void Use(std::string folder);  // made when it is missing; none: where the system keeps such data
    static const std::string& Path();

    // Names may have folders in them, but can't lead out of the data folder: such a name is no file.
    static std::optional<std::string> Read(std::string_view name, size_t longest = 64 << 20);
    // Written beside the old one, flushed, then put in its place. False, with a line in the log, when that
    // failed: the old one is still there.
    static bool Write(std::string_view name, std::string_view bytes);
    static bool Exists(std::string_view name);
    static bool Remove(std::string_view name);
    static bool Rename(std::string_view name, std::string_view to);  // replaces what is there
    static std::vector<std::string> List(std::string_view folder);   // by name

    static std::optional<std::string> FullPath(std::string_view name);  // none for a name that leads out
};

}  // namespace engine
