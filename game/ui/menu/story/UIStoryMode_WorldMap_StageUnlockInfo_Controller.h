#pragma once
// Tells the player how many stars the next gate asks for, and where there are more: each map gives one for
// each difficulty.

#include <functional>

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class UIStoryMode_WorldMap_StageUnlockInfo_Controller final : public IPopupController {
    COMPONENT(UIStoryMode_WorldMap_StageUnlockInfo_Controller, IPopupController)

  public:
    void Init(std::function<void()> search);  // leads to the next star
    void OnCreated() override;
    void OnReturned() override;

  private:
    std::function<void()> onSearch;
    Ref<Label> textStarRequired, message;
    Ref<Button> submit, buttonClose;
};

}  // namespace game
