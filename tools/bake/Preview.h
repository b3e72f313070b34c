#pragma once
// For whoever draws: a sheet of drawings side by side in the light of dusk, as the game shows them.

#include <string>
#include <vector>

namespace bake {

// Names of drawings, with "@water" behind them in another element, or folders; "-o FILE", "--zoom 2",
// "--columns 6". False when one of them can't be drawn.
bool Preview(const std::vector<std::string>& words);

}  // namespace bake
