/*
 * Shows one pass with its price or as bought, and leads to the shop or to the popup about it.
 * Refresh is called by the page and whenever a pending purchase changes.
 */
#include "game/ui/menu/season/SeasonTicket.h"

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/player/services/IAPManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/season/SeasonPassPurchaseDetailController.h"

namespace game {

DESCRIBE(SeasonTicket) { AUTHORED(pass, buy, info, price, lock, purchased); }

void SeasonTicket::OnCreated() {
    const auto tellMore = [this] {
        PopupManager::Instance().Open<SeasonPassPurchaseDetailController>("ui/menu/season/pass", pass);
    };
    info->tapped.Add(this, tellMore);
    buy->tapped.Add(this, [this, tellMore] {
        // Asked at the tap, as the pass may have been bought since. Refresh hides the info sign
        // from its owner, so this button then leads to the details.
        if (HasPass(pass)) return tellMore();
        IAPManager::Instance().InitiatePurchase(ProductOf(pass));
    });
    IAPManager::Instance().onPendingChanged.Add(this, [this] { Refresh(); });
}

void SeasonTicket::Refresh() {
    const bool isBought = HasPass(pass);
    const std::string inShop = IAPManager::PriceOrWait(ProductOf(pass));
    // As long as the shop gives no price, a word for buying stands in its place.
    price->SetText(isBought ? "" : inShop.empty() ? Texts::Of("Season/Buy") : inShop);
    lock->SetActive(!isBought);
    info->GetObject().SetActive(!isBought);
    purchased->SetActive(isBought);
}

}  // namespace game
