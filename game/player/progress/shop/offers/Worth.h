#pragma once
// What things that are sold for money are worth, measured by what the shop itself asks for them.

#include <vector>

#include "game/core/ItemID.h"

namespace game {

struct WSRewardData;

// In diamonds; 0 for what nobody has put a price on.
float WorthOf(ItemID item, int quantity);
float WorthOf(const std::vector<WSRewardData>& rewards);

// How many diamonds the shop gives for the same money. Only VIP points follow prices everywhere: those of the
// store are written differently in each country.
float DiamondsForPriceOf(int vipPoints);

// How much less a pack costs than what is in it; 0 for one that isn't cheaper.
int SalePercentOf(const std::vector<WSRewardData>& pack);

}  // namespace game
