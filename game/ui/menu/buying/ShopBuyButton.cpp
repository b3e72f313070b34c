#include "game/ui/menu/buying/ShopBuyButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "game/player/services/IAPManager.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

using enum PriceInfo::Currency;

DESCRIBE(ShopBuyButton) { AUTHORED(showsKind, priceItemUi, oldPriceItemUi, freeZone, adsZone, currencyZone); }

void ShopBuyButton::OnCreated() {
    auto& button = GetObject().Get<Button>();
    button.tapped.Add(this, [this] { onBuy(priceInfo); });
    // Whoever is asked for it again says that it waits.
    button.tappedUnusable.Add(this, [this] {
        if (isWaiting) IAPManager::Instance().InitiatePurchase(priceInfo.packId);
    });
    IAPManager::Instance().onPendingChanged.Add(this, [this] {
        if (priceInfo.currency == iap) ShowPrice();
    });
}

// Nobody pays twice while a payment waits for somebody.
void ShopBuyButton::ShowPrice() {
    const bool waits = priceInfo.currency == iap && IAPManager::Instance().IsPending(priceInfo.packId);
    if (waits != isWaiting) SetUsable(GetObject().Get<Button>(), !waits);
    isWaiting = waits;
    priceItemUi->Load(priceInfo);
}

// Green gives, blue asks for a minute, rose spends what was saved up, gold is money.
static const char* FaceFor(PriceInfo::Currency currency) {
    switch (currency) {
        case free:
            return "ui/button@wood";
        case ads:
            return "ui/button@water";
        case iap:
            return "ui/button";
        default:
            return "ui/button@rose";
    }
}

void ShopBuyButton::Load(const PriceInfo& price, const std::optional<PriceInfo>& oldPrice) {
    priceInfo = price;
    if (showsKind) GetObject().Get<ImageView>().Show(FaceFor(price.currency));
    freeZone->SetActive(price.currency == free);
    adsZone->SetActive(price.currency == ads);
    currencyZone->SetActive(price.currency != free && price.currency != ads);
    oldPrice ? oldPriceItemUi->Load(*oldPrice) : oldPriceItemUi->Hide();
    ShowPrice();
}

}  // namespace game
