/*
 * Sells the packs of the shop's rows and replaces the rows with new ones. Buy and Refresh both
 * hand Agreed a check, a call to the service and a function that changes the player's data. The
 * rows, their remaining packs and the time of the next free refresh are shared through
 * ShopToday(). PriceOf and PackOf work out the terms for display as well as for the purchase, so
 * the two agree as long as row and events stay the same.
 */
#include "game/player/progress/shop/DailyShop.h"

#include <algorithm>

#include "game/catalogue/Terms.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/LogEvent.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/shop/DailyShopInfo.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/save/Agreed.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"

namespace game::DailyShop {

// ---- buying

PriceInfo PriceOf(size_t row) {
    // A row out of range throws here, unlike in CheckBuying, which reports it. NextPack indexes
    // listPrices and listItems alike, so both lists must keep the same order and length.
    const DailyShopItemData& offer = ShopToday().items.at(row);
    PriceInfo price = offer.listPrices.at(offer.NextPack());
    // The event lowers a copy; the row itself keeps its list price.
    price.price = ByEvent(price.price, DataManager::Instance().lowerPricesEvent,
                          &LowerPricesEvent::percentDecreaseDailyShop);
    return price;
}

WSRewardData PackOf(size_t row) {
    const DailyShopItemData& offer = ShopToday().items.at(row);
    WSRewardData pack = offer.listItems.at(offer.NextPack());
    // Only gold that costs diamonds gets the event's bonus. The currency decides, and the discount
    // in PriceOf leaves that untouched.
    const bool isForDiamonds = PriceOf(row).currency == PriceInfo::Currency::diamond;
    if (isForDiamonds && pack.item && pack.item->infoId == ItemID::gold)
        pack.item->quantity = ByEvent(pack.item->quantity, DataManager::Instance().moreGoldEvent,
                                      &MoreGoldEvent::percentGoldBonus);
    return pack;
}

static Status CheckBuying(size_t row) {
    // The order matters: the row must exist before it is indexed, and must have a pack left before
    // NextPack is used to look one up.
    if (row >= ShopToday().items.size()) return Status::NotThere;
    const DailyShopItemData& offer = ShopToday().items[row];
    if (offer.numberOfPacks < 1) return Status::SoldOut;
    return CanBeGiven(offer.listItems.at(offer.NextPack())) ? Status::Successful : Status::NotThere;
}

// The super bonus favours whatever players buy parts of.
static void Count(const WSRewardData& bought) {
    // Called once the pack has been paid for and given. The pack must hold an item, a pet or
    // equipment, since the log entry takes the equipment when the other two are missing.
    auto& reports = ProgressReports::Current();
    reports.onMissionValue(MissionValueType::BuyInDailyShop, 1);
    LogEvent("daily_shop_buy", {{"item_type", bought.item  ? NameOf(bought.item->infoId)
                                              : bought.pet ? NameOf(bought.pet->petType)
                                                           : NameOf(bought.equipment->infoId)}});
    // Pets and equipment are done here; what follows concerns soul stones and pet shards.
    if (!bought.item) return;
    const auto& [item, quantity] = std::pair(bought.item->infoId, bought.item->quantity);
    if (ItemTypeForId(item) == ItemType::MountSoulStone) {
        // The mission rises by 1 for each purchase, however many stones the pack holds, while the
        // history gets the full quantity.
        reports.onMissionValue(MissionValueType::BuySoulstone, 1);
        ShopToday().LogBuyMountSoulstoneHistory(MountTypeFromItemId(item), quantity);
    } else if (ItemTypeForId(item) == ItemType::PetShard) {
        ShopToday().LogBuyPetShardHistory(PetTypeFromItemId(item), quantity);
    }
}

Request<Bought> Buy(size_t row) {
    return Agreed([=] { return Bought{CheckBuying(row)}; }, {},
                  [=] { return WebserviceHelper::BuyDailyShop(row); },
                  [=](Bought& bought, const auto&) {
                      DailyShopItemData& offer = ShopToday().items[row];
                      // Taken before the payment lowers numberOfPacks, so that what is given and
                      // counted is the pack that was on sale.
                      const WSRewardData pack = PackOf(row);
                      // Payment happens inside ReceiveReward, through this callback. The bool
                      // counts as 1 or 0, so a refused payment leaves the number of packs as it
                      // was.
                      const Received given = ReceiveReward({pack}, [&] {
                          const bool isPaid = ConsumeCash(PriceOf(row));
                          offer.numberOfPacks -= isPaid;
                          return isPaid;
                      });
                      if (given.answer != Received::Answer::Given) {
                          bought.status = Status::NotEnoughMoney;
                          return;
                      }
                      bought.rewards = given;
                      Count(pack);
                  });
}

// ---- new rows

RefreshPrice PriceOfRefresh() {
    // The free refresh comes first, so a perk isn't spent while one is due. The exact moment of
    // refreshTime already counts as free.
    if (ShopToday().refreshTime <= DateTimeHelper::GetTimeNow()) return RefreshPrice::Free;
    return Player().CanUseDailyRefreshPerk() ? RefreshPrice::Perk : RefreshPrice::Diamonds;
}

// Before others are drawn: whoever can't pay would know them.
static Status CheckRefresh() {
    const bool isPossible =
        PriceOfRefresh() != RefreshPrice::Diamonds || CanBuyWithPrice(DailyShopInfo::Instance().refreshPrice);
    return isPossible ? Status::Successful : Status::NotEnoughMoney;
}

Request<Refreshed> Refresh() {
    return Agreed([] { return Refreshed{CheckRefresh()}; }, {}, WebserviceHelper::RefreshDailyShop,
                  [](Refreshed& refreshed, const auto&) {
                      const DailyShopInfo& info = DailyShopInfo::Instance();
                      // Drawn before anything is paid: if no row comes out, the player keeps the
                      // old rows, the money and the perk.
                      auto rows = info.GenerateListDailyItemData();
                      if (rows.empty()) {
                          refreshed.status = Status::Unknown;
                          return;
                      }
                      // Asked once and kept, because setting refreshTime below would change the
                      // answer, and the log still needs it.
                      const RefreshPrice price = PriceOfRefresh();
                      // Only a free refresh moves the clock; one paid by perk or diamonds leaves
                      // the next free one where it was. With the default of 28800 seconds, a free
                      // refresh at 10:00 makes the next one due at 18:00.
                      if (price == RefreshPrice::Free)
                          ShopToday().refreshTime =
                              DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(info.refreshFreeTimeLeft);
                      else if (price == RefreshPrice::Perk)
                          Player().UseFreeDailyRefresh();
                      else
                          ConsumeCash(info.refreshPrice);
                      // Indexed by RefreshPrice, so the order must stay Free, Perk, Diamonds.
                      static constexpr const char* told[] = {"free", "perk", "diamond"};
                      LogEvent("daily_shop_refresh", {{"pay_type", told[static_cast<size_t>(price)]}});
                      ShopToday().items = std::move(rows);
                      DataManager::Save();
                  });
}

}  // namespace game::DailyShop
