#pragma once
// Live events and banners of the gacha that are ready to start: what the service tells of each, as designers
// wrote it in assets/tables/remote, in a file named after its remote value. Only their days are missing.

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/Game.h"

namespace game {

struct RemoteValue {
    std::string key, value;
};

// All of them, from a day on and for so many days.
std::vector<RemoteValue> WrittenEvents(DateTime from, int days);

struct BannerData;
// The banner of this week, by the calendar of Greenwich, as all banners are: they take turns where no service
// says which ones are on.
std::vector<BannerData> BannerOfTheWeek();

}  // namespace game
