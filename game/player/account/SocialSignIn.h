#pragma once
// Signs the player in with one of the services that may know them: for the login, the settings, and to get a
// lost save back. The service covers the screen meanwhile, so nothing is saved until two seconds after it.
//
//     const SignInResult login = co_await SocialSignIn::Current().Login(LoginType::GooglePlay);
//     if (login.outcome != SignInResult::SignedIn) co_return SocialSignIn::ShowFailure(type, login);
//     Link(*SocialSignIn::User(LoginType::GooglePlay));

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Hold.h"
#include "engine/base/Request.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/core/Names.h"
#include "platform/SocialServices.h"

namespace game {

using platform::SignInResult, platform::SocialUser;

class SocialSignIn : public Module {
  public:
    explicit SocialSignIn(World& ofWorld);
    static SocialSignIn& Current() { return World::Current().Get<SocialSignIn>(); }

    // Who is signed in already sees nothing of it. A silent one shows no busy sign.
    Request<SignInResult> Login(LoginType with, bool isSilentLogin = false);
    static void ShowFailure(LoginType with, const SignInResult& login);  // nothing, when it was cancelled
    static const SocialUser* User(LoginType of);                         // null when nobody is signed in
    static LoginType LastLogin();  // also before a restart; Guest for a player who has signed out since
    void ClearLoginInfo();         // the player is nobody until the next login; their game stays as it is
    Event<> onLogout;
    void LogOut();               // of the social network; the device's own service keeps its player
    void UpdateProfileAvatar();  // the player's face, as the service of the last login has it now

    // ---- the social network
    void InitFBIfNeeded();                                              // when the game starts
    void ActivateApp();                                                 // the player came back to it
    Request<std::string> LoadFBFirstName();                             // empty: it doesn't tell
    Request<std::string> LoadAvatar(const std::string& id, int width);  // its address; empty: it has none

  private:
    Routine SignIn(LoginType with, bool isSilent, Answer<SignInResult> answer);
    Routine InitFB(bool isStart);
    static Routine ExplainFailure(LoginType with, SignInResult login);

    World& world;
    const Referable life;
    std::string fbFirstName;
    Hold covered;  // by the network, which has hidden the game
};

}  // namespace game
