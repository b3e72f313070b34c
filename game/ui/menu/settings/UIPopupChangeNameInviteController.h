#pragma once
// Who climbs the board of the league for the first time, and is called as the game named them, is asked what
// the others shall call them. Its template is ui/menu/settings/name-invite.
//
//     co_await UIPopupChangeNameInviteController::ShowIfDue();

#include <functional>

#include "game/shell/popups/IPopupController.h"

namespace game {

class UIPopupChangeNameInviteController final : public IPopupController {
    COMPONENT(UIPopupChangeNameInviteController, IPopupController)

  public:
    // Once. It ends when the player has another name, an account, or wants neither.
    static Routine ShowIfDue();

    void OnCreated() override;
    void OnEnabled() override;

  private:
    enum class Choice { Neither, Name, Account };

    Ref<Button> changeName, login;
    Choice choice = Choice::Neither;
};

}  // namespace game
