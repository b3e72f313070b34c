#pragma once
// Reads everything that is authored under assets/ and finds every name that it mentions: classes, fields,
// objects, operations, templates, clips, pictures, sounds. A missing clip event can stall a fight, so
// tools/checkassets runs this with the tests.

#include <functional>
#include <string>
#include <vector>

namespace engine {

// Files that only the game can read, such as its tables: what is logged while they are read is a mistake.
// Made before main() starts.
struct AssetReader {
    // `read` gets the path below the folder, without the extension.
    AssetReader(const char* folder, const char* extension, std::function<void(const std::string& path)> read);
};

// What is wrong, a line each: "assets/templates/a.xml:12: ..."; empty when all is well.
std::vector<std::string> CheckAssets();

// Classes of components that no template and no scene has. Some are added in code; any other waits for
// somebody to carry it.
std::vector<std::string> UnusedComponents();

}  // namespace engine
