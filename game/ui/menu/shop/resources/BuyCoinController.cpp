#include "game/ui/menu/shop/resources/BuyCoinController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "game/core/LogEvent.h"
#include "game/player/save/Wallet.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/buying/GoldShopItemUi.h"
#include "game/ui/menu/buying/Resources.h"
#include "game/ui/menu/shop/resources/FreeResourceUi.h"
#include "game/ui/menu/shop/resources/Heap.h"

namespace game {

DESCRIBE(BuyCoinController) { AUTHORED(goldFree, goldItems); }

static const ShopSection section(ShopTabId::Gold, "ui/menu/shop/gold",
                                 {.waits = [] { return int{FreeResourceUi::IsThere(ResourceType::Gold)}; }});

// The largest is only there for who lacks that much.
static const WSGoldPack* PackOf(size_t index) {
    const auto& packs = WSCashShopInfo::Instance().goldPacks;
    if (index + 1 >= packs.size()) return nullptr;
    const auto found = std::ranges::find(packs, static_cast<int>(index) + 1, &WSGoldPack::packageId);
    return found == packs.end() ? nullptr : &*found;
}

void BuyCoinController::OnCreated() {
    goldFree->onFreeStatusChanged.Add(this, [this] { onFreeStatusChanged(); });
    for (size_t i = 0; i < goldItems.size(); ++i)
        goldItems[i]->onBuySuccess.Add(this, [this, i](const ShopItemData&) {
            if (!buying) buying = StartRoutine(OnButtonBuyClickedAtIndex(i));
        });
}

void BuyCoinController::Refresh() {
    goldFree->Refresh();
    for (size_t i = 0; i < goldItems.size(); ++i) {
        const WSGoldPack* pack = PackOf(i);
        GoldShopItemUi& item = *goldItems[i];
        item.GetObject().SetActive(pack != nullptr);
        if (!pack) continue;
        const int gold = Resources::GoldIn(*pack);
        item.Load({.itemId = ItemID::gold, .quantity = gold, .priceInfo = Diamonds(pack->diamond)});
        if (gold != pack->Gold()) item.LoadOldQuantity(pack->Gold());
        ShowHeap(*item.GetObject().FindChild("heap"), i + 2);
    }
}

Routine BuyCoinController::OnButtonBuyClickedAtIndex(size_t index) {
    const WSGoldPack& pack = *PackOf(index);
    const int gold = Resources::GoldIn(pack);
    const bool agrees = co_await PopupManager::Instance().Ask(
        {.title = Texts::Of("UI/Warning"),
         .message = Texts::Fill("Shop/ExchangeForGold", pack.diamond, gold),
         .submit = Texts::Of("UI/Ok"),
         .cancel = Texts::Of("UI/Cancel")});
    if (!agrees || !co_await Resources::Exchange(pack, gold)) co_return;
    LogEvent("buy_coin", {{"amount", pack.Gold()}, {"pack_id", pack.packageId}});
}

}  // namespace game
