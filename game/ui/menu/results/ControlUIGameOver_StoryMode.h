#pragma once
// The result of a map: of the story, and of a floor of the tower of trials. It says whether that was won and
// with how many stars, and what it brought the first time. Who lost sees how far the gift still is.

#include "game/ui/menu/results/IGameOverUIController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class CoinDropPanel;
class PanelCharacterController;
class PanelGiftBox_StoryMode;
class PanelResultInfo_EndlessMode;
class StarsHelper;

class ControlUIGameOver_StoryMode : public IGameOverUIController {
    COMPONENT(ControlUIGameOver_StoryMode, IGameOverUIController)

  public:
    // The last map was lost, whatever was flown since: who lost is offered help.
    static bool JustLose();

    void OnButtonMapClicked();  // to the road of the story, or to the tower
    void ButtonHomeOnClick() override;
    void OnButtonUpgradeClicked() override;

  protected:
    Routine SpeakFirst() override;
    void Install() override;
    Routine DoActionShow() override;
    void Hide() override { ButtonHomeOnClick(); }
    bool HasWon() const override;
    bool FliesAgain() const override { return IsStory() && !HasWon(); }

    virtual std::string NameOfPlace() const;
    bool IsStory() const;

  private:
    Routine ShowStars();

    Ref<Label> titleText, txtPlace, txtNext, txtStars;
    Ref<Button> map;
    Ref<Object> cleared;  // a sign beside the name of the map
    Ref<StarsHelper> stars;
    Ref<PanelResultInfo_EndlessMode> panelResult;
    Ref<PanelGiftBox_StoryMode> panelGiftBox;
    Ref<PanelCharacterController> panelCharacter;
    Ref<CoinDropPanel> coinDrop;
};

}  // namespace game
