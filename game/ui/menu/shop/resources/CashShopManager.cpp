#include "game/ui/menu/shop/resources/CashShopManager.h"

#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/progress/Features.h"
#include "game/player/save/DataManager.h"
#include "game/player/services/IAPManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/offers/WeeklyPackController.h"
#include "game/ui/menu/shop/resources/BuyWingController.h"
#include "game/ui/menu/shop/resources/FreeResourceUi.h"

namespace game {

DESCRIBE(CashShopManager) {
    AUTHORED(buyWingPanel, buttonBack, gold, diamonds, luckyWheel, strip, ground, anyPurchaseWillRemoveAds,
             specialPacks);
}

void CashShopManager::Show(ResourceType tab) {
    if (tab != ResourceType::Wing) return MainMenuScreenController::OpenCashShop(tab);
    for (const auto& popup : PopupManager::Instance().PopupsActive())
        if (popup && popup->GetObject().Find<CashShopManager>()) return;
    PopupManager::Instance().Open<CashShopManager>("ui/menu/shop/stamina");
}

void CashShopManager::OnCreated() {
    buttonBack->tapped.Add(this, [this] { Close(); });
    gold->tapped.Add(this, [this] { LeaveFor(ResourceType::Gold); });
    diamonds->tapped.Add(this, [this] { LeaveFor(ResourceType::Diamond); });
    luckyWheel->tapped.Add(this, &CashShopManager::OnButtonLuckyWheelClicked);
    IAPManager::Instance().onInitSuccess.Add(this, [this] { ShowPacks(); });
    EventSystemServiceStatic::AddListener(this, GameEvent::OnRvAdLoaded, &CashShopManager::ShowBadges);
    IAPManager::Instance().onPurchaseSuccess.Add(this, [this](const std::string&) { ShowPacks(); });
}

void CashShopManager::OnEnabled() {
    IPopupController::OnEnabled();
    buyWingPanel->Refresh();
    ShowPacks();
    ShowBadges();
    StartRoutine(IAPManager::Instance().InitializePurchasing());
}

// The wheel comes first.
void CashShopManager::ShowPacks() {
    bool sells = false;
    const auto& packs = WSCashShopInfo::Instance().weeklyPacks;
    for (size_t i = 0; i < specialPacks.size(); ++i) {
        const bool isSold = i < packs.size() && WeeklyPackController::IsSold(packs[i]);
        specialPacks[i]->GetObject().SetActive(isSold);
        if (isSold) specialPacks[i]->SetData(packs[i]);
        sells |= isSold;
    }
    anyPurchaseWillRemoveAds->SetActive(sells && !DataManager::Instance().isPayingUser);
    strip->SetActive(true);
    ground->SetActive(false);
    buyWingPanel->GetObject().Get<Box>().SetOffset({0, 150});
}

// Where something costs nothing now.
void CashShopManager::ShowBadges() {
    auto* menu = MainMenuScreenController::Instance();
    if (!menu) return;
    for (const auto& [way, resource] :
         {std::pair(gold, ResourceType::Gold), std::pair(diamonds, ResourceType::Diamond)})
        menu->noticeBadges.Set(way->GetObject(), {.green = FreeResourceUi::IsThere(resource)}, false,
                               {.isSmall = true});
}

void CashShopManager::LeaveFor(ResourceType tab) {
    Close();
    Show(tab);
}

void CashShopManager::OnButtonLuckyWheelClicked() {
    if (const std::string closed = Features::WhyClosed(Feature::LuckyWheel); !closed.empty())
        return PopupManager::Instance().CreateToast(closed);
    Close();
    MainMenuScreenController::Instance()->StartRoutine(Go("LuckyWheel"));
}

}  // namespace game
