/*
 * Opens the popup for wings and passes requests for other resources on to the main menu's shop.
 * Its buttons close it first and then lead to gold, diamonds or the lucky wheel.
 */
#include "game/ui/menu/shop/CashShopManager.h"

#include "engine/ui/Button.h"
#include "game/progress/Features.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/MenuPanel.h"
#include "game/ui/menu/shop/BuyWingController.h"

namespace game {

DESCRIBE(CashShopManager) { AUTHORED(buyWingPanel, buttonBack, gold, diamonds, luckyWheel); }

void CashShopManager::Show(ResourceType tab) {
    if (tab != ResourceType::Wing) return MainMenuScreenController::OpenCashShop(tab);
    // A second request does nothing while such a popup is active.
    for (const auto& popup : PopupManager::Instance().PopupsActive())
        if (popup && popup->GetObject().Find<CashShopManager>()) return;
    PopupManager::Instance().Open<CashShopManager>("ui/menu/shop/stamina");
}

void CashShopManager::OnCreated() {
    buttonBack->tapped.Add(this, [this] { Close(); });
    gold->tapped.Add(this, [this] { LeaveFor(ResourceType::Gold); });
    diamonds->tapped.Add(this, [this] { LeaveFor(ResourceType::Diamond); });
    luckyWheel->tapped.Add(this, &CashShopManager::OnButtonLuckyWheelClicked);
}

void CashShopManager::OnEnabled() {
    IPopupController::OnEnabled();
    OnBackKey("CashShopManager_OnButtonBackClicked", [this] { Close(); });
    luckyWheel->GetObject().SetActive(MenuPanel::Exists(MenuPanel::LuckyWheel));
    buyWingPanel->Refresh();
}

void CashShopManager::LeaveFor(ResourceType tab) {
    // Closed first, so that this popup doesn't stay open over the shop it leads to.
    Close();
    Show(tab);
}

void CashShopManager::OnButtonLuckyWheelClicked() {
    // Asked before closing: if the wheel is closed, a toast says why and the popup stays.
    if (const std::string closed = Features::WhyClosed(Feature::LuckyWheel); !closed.empty())
        return PopupManager::Instance().CreateToast(closed);
    Close();
    // Runs on the menu screen, since this popup has just been closed.
    MainMenuScreenController::Instance()->StartRoutine(MenuPanel::Show(MenuPanel::LuckyWheel));
}

}  // namespace game
