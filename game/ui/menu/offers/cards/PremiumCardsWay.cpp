// The way to the premium cards calls as long as one can be bought.

#include "game/core/Names.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

static bool HasCards(const Place::News&) { return Features::IsOpen(Feature::PremiumCards); }
static bool CanBuyCards() { return PremiumCards().purchasedCards.size() < 2; }
static bool LacksSuperCard() { return !IsPurchasedCard(PremiumCard::super); }

static const Place cards("PremiumCards", {.isOpen = HasCards, .calls = CanBuyCards, .glows = LacksSuperCard});

}  // namespace game
