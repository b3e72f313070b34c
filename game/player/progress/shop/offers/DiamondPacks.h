#pragma once
// Diamonds for money, as events have them today.

#include <string_view>

#include "game/catalogue/offers/CashShop.h"

namespace game {

int DiamondsIn(const WSDiamondPack& pack);  // with what events add to it

int DiamondsOnSale(const WSDiamondPack& pack);        // the same, and twice as many where that counts
bool DoubleFirstBuyDiamond(std::string_view packId);  // an event gives twice as many, once for each pack

// So many diamonds are sold for the money that brings so many VIP points.
int DiamondsForTheSame(int vipPoints);

}  // namespace game
