#pragma once
// Sells the player more room for whatever they collect, after a question with the price on its button.

#include <functional>
#include <string>

#include "engine/base/Request.h"
#include "game/player/save/inventory/ExtendSlot.h"

namespace game {

struct RoomForSale {
    PriceInfo price;                              // of the next step; less than 0: the player has them all
    const char *title, *question, *reachedLimit;  // terms
    const char* event;                            // for analytics
    std::function<Request<ExtendSlotResult>()> extend;
};

// Ends when it was answered: true when there is more room now. Whatever was refused, the player knows why.
Request<bool> ExpandRoom(RoomForSale room);

}  // namespace game
