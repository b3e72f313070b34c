#pragma once
// Diamonds for money: how many a pack holds today.

#include "game/catalogue/offers/CashShop.h"

namespace game {

int DiamondsIn(const WSDiamondPack& pack);  // with what events add to it

}  // namespace game
