#include "game/ui/menu/shop/resources/BuyWingController.h"

#include "engine/base/Texts.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LogEvent.h"
#include "game/player/save/Wallet.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/buying/DiamondShopItemUi.h"
#include "game/ui/menu/buying/Resources.h"
#include "game/ui/menu/shop/resources/FreeResourceUi.h"
#include "game/ui/menu/shop/resources/Heap.h"

namespace game {

DESCRIBE(BuyWingController) { AUTHORED(wingFree, wingItems); }

static const std::vector<WSWingPack>& Packs() { return WSCashShopInfo::Instance().wingPacks; }

void BuyWingController::OnCreated() {
    wingFree->onFreeStatusChanged.Add(this, &BuyWingController::Refresh);
    for (size_t i = 0; i < wingItems.size(); ++i)
        wingItems[i]->onBuySuccess.Add(this, [this, i](const ShopItemData&) {
            if (!buying) buying = StartRoutine(OnButtonBuyClickedAtIndex(i));
        });
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged, &BuyWingController::Refresh);
}

void BuyWingController::Refresh() {
    wingFree->Refresh();
    for (size_t i = 0; i < wingItems.size(); ++i) {
        DiamondShopItemUi& item = *wingItems[i];
        item.GetObject().SetActive(i < Packs().size());
        if (i >= Packs().size()) continue;
        const WSWingPack& pack = Packs()[i];
        item.Load({.itemId = ItemID::stamina, .quantity = pack.wing, .priceInfo = Diamonds(pack.diamond)});
        ShowHeap(*item.GetObject().FindChild("heap"), 2 * i + 2);
    }
}

Routine BuyWingController::OnButtonBuyClickedAtIndex(size_t index) {
    const WSWingPack& pack = Packs()[index];
    const bool agrees = co_await PopupManager::Instance().Ask(
        {.title = Texts::Of("UI/Warning"),
         .message = Texts::Fill("Shop/ExchangeForStamina", pack.diamond, pack.wing),
         .submit = Texts::Of("UI/Ok"),
         .cancel = Texts::Of("UI/Cancel")});
    if (!agrees || !co_await Resources::Exchange(pack)) co_return;
    LogEvent("buy_wing", {{"amount", pack.wing}, {"pack_id", pack.packageId}});
}

}  // namespace game
