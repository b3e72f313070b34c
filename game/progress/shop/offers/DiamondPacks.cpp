/*
 * Works out how many diamonds a pack gives or costs while events run, and declares two kinds of
 * products, each with a function that turns a product's name into a parcel. A diamond pack takes
 * its amount from DiamondsIn, doubles it where DoubleFirstBuyDiamond agrees, and tells that event
 * of the purchase. A weekly pack sends its diamonds as letters instead and starts the matching
 * pack in the shop data of DataManager.
 */
#include "game/progress/shop/offers/DiamondPacks.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/catalogue/offers/Products.h"
#include "game/progress/events/EventDetails.h"
#include "game/progress/events/LiveEvents.h"
#include "game/progress/events/MetaEvents.h"
#include "game/progress/events/PiggyBanks.h"
#include "game/progress/shop/offers/StoreOffers.h"
#include "game/save/DataManager.h"
#include "game/services/Product.h"

namespace game {

bool DoubleFirstBuyDiamond(std::string_view packId) {
    const auto& event = DataManager::Instance().firstDiamondsEvent;
    return event && event->HasStarted() && event->IsStillActive() && event->CanBuyX2(packId);
}

int DiamondsIn(const WSDiamondPack& pack) {
    const int diamonds = pack.Diamonds();
    const auto& event = DataManager::Instance().moreDiamondsEvent;
    if (!event || !event->IsOn()) return diamonds;
    // Rounded up: 99 diamonds with 20 percent more are 118.8, so 119.
    return static_cast<int>(
        std::ceil((100 + event->percentDiamondBonus) * static_cast<float>(diamonds) / 100));
}

int DiamondsFor(const WSWingPack& pack) {
    const auto event = LiveEvents::GetAvailableMetaEventWithType(IEventData::Type::MetaEvent_03);
    WSEventMeta_03_Data told;
    // Without a running event, or when its text can't be read, told keeps its defaults.
    if (event && event->IsOn())
        Guarded("reading an event that makes stamina cheaper",
                [&] { told = FromJson<WSEventMeta_03_Data>(event->jsonData); });
    // The clamp keeps the price between nothing and the full one, whatever the event says. This is
    // rounded up as well: 15 percent off 50 is 42.5, so 43.
    const float off = std::clamp(told.percentDiamondDecrease, 0.0f, 100.0f);
    return static_cast<int>(std::ceil((100 - off) * static_cast<float>(pack.diamond) / 100));
}

template <class Pack>
static Product::Names ProductsIn(const std::vector<Pack>& packs) {
    Product::Names names;
    for (const Pack& pack : packs) names.push_back(pack.packageId);
    return names;
}

// For the first time twice as many, where an event says so.
static const Product diamondPacks([] { return ProductsIn(WSCashShopInfo::Instance().diamondPacks); },
                                  [](const std::string& name) -> Parcel {
                                      // The result is dereferenced at once, so the name has to be
                                      // one of those that ProductsIn lists.
                                      const WSDiamondPack& pack =
                                          *std::ranges::find(WSCashShopInfo::Instance().diamondPacks, name,
                                                             &WSDiamondPack::packageId);
                                      int diamonds = DiamondsIn(pack);
                                      // The event is asked before BoughtPack tells it of this
                                      // purchase. Doubling comes after the rounding in DiamondsIn:
                                      // 60 with 12 percent more are 68 and then 136, not 135.
                                      if (const std::string productId = ProductId(name);
                                          DoubleFirstBuyDiamond(productId)) {
                                          DataManager::Instance().firstDiamondsEvent->BoughtPack(productId);
                                          diamonds *= 2;
                                      }
                                      Parcel parcel{.rewards = WithVipBonus(pack.rewards)};
                                      // Comes after WithVipBonus, so the amount worked out above
                                      // replaces whatever the diamonds had by then.
                                      for (WSRewardData& reward : parcel.rewards)
                                          if (reward.item && reward.item->infoId == ItemID::diamond)
                                              reward.item->quantity = diamonds;
                                      return parcel;
                                  });

// Packs that run for a time: a letter for each of its days, and whatever else is in it at once.
static const Product weeklyPacks([] { return ProductsIn(WSCashShopInfo::Instance().weeklyPacks); },
                                 [](const std::string& name) -> Parcel {
                                     const WeeklyPackInfo& pack =
                                         *std::ranges::find(WSCashShopInfo::Instance().weeklyPacks, name,
                                                            &WeeklyPackInfo::packageId);
                                     Parcel parcel{.rewards = WithVipBonus(pack.rewards)};
                                     // These diamonds come by letter below; left in, they would be
                                     // paid once more.
                                     std::erase_if(parcel.rewards, [](const WSRewardData& reward) {
                                         return reward.item && reward.item->infoId == ItemID::diamond;
                                     });
                                     // A pack of 7 days with 50 diamonds makes seven letters of
                                     // 50.
                                     for (int day = 0; day < pack.DurationInDay(); ++day)
                                         parcel.letters.emplace_back(ItemID::diamond, pack.Diamonds());
                                     // Also for who hasn't looked into the shop since the game began.
                                     WSGetCashShopDataResponse& shop = *DataManager::Instance().cashShopData;
                                     // Has to come before the loop, which can only begin packs
                                     // that are already in specialPacks.
                                     shop.InitSpecialPackIfNeeded();
                                     for (WSSpecialPack& running : shop.specialPacks)
                                         if (running.packageId == name) running.Begin();
                                     return parcel;
                                 });

}  // namespace game
