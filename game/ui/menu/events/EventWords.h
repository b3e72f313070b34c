#pragma once
// What live events are called and what is said of them, in the player's language, with the numbers of the
// event. Those whose name the service tells are called that.

#include <string>

#include "engine/base/Date.h"
#include "game/Game.h"

namespace game {

struct IEventData;

std::string NameOfEvent(const IEventData& event);
std::string DescriptionOfEvent(const IEventData& event);
std::string LastDayOfEvent(const IEventData& event);
// Where the player is; midnight is 23:59 of the day before.
DateTime LastMomentOfEvent(const IEventData& event);
DateTime EndOfEvent(const IEventData& event);  // for a countdown, by the game's clock

}  // namespace game
