/*
 * Prices eggs, chests and soul stones. Eggs start from the table, and ShopConfig may replace the
 * price of the two premium ones; soul stones get dearer or cheaper along a list, by how many of
 * the ship's were bought. The tables' checks look for unknown items and for enabled ships without
 * a price.
 */
#include "game/catalogue/shop/ShopInfo.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/catalogue/ships/IMountInfo.h"

namespace game {

static const TablesAt<ShopInfo> eggs("shop/eggs", [](const ShopInfo& shop) {
    const auto check = [](ItemID egg) {
        if (!DOListItem::GetItemInfo(egg)) LogError("assets/tables/shop/eggs.json: no item " + NameOf(egg));
    };
    for (const ItemIdAndWeight& row : shop.freeEggIdAndWeights) check(row.itemId);
    for (const EggInShopInfo& row : shop.eggInfos) check(row.itemId);
});
const ShopInfo& ShopInfo::Instance() { return Table<ShopInfo>("shop/eggs"); }

// Asks with one stone left, so it sees the price of the last stone and not those before it.
static const TablesAt<SoulstoneShopInfo> soulStones("shop/soulStones", [](const SoulstoneShopInfo& shop) {
    for (const auto& ship : DOListShip::Instance().listShip)
        if (ship && ship->canEnable && shop.GetPriceInfo(ItemIdFromMountType(ship->mountType), 1).price <= 0)
            LogError("assets/tables/shop/soulStones.json has no price for " + NameOf(ship->mountType));
});
const SoulstoneShopInfo& SoulstoneShopInfo::Instance() { return Table<SoulstoneShopInfo>("shop/soulStones"); }

std::vector<EggInShopInfo> ShopInfo::EggInfos() const {
    const ShopConfig& today = RemoteConfig::Get<ShopConfig>();
    // A copy, so that today's prices never get into the table.
    std::vector<EggInShopInfo> eggsOfToday = eggInfos;
    for (EggInShopInfo& egg : eggsOfToday) {
        const int price = egg.itemId == ItemID::petEgg2         ? today.premiumPetPrice
                          : egg.itemId == ItemID::equipmentEgg2 ? today.premiumEquipmentPrice
                                                                : -1;
        // A price of 0 counts and replaces the table's; a negative one leaves it.
        if (price >= 0) egg.priceInfo.price = price;
    }
    return eggsOfToday;
}

PriceInfo SoulstoneShopInfo::GetPriceInfo(ItemID soulStone, int left) const {
    const MountType ship = MountTypeFromItemId(soulStone);
    // Read from the back, so a later row wins over an earlier one for the same ship. Rows without
    // prices are passed over, which also keeps size() - 1 from wrapping.
    for (const SoulStoneShopPriceInfo& row : soulStoneShopPriceInfos | std::views::reverse)
        if (!row.prices.empty() && std::ranges::count(row.mountTypes, ship)) {
            // With maxQuantity 5 and 2 left, 3 were bought and the fourth price holds, or the last
            // if there are fewer. More left than the maximum counts as none bought.
            const int bought = std::max(maxQuantity - left, 0);
            return row.prices[std::min(static_cast<size_t>(bought), row.prices.size() - 1)];
        }
    return {};
}

}  // namespace game
