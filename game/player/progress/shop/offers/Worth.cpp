/*
 * Compares what a pack holds with what it costs, both in diamonds: contents by the season pass
 * table of values, cost by the VIP points in the pack.
 */
#include "game/player/progress/shop/offers/Worth.h"

#include <algorithm>

#include "game/catalogue/offers/CashShop.h"
#include "game/player/progress/missions/SeasonPassRewardList.h"

namespace game {

float WorthOf(ItemID item, int quantity) {
    const auto& values = SeasonPassRewardList::Instance().dataValues;
    const auto found = std::ranges::find(values, item, &PairValue::id);
    return found == values.end() ? 0 : found->value * static_cast<float>(quantity);
}

float WorthOf(const std::vector<WSRewardData>& rewards) {
    float worth = 0;
    for (const WSRewardData& reward : rewards)
        if (reward.item) worth += WorthOf(reward.item->infoId, reward.item->quantity);
    return worth;
}

static int VipPointsIn(const std::vector<WSRewardData>& rewards) {
    int points = 0;
    for (const WSRewardData& reward : rewards)
        if (reward.item && reward.item->infoId == ItemID::vipPoint) points += reward.item->quantity;
    return points;
}

// By the largest pack that costs no more.
float DiamondsForPriceOf(int vipPoints) {
    float diamonds = 0;
    int most = 0;
    for (const WSDiamondPack& pack : WSCashShopInfo::Instance().diamondPacks) {
        const int points = VipPointsIn(pack.rewards);
        // With packs of 10, 50 and 100 points, 60 points choose 50. The first pack with points is
        // taken even if too large, so 5 points still get a rate, from 10. Packs without points
        // never reach the division.
        if (points <= most || (points > vipPoints && most > 0)) continue;
        most = points;
        diamonds = static_cast<float>(pack.Diamonds() * vipPoints) / static_cast<float>(points);
    }
    return diamonds;
}

int SalePercentOf(const std::vector<WSRewardData>& pack) {
    const float worth = WorthOf(pack), price = DiamondsForPriceOf(VipPointsIn(pack));
    // Worth 1000 at a price of 750 gives 25, with fractions cut off. Without VIP points there is
    // no price, and no sale.
    return price > 0 && worth > price ? static_cast<int>(100 * (1 - price / worth)) : 0;
}

}  // namespace game
