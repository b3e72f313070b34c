/*
 * A popup that owns its Dialog from Init until its return to the pool, and answers through that
 * record's callbacks. The buttons are wired once in OnCreated, while Init runs for each new
 * question.
 */
#pragma once
// Asks the player something. Opened by PopupManager::CreatePopupDialog.

#include "game/shell/popups/PopupManager.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class PopupDialogController final : public IPopupController {
    COMPONENT(PopupDialogController, IPopupController)

  public:
    void Init(Dialog shown);
    void OnCreated() override;
    void OnReturned() override;

  private:
    void OnBackKey() override;
    void Submit();
    void Cancel();
    void X();
    Routine ShowLiveMessage();

    // Lives as long as the question is shown.
    Dialog dialog;
    Ref<Object> title;
    Ref<Label> titleText, message, word, price;
    Ref<Object> cost;
    Ref<ImageView> currency, submitLook;
    Ref<Button> submit, cancel, x, outside;
};

}  // namespace game
