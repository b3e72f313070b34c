/*
 * Turns a price into the words of a label and, where the row has one, an icon. Real money takes
 * its words from the store by the product's id, while other prices are written as the prefix and
 * the amount. Only a currency that is kept in the player's balance gets a picture.
 */
#include "game/ui/menu/buying/CurrencyCostItemUI.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/player/save/Wallet.h"
#include "game/player/services/IAPManager.h"

namespace game {

DESCRIBE(CurrencyCostItemUI) { AUTHORED(priceText, icon, prefix); }

void CurrencyCostItemUI::Load(const PriceInfo& price) {
    // Undoes an earlier Hide, which switches off this same object.
    GetObject().SetActive(true);
    const bool isForMoney = price.currency == PriceInfo::Currency::iap;
    if (isForMoney && price.packId.empty()) LogError("a price in real money needs its product");
    // A price in money without a product is logged and then written like the others, as prefix and
    // number.
    std::string words = isForMoney && !price.packId.empty() ? IAPManager::PriceOrWait(price.packId)
                                                            : prefix + Format("{0:N0}", price.price);
    if (words.empty()) words = Texts::Of("UI/Buy");  // while the store of the device doesn't answer
    priceText->SetText(words);
    if (!icon) return;
    const ItemInfo* currency = IsFromBalance(price.currency)
                                   ? DOListItem::GetItemInfo(PriceInfo::CurrencyToItemId(price.currency))
                                   : nullptr;
    icon->Show(currency ? currency->icon : nullptr);
    // Switched both ways, so a row that is loaded again with another currency gets its icon back.
    icon->GetObject().SetActive(currency != nullptr);
}

}  // namespace game
