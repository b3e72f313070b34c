#pragma once
// Days, moments and how long something takes, as the player's language writes them.

#include <string>

#include "engine/base/Date.h"
#include "game/Game.h"

namespace game {

std::string DayInWords(DateTime day);        // 24 Dec
std::string MomentInWords(DateTime moment);  // 24 Dec, 18:00
std::string SpanInWords(TimeSpan span);      // 8h, 90 min, 2h 30 min

}  // namespace game
