#pragma once
// What the service tells whenever the main menu opens: what waits for the player at home.

#include <memory>
#include <vector>

#include "engine/base/Date.h"
#include "game/player/progress/shop/offers/StoreOffers.h"

namespace game {

struct WSHomeScreenResponse {
    DateTime date;
    int mailBoxCount = 0, newMailCount = 0;
    int eventCount = 0, unSeenEventCount = 0;
    std::vector<std::shared_ptr<WSSpecialOfferPack>> specialOffers;
};

}  // namespace game
