#pragma once
// What a pass of the season brings: what all of it is worth, the best of it, and its price. Its template is
// ui/menu/season/pass.

#include <vector>

#include "game/player/progress/missions/SeasonRewards.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class Label;
}

namespace game {

class RewardCellController;

class SeasonPassPurchaseDetailController final : public IPopupController {
    COMPONENT(SeasonPassPurchaseDetailController, IPopupController)

  public:
    void Init(SEASON_PASS_TYPE pass);

    void OnCreated() override;

  private:
    void ShowPrice();

    SEASON_PASS_TYPE passType{};
    Ref<Label> titleText, message, XValueText, priceText, vipPoinText;
    Ref<Button> buyBtn, submit;
    std::vector<Ref<RewardCellController>> listPopUpRewards;
};

}  // namespace game
