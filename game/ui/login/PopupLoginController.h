#pragma once
// Links the game to an account, so that it is found again on any device. The menu offers it to guests, the
// login to whoever is about to come in. It stays open until a link was made, or the player closes it.

#include <functional>

#include "game/core/Names.h"
#include "game/shell/popups/IPopupController.h"

namespace game {

class PopupLoginController final : public IPopupController {
    COMPONENT(PopupLoginController, IPopupController)

  public:
    static PopupLoginController& Open(std::function<void()> onLoginSuccess = {});

    void OnButtonLoginFBClicked() { LinkWith(LoginType::Facebook); }
    void OnButtonLoginGooglePlayClicked() { LinkWith(LoginType::GooglePlay); }
    void OnButtonLoginGameCenterClicked() { LinkWith(LoginType::GameCenter); }

    void OnReturned() override;

  private:
    void LinkWith(LoginType service);
    Routine Link(LoginType with);

    Ref<Object> message;  // which promises what only a cloud can keep
    std::function<void()> onLoginSuccess;
    Routine linking;
};

}  // namespace game
