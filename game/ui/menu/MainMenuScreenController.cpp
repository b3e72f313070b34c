#include "game/ui/menu/MainMenuScreenController.h"

#include "game/ui/framework/TabbarPanelController.h"

namespace game {

DESCRIBE(MainMenuScreenController) { AUTHORED(tabBar); }

static Ref<MainMenuScreenController> instance;

MainMenuScreenController* MainMenuScreenController::Instance() { return instance.Get(); }

void MainMenuScreenController::OnCreated() { instance = this; }

// ---- the pages

PanelController* MainMenuScreenController::HeldPage() { return tabBar.Get(); }

MenuPage* MainMenuScreenController::Page(MenuTab tab) const {
    for (const Ref<PanelController>& page : tabBar->tabItems)
        if (auto* found = dynamic_cast<MenuPage*>(page.Get()); found && found->tab == tab) return found;
    return nullptr;
}

void MainMenuScreenController::WillShowPopUp() {
    PanelWillDisappear();
    PanelDidDisappear();
}

void MainMenuScreenController::DidHidePopUp() {
    PanelWillAppear();
    PanelDidAppear();
}

void MainMenuScreenController::PanelDidAppear() {
    PanelController::PanelDidAppear();
    CalculateNotificationBadge();
}

// ---- ways

bool MainMenuScreenController::CanGoToScreen(ScreenID screen) { return screen == ScreenID::Home; }

void MainMenuScreenController::GoToScreen(ScreenID screen, bool /*forceSetTab*/) {
    if (!CanGoToScreen(screen)) return;
    for (size_t i = 0; i < tabBar->tabItems.size(); ++i)
        if (tabBar->tabItems[i].Get() == Page(MenuTab::Home)) tabBar->SelectTab(static_cast<int>(i));
}

// ---- what changed

void MainMenuScreenController::UpdateCashValue() { CalculateNotificationBadge(); }

void MainMenuScreenController::CalculateNotificationBadge() {
    for (const MenuTab tab : {MenuTab::Shop, MenuTab::Home, MenuTab::BattlePass, MenuTab::TreasureHunt})
        CalculateBadgeForPanel(tab);
}

void MainMenuScreenController::CalculateBadgeForPanel(MenuTab tab) {
    for (size_t i = 0; i < tabBar->tabItems.size(); ++i)
        if (auto* page = dynamic_cast<MenuPage*>(tabBar->tabItems[i].Get()); page && page->tab == tab)
            noticeBadges.Set(*tabBar->badgeContainers[i], page->CountNotices(), false,
                             {.offset = {-20, -20}});
}

void MainMenuScreenController::ShowLevelUp(int /*level*/, std::function<void()> onFinished) {
    if (onFinished) onFinished();
}

}  // namespace game
