#include "game/ui/run/revive/ReviveOffersController.h"

#include "engine/motion/Looks.h"
#include "engine/ui/RowList.h"
#include "game/core/DateTimeHelper.h"
#include "game/net/WebserviceHelper.h"
#include "game/progress/shop/OfferMaker.h"
#include "game/save/Wallet.h"
#include "game/services/IAPManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/buying/ShopItemUi.h"
#include "game/ui/popups/ShowRewards.h"

namespace game {

DESCRIBE(ReviveOffersController) { AUTHORED(rows); }

// Gifts cost a video; what the shop of the device doesn't sell can't be had.
static PriceInfo PriceOf(const WSSpecialOfferPackItem& pack) {
    const auto* item = SpecialOfferPackInfos::Instance().GetItem(pack.packageId);
    if (!item || item->isAds) return {.currency = PriceInfo::Currency::ads};
    if (IAPManager::LocalizedPriceStringForProduct(pack.packageId).empty())
        return {.currency = PriceInfo::Currency::none};
    return {.packId = pack.packageId, .currency = PriceInfo::Currency::iap};
}

void ReviveOffersController::CheckToShowSpecialPack() {
    WebserviceHelper::GetHomeScreenData().Then(this, [this](const WSReply<WSHomeScreenResponse>& news) {
        packs.clear();
        if (!news) return;
        for (const auto& offer : news->specialOffers) {
            const bool isForPilots = offer->type == SpecialOfferPackType::Starter ||
                                     offer->type == SpecialOfferPackType::PlayGameOffer;
            if (!isForPilots || offer->expireTime <= DateTimeHelper::GetTimeNow()) continue;
            for (const WSSpecialOfferPackItem& pack : offer->packs)
                if (const PriceInfo price = PriceOf(pack);
                    price.currency != PriceInfo::Currency::none && !offer->IsBoughtPack(pack.packageId))
                    packs.push_back({offer, pack, price});
        }
        List();
        if (packs.empty()) return;
        GetObject().SetLocalScale(0);
        ScaleTo(*this, 1, 0.3f).Ease(Ease::OutBack).RealTime();
    });
}

void ReviveOffersController::List() {
    GetObject().SetActive(!packs.empty());
    rows->Show(packs.size(), [this](Object& row, size_t i) { Load(row, packs[i]); });
}

void ReviveOffersController::Load(Object& row, const Sold& sold) {
    Object& cells = *row.FindDescendant("cells");
    for (size_t i = 0; i < cells.ChildCount(); ++i) {
        const bool isThere = i < sold.pack.rewards.size();
        cells.Child(i).SetActive(isThere);
        if (isThere) cells.Child(i).Get<RewardCellController>().SetData(sold.pack.rewards[i]);
    }
    auto& shop = row.Get<ShopItemUi>();
    shop.Load({.priceInfo = sold.price, .prompt = "special_offer"});
    shop.onBuySuccess.Set(this, [this, sold](const ShopItemData&) { StartRoutine(Give(sold)); });
}

// What was paid for with money has come with the purchase.
Routine ReviveOffersController::Give(Sold sold) {
    std::vector<WSRewardData> given;
    if (sold.price.currency == PriceInfo::Currency::ads)
        given = ReceiveReward(sold.pack.rewards, [&] { return TakePack(*sold.offer, sold.pack.packageId); });
    std::erase_if(packs, [&](const Sold& other) { return other.pack.packageId == sold.pack.packageId; });
    List();
    co_await ShowRewards(given);
}

}  // namespace game
