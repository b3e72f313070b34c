/*
 * Leads a tap on the buy button to a sale or a refusal. Load keeps the data and gives its price to
 * the button, whose onBuy brings that price back to OnClickBuy. There the currency decides the
 * way, and the screen hears of the outcome through onBuySuccess or onBuyFailed. Videos and
 * payments answer later, so their callbacks carry a copy of the data instead of reading the row
 * again.
 */
#include "game/ui/menu/buying/ShopItemUi.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"
#include "game/player/services/IAPManager.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/buying/ShopBuyButton.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

using enum PriceInfo::Currency;

DESCRIBE(ShopItemUi) { AUTHORED(showPopupBuyIfNotEnough, shopBuyButton, icon, quantityText, prefixQuantity); }

void ShopItemUi::OnCreated() {
    shopBuyButton->onBuy.Add(this, [this](const PriceInfo& price) { OnClickBuy(price); });
}

void ShopItemUi::OnReturned() {
    onBuySuccess.EndLife();
    onBuyFailed.EndLife();
}

void ShopItemUi::Load(ShopItemData data) {
    shopItemData = std::move(data);
    shopBuyButton->Load(shopItemData.priceInfo, shopItemData.oldPriceInfo);
    if (shopItemData.priceInfo.currency == ads) QVAdsHelper::Instance().IsRewaredReady();  // or loads one
    // A row may lack either of these. Without an overrideIcon, the icon keeps the picture it has.
    if (quantityText) quantityText->SetText(WithPrefix(shopItemData.quantity));
    if (icon && shopItemData.overrideIcon) icon->Show(shopItemData.overrideIcon);
}

std::string ShopItemUi::WithPrefix(int quantity) const { return prefixQuantity + Format("{0:N0}", quantity); }

// What the row sells may change while a video runs or a store is asked: what counts is what was tapped.
void ShopItemUi::OnClickBuy(const PriceInfo& price) {
    const ShopItemData data = shopItemData;
    if (data.isOn && !data.isOn()) {
        PopupManager::Instance().CreateToast(Texts::Of("Offer/Ended"));
        // Raises the event directly and not through HandleBuyFailed, which could offer more of the
        // currency for something that is no longer sold.
        return onBuyFailed(data, "it has ended");
    }
    switch (price.currency) {
        case none:
            // Without a currency there is no sale: neither event is raised.
            return;
        case free:
            return HandleBuySucess(data);
        case ads: {
            const std::string shelf =
                Format("shop_ad_{0}_{1}", NameOf(data.itemId), static_cast<int>(data.quantity));
            // Two steps with different lives: the first gives what the video paid for and hangs on
            // the DataManager, so it works without the row. The second is bound to the row and
            // tells its screen.
            return QVAdsHelper::WatchFor(data.prompt.empty() ? shelf : data.prompt)
                .Then(DataManager::Life(),
                      [give = data.give](bool watched) {
                          if (watched && give) give();
                          return watched;
                      })
                .Then(this, [this, data](bool watched) {
                    // A video that wasn't watched to its end raises neither event.
                    if (watched) HandleBuySucess(data);
                });
        }
        case iap:
            return IAPManager::Instance()
                .InitiatePurchase(price.packId, !data.prompt.empty())
                .Then(this, [this, data](const IAPManager::Outcome& bought) {
                    bought ? HandleBuySucess(data) : HandleBuyFailed(data, bought.failure);
                });
        default:
            if (CanBuyWithPrice(price)) return HandleBuySucess(data);
            HandleBuyFailed(data, "insufficient balance");
    }
}

void ShopItemUi::HandleBuySucess(const ShopItemData& data) {
    // The listeners come before the save, so that what they give at once is saved with it.
    onBuySuccess(data);
    DataManager::Save();
}

void ShopItemUi::HandleBuyFailed(const ShopItemData& data, const std::string& message) {
    // Only a currency from the balance leads to the offer of more; a failed payment in real money
    // doesn't. The event follows in both cases.
    if (showPopupBuyIfNotEnough && IsFromBalance(data.priceInfo.currency)) AskForMore(data.priceInfo);
    onBuyFailed(data, message);
}

}  // namespace game
