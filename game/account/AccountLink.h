#pragma once
// Whose game this is. An account is linked by the popup in the menu and by the login screen; both ask first
// whether a game that was found under it shall take the place of the one that is played.
//
//     CloudSave::Copy copy = ...;
//     if (copy.save && co_await AccountLink::OfferToPlay(copy)) ...

#include <string>

#include "engine/base/Request.h"
#include "engine/scene/World.h"
#include "game/account/CloudSave.h"

namespace game {

class AccountLink : public Module {
  public:
    explicit AccountLink(World&) {}
    static AccountLink& Current() { return World::Current().Get<AccountLink>(); }

    // The player decides by the level that the copy has.
    static Request<bool> OfferToPlay(const CloudSave::Copy& copy);

    // The game that is played belongs to who is signed in there.
    void Link(LoginType with);

    // Leads to the login, where another game takes the place of this one once no screen shows it any more.
    void PlayInstead(LoginType with, CloudSave::Copy copy);
    // For the login screen, before anything in it looks at the save. False when none was chosen.
    bool TakeChosen();

    // A present for the first account. Only the device's own service for games counts.
    static void CheckRewardLogin();

  private:
    static void TakeNameAndFace(LoginType with);

    LoginType chosenWith{};
    CloudSave::Copy chosen;
};

}  // namespace game
