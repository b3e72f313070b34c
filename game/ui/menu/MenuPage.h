#pragma once
// A page behind a tab of the main menu: the shop, home, the season pass with its missions, the expeditions.
// It says which one it is and what waits on it; the menu puts the badge on its tab.

#include "game/ui/framework/PanelController.h"
#include "game/ui/menu/NoticeBadgeManager.h"

namespace game {

enum class MenuTab : int32_t { Shop, Home, BattlePass, TreasureHunt };
ENUM_NAMES(MenuTab, Shop, Home, BattlePass, TreasureHunt)

class MenuPage : public PanelController {
    COMPONENT(MenuPage, PanelController)

  public:
    MenuTab tab = MenuTab::Home;

    virtual Notices CountNotices() { return {}; }
    // Brings one of its parts into view, once the page is there. Unless forced, that gives way to what
    // somebody else has asked the page to show.
    virtual void ShowPart(int /*part*/, bool /*isForced*/) {}
};

}  // namespace game
