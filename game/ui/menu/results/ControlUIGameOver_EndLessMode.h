#pragma once
// The result of an endless run: the score, who flew, what was found, and a better place in the league.

#include "game/ui/menu/results/IGameOverUIController.h"

namespace game {

class PanelCharacterController;
class PanelResultInfo_EndlessMode;

class ControlUIGameOver_EndLessMode final : public IGameOverUIController {
    COMPONENT(ControlUIGameOver_EndLessMode, IGameOverUIController)

  public:
    void ButtonHomeOnClick() override;
    void OnButtonUpgradeClicked() override;

  protected:
    bool FliesAgain() const override { return true; }
    void Install() override;
    Routine DoActionShow() override;
    Routine AfterLeaving() override;

  private:
    Ref<PanelResultInfo_EndlessMode> panelResult;
    Ref<PanelCharacterController> panelCharacter;
    bool isInHurry = false;  // the player wants to be somewhere else
};

}  // namespace game
