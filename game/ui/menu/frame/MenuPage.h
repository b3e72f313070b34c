#pragma once
// A page behind a tab of the main menu: the shop, home, the season pass with its missions, the expeditions.
// It says which one it is and what waits on it; the menu puts the badge on its tab. Whoever makes one says so
// in the same file:
//
//     static const MenuTabPage shop(MenuTab::Shop, "ui/menu/shop/shop", "icons/shop", "Menu/Shop");

#include "game/shell/panels/PanelController.h"
#include "game/ui/menu/NoticeBadgeManager.h"
#include "game/ui/menu/frame/Destination.h"

namespace game {

class TabbarPanelController;

enum class MenuTab : int32_t { Shop, Home, BattlePass, TreasureHunt };
ENUM_NAMES(MenuTab, Shop, Home, BattlePass, TreasureHunt)

class MenuPage : public PanelController {
    COMPONENT(MenuPage, PanelController)

  public:
    MenuTab tab = MenuTab::Home;

    virtual Notices CountNotices() { return {}; }
    // Brings something of it into view, once the page is there.
    virtual void GoTo(const Destination& /*to*/) {}

    void OnEnabled() override;
    void PanelWillAppear() override;

  protected:
    // Shows what is there now. Called before the page is first seen, also when a finger only looks what is
    // behind the next tab, and whenever the player comes back to it.
    virtual void Refresh() {}
};

class MenuTabPage {
  public:
    // Its template, the picture and the term on its tab. The one that was made last has the tab.
    MenuTabPage(MenuTab itsTab, const char* itsPage, const char* itsPicture, const char* itsTerm);
    ~MenuTabPage();
    MenuTabPage(const MenuTabPage&) = delete;

    static void CreateAll(TabbarPanelController& tabBar);  // before the tab bar is first switched on

  private:
    const MenuTab tab;
    const char *const page, *const picture, *const term;
};

}  // namespace game
