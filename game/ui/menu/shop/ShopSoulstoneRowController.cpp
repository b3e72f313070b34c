/*
 * Fills one place on the counter from an offer, the pack that is next and today's price. The
 * purchase data goes to the base class through Load, the looks to the cell and the label, and a
 * sold out offer swaps the thing for its sold sign.
 */
#include "game/ui/menu/shop/ShopSoulstoneRowController.h"

#include "engine/base/Format.h"
#include "engine/ui/Label.h"
#include "game/catalogue/rewards/NameOfReward.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/ShopBuyButton.h"

namespace game {

DESCRIBE(ShopSoulstoneRowController) { AUTHORED(cell, txtName, sold, thing); }

void ShopSoulstoneRowController::Show(const DailyShopItemData& offer, const WSRewardData& pack,
                                      const PriceInfo& price) {
    // The list price of this same pack, to compare with today's: only when the two differ is it
    // handed on as the old price.
    const PriceInfo& usual = offer.listPrices.at(offer.NextPack());
    Load({.itemId = pack.item ? pack.item->infoId : ItemID::none,
          .quantity = pack.item ? pack.item->quantity : 1,
          .priceInfo = price,
          .oldPriceInfo = usual.price != price.price ? std::optional(usual) : std::nullopt,
          .prompt = "shop_daily"});
    std::string name = NameOfReward(pack);
    // Counts what is left: with 2 of 3 packs to go the name ends in (2).
    if (offer.maxPacks > 1) name += Format(" <color=#FFFB45>({0})</color>", offer.numberOfPacks);
    txtName->SetText(name);
    cell->SetData(pack, false, true);
    cell->DisableFrame();
    const bool isSold = offer.numberOfPacks < 1;
    sold->SetActive(isSold);
    thing->SetActive(!isSold);
    txtName->GetObject().SetActive(!isSold);
    GetObject().FindBelow<ShopBuyButton>()->GetObject().SetActive(!isSold);
    // An offer paid with a video is a gift only while a video is ready, so the badge depends on
    // when this was last shown.
    const bool isGift =
        price.currency == PriceInfo::Currency::free ||
        (price.currency == PriceInfo::Currency::ads && QVAdsHelper::Instance().IsRewaredReady());
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(GetObject(), {.green = isGift && !isSold}, false, {.isSmall = true});
}

}  // namespace game
