#include "game/catalogue/offers/CashShop.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "game/core/Products.h"
#include "game/progress/StoryModeData.h"
#include "game/save/DataManager.h"

namespace game {

static const TablesAt<WSCashShopInfo> table("offers/cashShop", [](const WSCashShopInfo& shop) {
    const auto check = [](const WSDiamondPack& pack) {
        if (!std::ranges::count(ProductNames(), pack.packageId))
            LogError("assets/tables/offers/cashShop.json: the shop has no product " + pack.packageId);
    };
    std::ranges::for_each(shop.diamondPacks, check);
    std::ranges::for_each(shop.weeklyPacks, check);
});

int WSGoldPack::Gold() const { return GoldAt(DataManager::Instance().storyModeData->currentMap); }

int WSGoldPack::GoldAt(int map) const {
    const auto found =
        std::ranges::find_if(growth, [&](const Growth& row) { return row.from <= map && map <= row.to; });
    if (found == growth.end() || stageRatio == 0) return basicGold;
    return basicGold + static_cast<int>(std::floor(found->gold * static_cast<float>(map / stageRatio)));
}

}  // namespace game
