#pragma once
// Tells those who make the game what happened. Whatever is told goes through here; enumerations go by their
// names.
//
//     LogEvent("egg_hatching_start", {{"egg", NameOf(egg)}, {"player_lv", level}});

#include <string>

#include "game/Game.h"
#include "platform/Analytics.h"

namespace game {

// Events wait until the slowest of those who are told is ready, and then follow in their order, half a second
// apart; from then on they go straight through. One that is forced is told at once, to those who are ready.
void LogEvent(std::string name, platform::Analytics::Parameters parameters = {}, bool isForced = false);

}  // namespace game
