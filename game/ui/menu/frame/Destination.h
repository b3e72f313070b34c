#pragma once
// Where exactly in a place of the menu the player is sent: this ship, that tab, this squad, an event or an
// offer. What isn't said is up to the place.
//
//     co_await Go("Ships", {.tab = "skills", .squad = 1});

#include <optional>
#include <string>

#include "game/Game.h"

namespace game {

struct Destination {
    std::string tab{};           // by the name of its button
    std::string what{};          // its id, or the name of its type, as its record says
    std::optional<int> squad{};  // from 0
};

}  // namespace game
