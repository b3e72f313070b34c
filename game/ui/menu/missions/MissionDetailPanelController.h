#pragma once
// What a mission or an achievement is about, how far it is and what it brings, each explained by a tap. Its
// template is ui/menu/missions/detail.

#include <functional>
#include <vector>

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace game {

class RewardCellController;
struct MissionBoard;

class MissionDetailPanelController final : public IPopupController {
    COMPONENT(MissionDetailPanelController, IPopupController)

  public:
    std::function<void()> onGoClicked;  // once it has closed

    void Init(const MissionBoard& mission);

    void OnCreated() override;
    void OnReturned() override;

  private:
    Ref<Label> titleText, message, textProgress;
    Ref<Slider> sliderProgressBar;
    Ref<Object> filled, done;  // part of the bar; a sign on it
    Ref<Button> buttonGo, submit;
    std::vector<Ref<RewardCellController>> listGroupReward;
};

}  // namespace game
