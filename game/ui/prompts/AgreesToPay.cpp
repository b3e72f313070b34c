/*
 * Puts a price on a dialog, and asks the player to agree to it before something is paid for.
 */
#include "game/ui/prompts/AgreesToPay.h"

#include "engine/base/Texts.h"
#include "game/catalogue/items/ItemInfo.h"

namespace game {

Dialog Priced(Dialog question, const PriceInfo& price) {
    const ItemInfo* currency = DOListItem::GetItemInfo(PriceInfo::CurrencyToItemId(price.currency));
    // A currency without a catalogue entry leaves the icon null; the price is set all the same.
    question.currency = currency ? currency->icon : nullptr;
    question.price = price.price;
    return question;
}

Request<bool> AgreesToPay(const PriceInfo& price) {
    // Zero or less counts as agreed, and no dialog opens.
    if (price.price <= 0) return true;
    return PopupManager::Instance().Ask(Priced({.title = Texts::Of("UI/Notice"),
                                                .message = Texts::Of("Prompt/Costs"),
                                                .cancel = Texts::Of("UI/Cancel")},
                                               price));
}

}  // namespace game
