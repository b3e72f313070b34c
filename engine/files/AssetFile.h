#pragma once
// The files that ship with the game, by their path under assets/: "templates/monsters/20.xml". On a phone
// they lie inside the installed package. Safe on any thread.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

std::optional<std::string> ReadAsset(std::string_view path);  // none when there is no such file under assets/
bool AssetExists(std::string_view path);
// The names of those right in a folder, "templates/monsters/" or "tables/waves/", without their endings and
// in order, as tools/bake last found them: a package can't be searched.
std::vector<std::string> AssetsIn(std::string_view folder);

// Once, before anything is read: a program that was started somewhere else finds them beside itself.
void FindAssets();

}  // namespace engine
