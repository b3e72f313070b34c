#pragma once
// Makes the offers that come by themselves: one for who has logged in some times, one each day for pilots,
// one for each day and one for each week. They are told with the news of the menu.

#include <string>

#include "game/player/services/Product.h"

namespace game {

struct WSSpecialOfferPack;

void MakeSpecialOffers();  // and renews those that there are

// Marks one of its packs as sold; false when it was before.
bool TakePack(WSSpecialOfferPack& offer, const std::string& packageId);

bool IsOn(const WSSpecialOfferPack& offer);
// Whether the player can have it now, whatever page still shows it. What was paid for in time comes later,
// too.
bool IsOnOffer(const WSSpecialOfferPack& offer, const std::string& packageId);

// One that costs a video, which was watched: all that is in it, once.
Received ReceiveFreePack(WSSpecialOfferPack& offer, const std::string& packageId);

// What the player gets of a pack at once, and what comes by mail, whether a video or money has paid for it.
Parcel UnpackOffer(const std::vector<WSRewardData>& rewards);

}  // namespace game
