/*
 * Fills a row's cells with the rewards of one pack and loads the shop item on the same object with
 * its price. PriceOf picks the way of paying, and a pack that costs a video also gets a prompt
 * made from its id. Whether it can still be had and the giving itself are left to closures, which
 * the shop item keeps along with the shared offer.
 */
#include "game/ui/menu/offers/SpecialOfferRow.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "game/core/AudioManager.h"
#include "game/player/progress/shop/offers/OfferMaker.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"
#include "game/player/services/IAPManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/buying/ShopItemUi.h"
#include "game/ui/popups/ShowRewards.h"

namespace game {

DESCRIBE(SpecialOfferRow) { AUTHORED(cells); }

PriceInfo SpecialOfferRow::PriceOf(const WSSpecialOfferPackItem& pack) {
    const auto* item = SpecialOfferPackInfos::Instance().GetItem(pack.packageId);
    if (!item) return {.currency = PriceInfo::Currency::none};
    // Asked before the store's price, so that a gift needs no price there; the other way round,
    // one without a price would end as none.
    if (item->isAds) return {.currency = PriceInfo::Currency::ads};
    if (IAPManager::LocalizedPriceStringForProduct(pack.packageId).empty())
        return {.currency = PriceInfo::Currency::none};
    return {.packId = pack.packageId, .currency = PriceInfo::Currency::iap};
}

void SpecialOfferRow::GiveForVideo(WSSpecialOfferPack& offer, const std::string& packageId) {
    const Received given = ReceiveFreePack(offer, packageId);
    // On any other answer nothing is saved, played or shown.
    if (given.answer != Received::Answer::Given) return;
    DataManager::Save();
    AudioManager::PlaySound("shopDiamond");
    World::Current().routines.Start(ShowRewards(given));
    const auto gift = std::ranges::find(offer.packs, packageId, &WSSpecialOfferPackItem::packageId);
    if (!UnpackOffer(gift->rewards).letters.empty())
        PopupManager::Instance().CreateToast(Texts::Of("UI/checkMailBox"));
}

void SpecialOfferRow::SetData(const Offer& offer, const WSSpecialOfferPackItem& pack,
                              std::function<void()> onBought) {
    const std::vector<WSRewardData> rewards = pack.rewards;
    // The template fixes the number of cells: of four cells, two rewards fill 0 and 1 and hide 2
    // and 3, while a fifth reward would have no cell.
    for (size_t i = 0; i < cells->ChildCount(); ++i) {
        const bool isThere = i < rewards.size();
        cells->Child(i).SetActive(isThere);
        if (isThere) cells->Child(i).Get<RewardCellController>().SetData(rewards[i]);
    }
    const PriceInfo price = PriceOf(pack);
    auto& shop = GetObject().Get<ShopItemUi>();
    // The closures copy the id and share the offer rather than refer to pack, which need not live
    // as long as they do.
    shop.Load({.priceInfo = price,
               .prompt = price.currency == PriceInfo::Currency::ads ? "special_offer_" + pack.packageId : "",
               .isOn = [offer, id = pack.packageId] { return IsOnOffer(*offer, id); },
               .give = [offer, id = pack.packageId] { GiveForVideo(*offer, id); }});
    shop.onBuySuccess.Set(this, [=](const ShopItemData&) {
        if (onBought) onBought();
    });
}

}  // namespace game
