#pragma once
// The shelf of eggs and chests: what each costs, and which of them are given away now and then. The table is
// assets/tables/shop/eggs.json; how long the free ones take, and what the premium ones cost at the moment, is
// told by ShopConfig.

#include <vector>

#include "game/catalogue/PriceInfo.h"
#include "game/core/Chance.h"
#include "game/core/Table.h"

namespace game {

struct ItemIdAndWeight : Weightable {
    ItemID itemId = ItemID::none;
    MORE_FIELDS(ItemIdAndWeight, Weightable, itemId)
};

struct EggInShopInfo {
    ItemID itemId = ItemID::none;
    PriceInfo priceInfo;
    FIELDS(EggInShopInfo, itemId, priceInfo)
};

struct ShopInfo {
    std::vector<ItemIdAndWeight> freeEggIdAndWeights;
    std::vector<EggInShopInfo> eggInfos;
    // Of the egg or chest that is free now and then, until it is.
    PriceInfo priceInfoCommonChestDrone, priceInfoCommonChestEquipment;
    FIELDS(ShopInfo, freeEggIdAndWeights, eggInfos, priceInfoCommonChestDrone, priceInfoCommonChestEquipment)

    static const ShopInfo& Instance();
    std::vector<EggInShopInfo> EggInfos() const;  // at the prices of today
};

// Soul stones, one after the other, up to so many of a ship; each next one costs as the list says, and the
// last price stays. The table is assets/tables/shop/soulStones.json.
struct SoulStoneShopPriceInfo {
    std::vector<MountType> mountTypes;
    std::vector<PriceInfo> prices;
    FIELDS(SoulStoneShopPriceInfo, mountTypes, prices)
};

struct SoulstoneShopInfo {
    int maxQuantity = 0;
    std::vector<SoulStoneShopPriceInfo> soulStoneShopPriceInfos;
    FIELDS(SoulstoneShopInfo, maxQuantity, soulStoneShopPriceInfos)

    static const SoulstoneShopInfo& Instance();
    PriceInfo GetPriceInfo(ItemID soulStone, int left) const;  // of the next one, while so many are left
};

}  // namespace game
