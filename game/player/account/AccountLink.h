#pragma once
// Whose game this is. An account is linked by the popup in the menu and by the login screen; both ask first
// whether a game that was found under it shall take the place of the one that is played.
//
//     CloudSave::Copy chosen;
//     co_await AccountLink::ChooseGame(user.id, std::move(inCloud), &chosen);
//     if (chosen.save) ...

#include <string>

#include "engine/base/Request.h"
#include "engine/scene/World.h"
#include "game/player/account/CloudSave.h"
#include "platform/SocialServices.h"

namespace game {

class AccountLink : public Module {
  public:
    explicit AccountLink(World&) {}
    static AccountLink& Current() { return World::Current().Get<AccountLink>(); }

    // The player decides by the level of that game.
    static Request<bool> OfferToPlay(DataManager& game);
    // Offers the copy in the cloud, if there is one, and what made room for another player on this device:
    // the furthest first. Guests have no id. Nothing is chosen when the player wants none of them.
    static Routine ChooseGame(std::string socialId, CloudSave::Copy inCloud, CloudSave::Copy* chosen);

    // The game that is played belongs to who has signed in there.
    static void Link(LoginType with, const platform::SocialUser& user);
    // It gives way to another one, or to a new beginning, but is not lost. False when there is no room to
    // keep it, which the player was told.
    static bool Replace(CloudSave::Copy by);

    // Leads to the login, where another game takes the place of this one once no screen shows it any more.
    void PlayInstead(LoginType with, CloudSave::Copy copy);
    // Likewise the game that a guest left behind here, or a new beginning. The account finds this one again.
    void SignOut();
    // For the login screen, before anything in it looks at the save. False when all stays as it was.
    bool TakeChosen();

    // A present for the first account. Only the device's own service for games counts.
    static void CheckRewardLogin();

  private:
    LoginType chosenWith{};
    CloudSave::Copy chosen;
    bool signsOut = false;
};

}  // namespace game
