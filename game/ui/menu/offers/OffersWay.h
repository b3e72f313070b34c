#pragma once
// What waits at the offers: packs that cost no more than a video.

#include "game/player/progress/shop/offers/StoreOffers.h"

namespace game {

int CountFree(const WSSpecialOfferPack& offer);  // that can be had now

}  // namespace game
