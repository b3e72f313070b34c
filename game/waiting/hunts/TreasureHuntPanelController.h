#pragma once
// The older treasure hunt: one ship for each land, which it leaves to a new one once its treasures were
// fetched. Nothing in the menu leads here; --scene shiphunts opens it. Its template is
// waiting/hunts/page.

#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class Label;
}

namespace game {

class ClockTicker;
class CurrencyCostItemUI;
class TreasureHuntDetailController;
class TreasureHuntPanelRowController;
struct HuntResult;

class TreasureHuntPanelController final : public MenuScreen {
    COMPONENT(TreasureHuntPanelController, MenuScreen)

  public:
    void OnCreated() override;

  protected:
    void Refresh() override;

  private:
    void Go(const std::string& landId);
    Routine RefreshTreasureHuntData();  // other lands, for diamonds
    Routine Unlock(std::string landId);
    Routine BringHome(std::string landId);

    Ref<Label> txtLock;
    Ref<Object> open;
    Ref<ClockTicker> txtTimeLeft;
    Ref<Button> renew;
    Ref<CurrencyCostItemUI> txtRefreshNow;
    std::vector<Ref<TreasureHuntPanelRowController>> rows;
    Ref<TreasureHuntDetailController> treasureHuntDetail;
    Routine doing;
};

}  // namespace game
