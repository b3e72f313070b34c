#pragma once
// The root of the main menu: the pages behind the tabs, the bar above them, and the way from any screen to
// any other. There is one while the menu is open, none in a run.
//
//     if (auto* menu = MainMenuScreenController::Instance()) menu->GoToScreen(ScreenID::StoryMode);
//
// A screen that covers the whole menu says so: the page below it rests until the screen is gone, and is up to
// date when it is seen again.
//
//     menu->WillShowPopUp();
//     mailbox.onBack = [menu] { menu->DidHidePopUp(); };

#include <functional>

#include "game/ui/menu/MenuPage.h"
#include "game/ui/menu/ScreenID.h"

namespace game {

class TabbarPanelController;

class MainMenuScreenController final : public PanelController {
    COMPONENT(MainMenuScreenController, PanelController)

  public:
    static MainMenuScreenController* Instance();  // null outside the menu

    NoticeBadgeManager noticeBadges;
    Ref<TabbarPanelController> tabBar;

    void WillShowPopUp();
    void DidHidePopUp();

    // Places that don't exist yet are nowhere to go to: their buttons are not shown. Forced, the shop opens
    // at what is sold today, whatever was asked of it before.
    void GoToScreen(ScreenID screen, bool forceSetTab = false);
    static bool CanGoToScreen(ScreenID screen);
    MenuPage* Page(MenuTab tab) const;  // null for one that has no page yet

    // ---- to be called after a change
    void UpdateCashValue();  // of gold or diamonds; balances on screen follow by themselves
    void CalculateNotificationBadge();
    void CalculateBadgeForPanel(MenuTab tab);  // of what waits on that page

    // The player has reached a level: shows what it brings. Told when that was seen.
    void ShowLevelUp(int level, std::function<void()> onFinished = {});

    void PanelDidAppear() override;
    void OnCreated() override;

  protected:
    PanelController* HeldPage() override;
};

}  // namespace game
