#pragma once
// Packages of the shop as items: a mail or a purchase names one by its id. Here is which product that is, and
// what is in it.

#include <string>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Table.h"

namespace game {

struct WSDiamondPack {
    std::string packageId;  // a product, without the package
    std::vector<WSRewardData> rewards;
    FIELDS(WSDiamondPack, packageId, rewards)
};

// What is always on the shelf. The table is assets/tables/offers/cashShop.json.
struct WSCashShopInfo {
    std::vector<WSDiamondPack> diamondPacks;
    FIELDS(WSCashShopInfo, diamondPacks)

    static const WSCashShopInfo& Instance() { return Table<WSCashShopInfo>("offers/cashShop"); }
};

std::string ProductOfPackage(ItemID package);  // its full id; empty for one that the shop doesn't sell
std::vector<WSRewardData> GetListRewardIAPPackage(ItemID package);

}  // namespace game
