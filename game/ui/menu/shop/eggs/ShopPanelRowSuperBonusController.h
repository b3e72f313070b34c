#pragma once
// The booth of the week's prizes: the best of them, how long they are there, and the tickets that eggs have
// brought. Its template is ui/menu/shop/booth.

#include "game/ui/menu/shop/ShopTabController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class RewardCellController;

class ShopPanelRowSuperBonusController final : public ShopTabController {
    COMPONENT(ShopPanelRowSuperBonusController, ShopTabController)

  public:
    void Refresh() override;
    void OnCreated() override;

  private:
    std::vector<Ref<RewardCellController>> best;
    Ref<ClockTicker> txtRefreshTime;
    Ref<Label> tickets;
    Ref<Button> btnView;
};

}  // namespace game
