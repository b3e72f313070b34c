#pragma once
// What led a player to the game, as analytics are told of it: "utm_source=news&utm_medium=banner" taken
// apart.

#include <string_view>

#include "game/Game.h"
#include "platform/Analytics.h"

namespace game {

// Analytics take no longer names and values, and not too many of them: what doesn't fit is left out.
platform::Analytics::Parameters ReferrerParameters(std::string_view referrer);

}  // namespace game
