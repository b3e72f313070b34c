#pragma once
// Home, the page that players see most: their ship and its pets above the island in the evening light, their
// nests, the ways to all that waits for them, and the battle as the one thing that calls. Whoever changed
// something that can be seen here says so.
//
//     if (auto* home = HomePanelController::Instance()) home->InitTeamInfo();

#include "game/net/WSHomeScreenResponse.h"
#include "game/ui/menu/MenuPage.h"

namespace game {

class HomePanelController final : public MenuPage {
    COMPONENT(HomePanelController, MenuPage)

  public:
    static HomePanelController* Instance();  // null outside the menu

    WSHomeScreenResponse homeScreenResponse;  // as the menu has last heard; empty before
    bool HasAppeared() const { return hasAppeared; }

    // ---- to be called after a change
    void InitTeamInfo();  // of ships, pets, or who flies with whom
    void SetEggsData();
    void CalculateNotificationBadge();  // also shows the ways that have opened, and hides the others
    Notices CountNotices() override;

    // ---- the battle, over the page
    void OnButtonStoryModeClicked();
    void HideScreenElements();
    void ShowScreenElement();

    void OnCreated() override;
    void PanelWillAppear() override;

  private:
    bool hasAppeared = false;
};

}  // namespace game
