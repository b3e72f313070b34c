#pragma once
// Makes the offers that come by themselves: one for who has logged in some times, and a new one each day that
// is played, which waits until the player has flown a few runs. They are told with the news of the menu.

#include <string>

#include "game/services/Product.h"

namespace game {

struct WSSpecialOfferPack;

void MakeSpecialOffers();  // and renews those that there are

// Marks one of its packs as sold; false when it was before.
bool TakePack(WSSpecialOfferPack& offer, const std::string& packageId);

// What the player gets of a pack at once, and what comes by mail, whether a video or money has paid for it.
Parcel UnpackOffer(const std::vector<WSRewardData>& rewards);

}  // namespace game
