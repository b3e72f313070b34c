/*
 * Calls Refresh whenever the page is enabled and before its panel appears.
 */
#include "game/ui/menu/frame/MenuPage.h"

namespace game {

DESCRIBE(MenuPage) { AUTHORED(place); }

void MenuPage::OnEnabled() { Refresh(); }

void MenuPage::PanelWillAppear() {
    PanelController::PanelWillAppear();
    Refresh();
}

}  // namespace game
