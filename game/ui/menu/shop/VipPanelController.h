#pragma once
// What the player's VIP level brings, and what the next ones would: level by level, with the gifts for
// reaching each. Its template is ui/menu/shop/vip.

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
class Label;
class Slider;
}  // namespace engine

namespace game {

class RewardCellController;

class VipPanelController final : public IPopupController {
    COMPONENT(VipPanelController, IPopupController)

  public:
    void OnCreated() override;
    void OnEnabled() override;

  private:
    void RefreshCurrentVipBenefit(int vipLevel);
    void Turn(int by);
    void OnButtonGetClicked();

    int displayingVipLevel = 1;
    Ref<Label> currentVipLevel, txtVipPointToUpLevel, txtDisplayingVipLevel, benefits;
    Ref<Slider> expProgressBar;
    std::vector<Ref<RewardCellController>> rewardCells;
    Ref<Button> left, right, get, buttonBack;
};

}  // namespace game
