/*
 * Looks a product up by its id, adds up the VIP points among its rewards and turns them into a
 * price to show. PriceInPlayMoney asks PointsOf, which searches one kind of offer after another
 * and answers with the first match, with PointsIn where the rewards are a list. The piggy banks
 * are looked at last, and only once the save's DataManager is there.
 */
#include "game/app/developer/PlayPrices.h"

#include "engine/base/Format.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/offers/ChapterPackInfo.h"
#include "game/catalogue/offers/PremiumCardInfo.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/offers/SpecialOffers.h"
#include "game/core/Table.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/missions/SeasonPassRewardList.h"
#include "game/player/save/DataManager.h"

namespace game {

static int PointsIn(const std::vector<WSRewardData>& rewards) {
    int points = 0;
    for (const WSRewardData& reward : rewards)
        if (reward.item && reward.item->infoId == ItemID::vipPoint) points += reward.item->quantity;
    return points;
}

// 0 for what brings none.
static int PointsOf(const std::string& productId) {
    const WSCashShopInfo& shop = WSCashShopInfo::Instance();
    for (const WSDiamondPack& pack : shop.diamondPacks)
        if (ProductId(pack.packageId) == productId) return PointsIn(pack.rewards);
    for (const WeeklyPackInfo& pack : shop.weeklyPacks)
        if (ProductId(pack.packageId) == productId) return PointsIn(pack.rewards);
    if (const auto* offer = SpecialOfferPackInfos::Instance().GetItem(productId))
        return PointsIn(offer->rewards);
    for (const ChapterPackInfo& pack : ChapterPackInfoList::Instance().ChapterPackInfos())
        if (pack.FullPackId() == productId) return PointsIn(pack.rewards);
    // A matching card without VIP points doesn't end the search: the loops go on, and unless
    // something later matches the answer is 0.
    for (const PremiumCardInfo& card : Table<DOPremiumCardInfo>("offers/premiumCards").cardInfos)
        if (ProductId(card.iapPackId) == productId)
            for (const WSItemNum& reward : card.rewards)
                if (reward.itemId == ItemID::vipPoint) return reward.quantity;
    const SeasonPassRewardList& season = SeasonPassRewardList::Instance();
    if (productId == ProductId("seasonpass")) return season.vipPointSeasonPass;
    if (productId == ProductId("seasonpass2")) return season.vipPointSeasonPassSuper;
    if (!DataManager::IsInited()) return 0;
    if (const auto& bank = DataManager::Instance().piggyBankEvent)
        for (const PiggyConfigData& level : bank->listConfigs)
            if (level.iapPackId == productId) return level.vipPoint;
    for (const auto& bank : DataManager::Instance().stagePiggyBanks)
        if (bank->iapPackId == productId) return bank->vipPoint;
    return 0;
}

std::string PriceInPlayMoney(const std::string& productId) {
    const int points = PointsOf(productId);
    // Points are rounded up to whole euros, and one euro is taken off for the .99: 25 points give
    // 29 / 5 - 1 = 4, so €4.99, and 26 give €5.99. What has no points costs €4.99 too.
    return Format("€{0}.99", points > 0 ? (points + 4) / 5 - 1 : 4);
}

}  // namespace game
