#pragma once
// Packages of the shop as items: a mail or a purchase names one by its id. Here is which product that is, and
// what is in it.

#include <string>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

std::string ProductOfPackage(ItemID package);  // its full id; empty for one that the shop doesn't sell
// In the words of the shop, or just that there is a parcel.
std::string GetDescriptionIAPPackage(ItemID package);
std::vector<WSRewardData> GetListRewardIAPPackage(ItemID package);

}  // namespace game
