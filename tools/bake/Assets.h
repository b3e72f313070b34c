#pragma once
// Everything that ships, made from what is authored: assets/ becomes out/assets/. Only what changed is made
// anew, and what nobody made any more is removed.

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace bake {

// From the folder of the project. A mistake is told with its file, and makes the answer false; what shipped
// before then stays as it was.
bool MakeAssets();

// Paths in a folder and below without their ending, in order.
std::vector<std::string> FilesIn(const std::string& folder, std::string_view ending);

// Puts the file in front of what is wrong with it.
void TellingFile(const std::string& path, const std::function<void()>& call);

// Calls for 0 to count - 1, on all cores; a mistake is told and makes the answer false.
bool InParallel(size_t count, const std::function<void(size_t)>& call);

}  // namespace bake
