#pragma once
// More points for the season, for diamonds: a whole level at once. Its template is ui/menu/season/points.

#include <functional>

#include "game/shell/popups/IPopupController.h"

namespace game {

class CurrencyCostItemUI;

class SeasonPointPurchaseDetailController final : public IPopupController {
    COMPONENT(SeasonPointPurchaseDetailController, IPopupController)

  public:
    void Init(std::function<void()> whenBought);

    void OnCreated() override;
    void OnReturned() override;

  private:
    void OnPurchaseSeasonPointButtonClicked();

    std::function<void()> onBuySeasonPoint;
    Ref<CurrencyCostItemUI> price;
    Ref<Object> containerBuyPoint, containerFullPoint;
    Ref<Button> buy, submit;
};

}  // namespace game
