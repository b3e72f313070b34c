#pragma once
// How the week's league ended: the league that the player reached, their best score, and what it was worth.
// The prize is on its way to their letters already. Its template is ui/menu/league/result.

#include <vector>

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class RewardCellController;

class SeasonResultV2Controller final : public IPopupController {
    COMPONENT(SeasonResultV2Controller, IPopupController)

  public:
    static Routine Show(int scoreAtLastLeague);  // until it is closed

    void Init(int scoreAtLastLeague);
    void OnCreated() override;

  private:
    Ref<Label> txtScore, txtLeagueName;
    Ref<ImageView> imgLeague;
    Ref<Object> rewardRow, noRewardRow;
    std::vector<Ref<RewardCellController>> rewardCtrls;
    Ref<Button> submit;
};

}  // namespace game
