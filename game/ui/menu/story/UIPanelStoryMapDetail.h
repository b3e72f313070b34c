#pragma once
// One map before it is flown: who flies, what the first victory brings, whom the ship will meet and what is
// special there, with the button that starts. The road of the story and the tower of trials open it over
// themselves and start the run; its template is ui/menu/story/detail, whose object "tabs" has room for what
// the page wants to put above it.
//
//     detail->OnClickStart.Add(this, [this] { StartRoutine(Play()); });
//     detail->Show(stage, mapInStage, StoryDifficulty::Easy);

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class UIPanelStoryMapDetail final : public Component {
    COMPONENT(UIPanelStoryMapDetail, Component)

  public:
    Event<> OnClickStart;               // there is enough stamina
    Event<> OnClickShip, OnClickDrone;  // of those who fly; the panel has closed by then

    // May be called while it is open, for another difficulty.
    void Show(int stage, int mapInStage, StoryDifficulty dif);
    void ShowTowerOfTrial(int mapIndex);  // in the table of the tower
    void Hide();
    void ButtonCloseOnClick() { Hide(); }
    void ButtonStartOnClick();

    int CurrentStaminaCost() const { return currentStaminaCost; }
    Button& ButtonPlay() const { return *buttonPlay; }  // for who is led there by the hand

    void OnCreated() override;

  private:
    void Open(const MapInfo& map, const std::string& title);

    Ref<Label> txtStageTitle, txtEnegyRequired;
    Ref<Button> buttonPlay, buttonClose;
    int currentStaminaCost = 0;
};

}  // namespace game
