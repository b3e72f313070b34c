#pragma once
// How the week's league ended for the player: what their best score was worth is sent to them as letters,
// once for each league, when they hear of it or when the next one is over.

#include <optional>

namespace game {

// The best score of the league that has ended; none when nothing waits to be told. The prize is on its way.
std::optional<int> TakeResultOfLeague();

}  // namespace game
