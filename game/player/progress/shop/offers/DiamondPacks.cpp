/*
 * Works out how many diamonds a pack brings today, and defines two products: packs that give their
 * diamonds at once, and packs that spread them over days. An amount passes through DiamondsIn,
 * which adds the event's percentage, and then DiamondsOnSale, which may double it. The events lie
 * in DataManager, and a purchase notes there that a pack's doubling is used up. Packs that run for
 * days keep their state in CashShop(), and their daily diamonds in the inventory.
 */
#include "game/player/progress/shop/offers/DiamondPacks.h"

#include <algorithm>
#include <cmath>

#include "game/catalogue/offers/Products.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/services/Product.h"

namespace game {

// Wants the full product ID, not the short packageId, so callers pass the latter through ProductId
// first. Without an event the answer is false.
bool DoubleFirstBuyDiamond(std::string_view packId) {
    const auto& event = DataManager::Instance().firstDiamondsEvent;
    return event && event->HasStarted() && event->IsStillActive() && event->CanBuyX2(packId);
}

int DiamondsIn(const WSDiamondPack& pack) {
    return ByEvent(pack.Diamonds(), DataManager::Instance().moreDiamondsEvent,
                   &MoreDiamondsEvent::percentDiamondBonus);
}

// Serves both kinds of packs, since it needs nothing of them but packageId. The names are the
// short ones.
template <class Pack>
static Product::Names ProductsIn(const std::vector<Pack>& packs) {
    Product::Names names;
    for (const Pack& pack : packs) names.push_back(pack.packageId);
    return names;
}

// The doubling applies to the sum that already has the event's share in it: if DiamondsIn gives
// 120, 240 are on sale.
int DiamondsOnSale(const WSDiamondPack& pack) {
    return DiamondsIn(pack) * (DoubleFirstBuyDiamond(ProductId(pack.packageId)) ? 2 : 1);
}

// Takes the best rate among packs that bring no more points than asked for, leaving events out.
// With 100 diamonds for 10 points and 600 for 50, 40 points give 400, as the second pack is too
// big; 60 points give 720. If no pack is small enough the result is 0. Packs without points are
// passed over, which also avoids a division by zero.
int DiamondsForTheSame(int vipPoints) {
    float perPoint = 0;
    for (const WSDiamondPack& pack : WSCashShopInfo::Instance().diamondPacks)
        if (const int points = Parcel{.rewards = pack.rewards}.CountOf(ItemID::vipPoint);
            points > 0 && points <= vipPoints)
            perPoint = std::max(perPoint, static_cast<float>(pack.Diamonds()) / static_cast<float>(points));
    return static_cast<int>(std::round(perPoint * static_cast<float>(vipPoints)));
}

// For the first time twice as many, where an event says so.
static const Product diamondPacks([] { return ProductsIn(WSCashShopInfo::Instance().diamondPacks); },
                                  [](const std::string& name) {
                                      const WSDiamondPack& pack =
                                          *std::ranges::find(WSCashShopInfo::Instance().diamondPacks, name,
                                                             &WSDiamondPack::packageId);
                                      // A copy, so that today's amount never gets into the shop's
                                      // table, where it would be raised again the next time.
                                      auto rewards = pack.rewards;
                                      for (WSRewardData& reward : rewards)
                                          if (reward.item && reward.item->infoId == ItemID::diamond)
                                              reward.item->quantity = DiamondsOnSale(pack);
                                      return rewards;
                                  },
                                  [](const std::string& name, const Product::Rewards& shown) -> Parcel {
                                      // Uses up the doubling for this pack. The rewards in hand
                                      // were worked out before, so this purchase keeps its double
                                      // amount and only later ones go without.
                                      if (const std::string productId = ProductId(name);
                                          DoubleFirstBuyDiamond(productId))
                                          DataManager::Instance().firstDiamondsEvent->BoughtPack(productId);
                                      return {.rewards = shown};
                                  });

// The name has to be in the shop's table; the reference points into that table.
static const WeeklyPackInfo& PeriodOf(const std::string& name) {
    return *std::ranges::find(WSCashShopInfo::Instance().weeklyPacks, name, &WeeklyPackInfo::packageId);
}

// The first letter is there at once, and one more with each new day.
static void BringDaily(const std::string& pack, const WSRewardData& diamonds, Parcel& parcel) {
    parcel.letters.push_back(diamonds);
    // Today counts as the first day, hence one less: a pack of 7 days bought on the 1st is dated
    // the 7th.
    const TimeSpan daysAfterToday = TimeSpan::Days(PeriodOf(pack).DurationInDay() - 1);
    // The quantity is what one day brings, not the sum of all days; the date and the pack's name
    // are kept with it.
    InventoryData::AddStackableItem(ItemID::DailyDiamond, diamonds.item->quantity,
                                    {DateTimeHelper::GetTimeNow().Date() + daysAfterToday, pack});
}

// Packs that run for a time: a letter on each of its days, and whatever else is in it at once.
static const Product weeklyPacks([] { return ProductsIn(WSCashShopInfo::Instance().weeklyPacks); },
                                 [](const std::string& name) { return PeriodOf(name).rewards; },
                                 [](const std::string& name, const Product::Rewards& shown) -> Parcel {
                                     Parcel parcel;
                                     // Only diamonds are spread over the days. Everything else
                                     // goes into the parcel's rewards unchanged.
                                     for (const WSRewardData& reward : shown)
                                         if (reward.item && reward.item->infoId == ItemID::diamond)
                                             BringDaily(name, reward, parcel);
                                         else
                                             parcel.rewards.push_back(reward);
                                     // Also for who hasn't looked into the shop since the game began.
                                     WSGetCashShopDataResponse& shop = CashShop();
                                     shop.InitSpecialPackIfNeeded();
                                     // Starts the pack's time, which the last function below goes
                                     // by.
                                     for (WSSpecialPack& running : shop.specialPacks)
                                         if (running.packageId == name) running.Begin();
                                     return parcel;
                                 },
                                 [](const std::string& name) {
                                     const auto& packs = CashShop().specialPacks;
                                     const auto pack =
                                         std::ranges::find(packs, name, &WSSpecialPack::packageId);
                                     // True only while the pack's time runs and it isn't
                                     // subscribed. Once the time is over, or if the shop has no
                                     // such pack, it is false again.
                                     return pack != packs.end() && !pack->isSubscribed &&
                                            pack->expireTime > DateTimeHelper::GetTimeNow();
                                 });

}  // namespace game
