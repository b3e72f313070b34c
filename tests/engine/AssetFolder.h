#pragma once
// Assets of a test's own: while it lives, files are read from a folder that holds nothing else.

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <string>

namespace engine {

class AssetFolder {
  public:
    explicit AssetFolder(const std::map<std::string, std::string>& files) {
        for (const auto& [path, text] : files) {
            std::filesystem::create_directories((folder / "assets" / path).parent_path());
            std::ofstream(folder / "assets" / path) << text;
        }
        std::filesystem::current_path(folder);
    }
    ~AssetFolder() {
        std::filesystem::current_path(before);
        std::filesystem::remove_all(folder);
    }
    AssetFolder(const AssetFolder&) = delete;

  private:
    const std::filesystem::path before = std::filesystem::current_path();
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("assets" + std::to_string(getpid()));
};

}  // namespace engine
