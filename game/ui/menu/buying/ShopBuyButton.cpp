#include "game/ui/menu/buying/ShopBuyButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"

namespace game {

using enum PriceInfo::Currency;

DESCRIBE(ShopBuyButton) { AUTHORED(showsKind, priceItemUi, oldPriceItemUi, freeZone, adsZone, currencyZone); }

void ShopBuyButton::OnCreated() {
    GetObject().Get<Button>().tapped.Add(this, [this] { onBuy(priceInfo); });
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
    priceItemUi->Load(price);
}

}  // namespace game
