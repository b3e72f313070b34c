#pragma once
// Makes the offers that come by themselves: one for who has logged in some times, and a new one each day that
// is played, which waits until the player has flown a few runs. They are told with the news of the menu.

#include <string>

namespace game {

struct WSSpecialOfferPack;

void MakeSpecialOffers();  // and renews those that there are

// Marks one of its packs as sold; false when it was before.
bool TakePack(WSSpecialOfferPack& offer, const std::string& packageId);

}  // namespace game
