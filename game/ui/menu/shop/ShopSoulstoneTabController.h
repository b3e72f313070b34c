#pragma once
// Today's stall: what is offered until new things are laid out, three at a time on its counter. The badger
// behind it lays out others, for nothing when it is time. Its template is ui/menu/shop/today.

#include "game/ui/menu/shop/ShopTabController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class CurrencyCostItemUI;
class ShopSoulstoneRowController;

class ShopSoulstoneTabController final : public ShopTabController {
    COMPONENT(ShopSoulstoneTabController, ShopTabController)

  public:
    void Refresh() override;
    void OnCreated() override;

  private:
    void ShowRefresh();
    void Turn();
    Routine Buy(size_t offer);
    Routine OnRefreshClick();

    std::vector<Ref<ShopSoulstoneRowController>> rows;  // places on the counter
    Ref<Button> refresh, more;
    Ref<ClockTicker> txtTimeLeft;
    Ref<CurrencyCostItemUI> refreshPrice;
    Ref<Label> freeRefresh;
    Ref<Object> dots;
    size_t first = 0;  // of those on the counter
    Routine busy;      // buying, or laying out
};

}  // namespace game
