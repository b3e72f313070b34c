#pragma once
// The quay, behind the fourth tab: ships on patrol fill jars here, and pets leave for lands in the sky and
// come back with treasures. It works while the player sleeps. Its template is ui/menu/expeditions/page.

#include "game/ui/menu/frame/MenuPage.h"

namespace game {

class PanelShipPatrolController;
class TreasureHuntV2PanelMainController;

class TreasureHuntV2PanelController final : public MenuPage {
    COMPONENT(TreasureHuntV2PanelController, MenuPage)

  public:
    Notices CountNotices() override;

    void OnCreated() override;
    void PanelWillAppear() override;
    void PanelDidAppear() override;
    void PanelWillDisappear() override;

  protected:
    void Refresh() override;

  private:
    void RefreshSoon();
    Routine RefreshInNextFrame();

    Ref<PanelShipPatrolController> pnlShipPatrol;
    Ref<TreasureHuntV2PanelMainController> pnlTreasureHunt;
    Routine refreshing;
};

}  // namespace game
