/*
 * A popup with a single way to answer, which holds one callback from Init until it is submitted or
 * the popup returns.
 */
#pragma once
// Tells the player something. Opened by PopupManager::CreatePopupMessage.

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class PopupMessageController final : public IPopupController {
    COMPONENT(PopupMessageController, IPopupController)

  public:
    void Init(std::string titled, std::string messageText, std::string button,
              std::function<void()> onSubmit);
    void OnCreated() override;
    void OnReturned() override;

  private:
    // With only one button there is no choice to protect, so the back key presses it and its
    // callback runs too.
    void OnBackKey() override { Submit(); }
    void Submit();

    std::function<void()> submitted;
    Ref<Object> title;
    Ref<Label> titleText, message;
    Ref<Button> submit;
};

}  // namespace game
