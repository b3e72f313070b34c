#pragma once
// Live events and banners of the gacha that are ready to start: what the service tells of each, as designers
// wrote it in assets/tables/remote, in a file named after its remote value. Only their days are missing.

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/Game.h"
#include "game/catalogue/remote/EventConfig.h"

namespace game {

struct RemoteValue {
    std::string key, value;
};

// All of them, from a moment in UTC on and for so many days.
std::vector<RemoteValue> WrittenEvents(DateTime from, int days);

// ---- where no service says which ones are on, they take turns each Monday

// Those of one of thirteen weeks, in assets/tables/remote/weeks. They end on Saturday, so that one looks
// forward to the next ones; a file may say "firstDay" (1 is Monday) and "expiredDays". Those beside the weeks
// that say it, too, stay for longer: their days are those of all thirteen, or "isOnce" in a player's life.
EventConfig EventsOfTheWeek();

struct BannerData;
std::vector<BannerData> BannerOfTheWeek();

}  // namespace game
