#include "game/ui/menu/shop/resources/BuyDiamondController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/player/progress/shop/offers/DiamondPacks.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/services/IAPManager.h"
#include "game/player/services/Product.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/DiamondShopItemUi.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/shop/resources/FreeResourceUi.h"
#include "game/ui/menu/shop/resources/Heap.h"

namespace game {

DESCRIBE(BuyDiamondController) {
    AUTHORED(diamondFree, diamondItems, anyPurchaseWillRemoveAds, closed, vip, vipLevel);
}

static const ShopSection section(ShopTabId::Diamond, "ui/menu/shop/diamonds", {.waits = [] {
                                     return int{FreeResourceUi::IsThere(ResourceType::Diamond)};
                                 }});

static const WSDiamondPack* PackOf(size_t index) {
    const bool sellsSmallest = RemoteConfig::Get<ShopConfig>().firstDiamondPack == 1;
    const std::string product = "pack" + std::to_string(index == 0 ? (sellsSmallest ? 1 : 2) : index + 2);
    const auto& packs = WSCashShopInfo::Instance().diamondPacks;
    const auto found = std::ranges::find(packs, product, &WSDiamondPack::packageId);
    return found == packs.end() ? nullptr : &*found;
}

void BuyDiamondController::OnCreated() {
    diamondFree->onFreeStatusChanged.Add(this, [this] { onFreeStatusChanged(); });
    IAPManager::Instance().onInitSuccess.Add(this, [this] { Refresh(); });
    IAPManager::Instance().onPurchaseSuccess.Add(this, [this](const std::string&) { Refresh(); });
    StartRoutine(IAPManager::Instance().InitializePurchasing());
    vip->tapped.Add(this, [] { MainMenuScreenController::Instance()->StartRoutine(Go("Vip")); });
}

void BuyDiamondController::Refresh() {
    diamondFree->Refresh();
    bool isOpen = false;
    for (size_t i = 0; i < diamondItems.size(); ++i) {
        const WSDiamondPack* pack = PackOf(i);
        const std::string product = pack ? ProductId(pack->packageId) : "";
        const bool isSold = pack && !IAPManager::LocalizedPriceStringForProduct(product).empty();
        DiamondShopItemUi& item = *diamondItems[i];
        item.GetObject().SetActive(isSold);
        isOpen |= isSold;
        if (!isSold) continue;
        const int diamonds = DiamondsIn(*pack);
        item.Load({.itemId = ItemID::diamond,
                   .quantity = diamonds,
                   .priceInfo = {.packId = product, .currency = PriceInfo::Currency::iap}});
        if (DoubleFirstBuyDiamond(product))  // one tag for each
            item.LoadX2();
        else if (diamonds != pack->Diamonds())
            item.LoadOldQuantity(pack->Diamonds());
        for (const WSRewardData& reward : pack->rewards)
            if (reward.item && reward.item->infoId == ItemID::vipPoint)
                item.LoadVipPoint(reward.item->quantity);
        ShowHeap(*item.GetObject().FindChild("heap"), i + 2);
    }
    closed->SetActive(!isOpen);
    anyPurchaseWillRemoveAds->SetActive(isOpen && !DataManager::Instance().isPayingUser);
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(vip->GetObject(), Place::Waiting("Vip", {}), false, {.isSmall = true});
    vipLevel->SetText(Texts::Fill("Vip/Level", Vip().vipLevel));
}

}  // namespace game
