#pragma once
// Deletes the player's account: the game on this device and its copy in the cloud. That can't be undone, so
// the player types a word first. Its template is ui/menu/settings/delete.

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
class InputField;
}  // namespace engine

namespace game {

class UIDeleteAccountController final : public IPopupController {
    COMPONENT(UIDeleteAccountController, IPopupController)

  public:
    static void Open();

    void OnCreated() override;
    void OnEnabled() override;

  private:
    Routine DeleteAccount();

    Ref<InputField> inputCommand;
    Ref<Button> submit;
    Routine deleting;
};

}  // namespace game
