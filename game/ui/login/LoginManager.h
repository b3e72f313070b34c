#pragma once
// The way into the game. A new player passes by unseen, as a guest, into the very first run; anybody else
// sees the title, and once this version may still be played comes in as before, as guest, or with an account
// that may have a copy of the game. Whoever leaves their account comes back here.

#include "engine/scene/Component.h"
#include "game/core/Names.h"

namespace game {

struct WSLoginResponse;
class LoginPanel;

class LoginManager final : public Component {
    COMPONENT(LoginManager, Component)

  public:
    // What the player taps. One thing at a time: until it is done, nothing else is heard.
    void OnButtonLoginClicked() { Do(CallLoginService()); }
    void OnButtonPlayAsGuestClicked() { Do(PlayAsGuest()); }
    void OnButtonLoginFacebookClicked() { Do(SignIn(LoginType::Facebook)); }
    void OnButtonLoginGooglePlayClicked() { Do(SignIn(LoginType::GooglePlay)); }
    void OnButtonLoginGameCenterClicked() { Do(SignIn(LoginType::GameCenter)); }
    void OnShowOptionsLogin();
    void OnButtonLanguageClicked() { Do(ChooseLanguage()); }
    void OnClickButtonPrivacyPolicy();

    void OnStarted() override { Do(Begin()); }

  private:
    void Do(Routine what);
    Routine Begin();
    Routine PlayAsGuest();
    Routine SignIn(LoginType with);
    Routine ChooseLanguage();

    Routine CallLoginService();
    static void LoadDataFromServer(const WSLoginResponse& response);
    Routine EnterNewAccount();
    Routine EnterAccount();

    Ref<LoginPanel> panel;
    Routine doing;
};

}  // namespace game
