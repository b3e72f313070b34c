#pragma once
// A page behind a tab of the main menu: the shop, home, the season pass with its missions, the expeditions.
// It says which one it is and what waits on it; the menu puts the badge on its tab. Whoever makes one says so
// in the same file, with its Place.

#include "game/shell/panels/PanelController.h"
#include "game/ui/menu/NoticeBadgeManager.h"
#include "game/ui/menu/frame/Destination.h"

namespace game {

class MenuPage : public PanelController {
    COMPONENT(MenuPage, PanelController)

  public:
    std::string place;  // its name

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

}  // namespace game
