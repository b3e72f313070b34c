#pragma once
// Diamonds for money, and stamina for diamonds, as events have them today.

#include "game/catalogue/offers/CashShop.h"

namespace game {

int DiamondsIn(const WSDiamondPack& pack);  // with what events add to it
int DiamondsFor(const WSWingPack& pack);    // less than usual, while an event says so
inline int DiamondsFor(const WSGoldPack& pack) { return pack.diamond; }

}  // namespace game
