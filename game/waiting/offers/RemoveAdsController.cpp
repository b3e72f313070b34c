/*
 * Runs a popup that sells one fixed pack of diamonds. Show opens it and fills it once; after that
 * Refresh runs again whenever the store becomes ready or a pending state changes. A successful
 * purchase closes it.
 */
#include "game/waiting/offers/RemoveAdsController.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/offers/Products.h"
#include "game/player/services/IAPManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(RemoveAdsController) { AUTHORED(txtDiamond, txtPrice, buy, buttonBack); }

static constexpr const char* sold = "pack2";

void RemoveAdsController::Show() {
    PopupManager::Instance().Open<RemoveAdsController>("waiting/offers/remove-ads").Refresh();
}

void RemoveAdsController::OnCreated() {
    // The button always asks for the same product whose price and amount Refresh shows, as both go
    // by the one constant.
    buy->tapped.Add(this, [] { IAPManager::Instance().InitiatePurchase(ProductId(sold), true); });
    buttonBack->tapped.Add(this, [this] { Close(); });
}

// Whatever was bought: there are no more ads.
void RemoveAdsController::OnEnabled() {
    IPopupController::OnEnabled();
    IAPManager& store = IAPManager::Instance();
    store.onPurchaseSuccess.Set(this, [this](const std::string&) { Close(); });
    store.onInitSuccess.Set(this, [this] { Refresh(); });
    store.onPendingChanged.Set(this, [this] { Refresh(); });
    // Comes last, so that the handlers are in place before the store can report.
    store.InitializePurchasing();
}

void RemoveAdsController::Refresh() {
    const auto& packs = WSCashShopInfo::Instance().diamondPacks;
    const auto pack = std::ranges::find(packs, sold, &WSDiamondPack::packageId);
    // A pack that the shop does not list shows an amount of 0.
    txtDiamond->SetText(Format("{0:N0}", pack == packs.end() ? 0 : pack->Diamonds()));
    const std::string price = IAPManager::PriceOrWait(ProductId(sold));
    const bool waits = IAPManager::Instance().IsPending(ProductId(sold));
    // While the purchase is pending, the text of PriceOrWait stands alone, without the phrase
    // around it, and the button is blocked against a second order.
    txtPrice->SetText(waits ? price : Texts::Fill("UI/RemoveAdsPrice", price));
    SetUsable(*buy, !waits);
}

}  // namespace game
