#pragma once
// The files that ship with the game, by their path under assets/: "templates/monsters/20.xml". On a phone
// they lie inside the installed package. Safe on any thread.

#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::optional<std::string> ReadAsset(std::string_view path);  // none when there is no such file under assets/
bool AssetExists(std::string_view path);

// Once, before anything is read: a program that was started somewhere else finds them beside itself.
void FindAssets();

}  // namespace engine
