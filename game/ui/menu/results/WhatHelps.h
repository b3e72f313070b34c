#pragma once
// What would make the player's team stronger right now, with what they have: the way to it stands out on the
// result of a run.

#include <optional>

#include "game/ui/menu/frame/Place.h"

namespace game {

struct Help {
    const char* place = "Ships";
    const char* name = "";  // of the place, a term
    const char* sign = "";
    Destination to{.squad = 0};
};
std::optional<Help> WhatHelps();  // none: to fly on

}  // namespace game
