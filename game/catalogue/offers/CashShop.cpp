/*
 * Gives access to the table of the shelf and logs packs for real money whose product is unknown.
 */
#include "game/catalogue/offers/CashShop.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/offers/Products.h"

namespace game {

static const TablesAt<WSCashShopInfo> table("offers/cashShop", [](const WSCashShopInfo& shop) {
    const auto check = [](const WSDiamondPack& pack) {
        if (!std::ranges::count(ProductNames(), pack.packageId))
            LogError("assets/tables/offers/cashShop.json: the shop has no product " + pack.packageId);
    };
    // Gold and wing packs are priced in diamonds and have plain numbers as ids, so there is no
    // product to look for.
    std::ranges::for_each(shop.diamondPacks, check);
    std::ranges::for_each(shop.weeklyPacks, check);
});
const WSCashShopInfo& WSCashShopInfo::Instance() { return Table<WSCashShopInfo>("offers/cashShop"); }

}  // namespace game
