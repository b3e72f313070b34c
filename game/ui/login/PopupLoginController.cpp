/*
 * Signs the player in to a service and ties the present game to that account, or changes to the
 * other game found for it. Each button goes through LinkWith to Link, which signs in, downloads
 * the cloud copy and lets the player choose. A chosen save is handed to PlayInstead; otherwise the
 * link is made, the popup closes and the callback from Open runs. The menu reaches the same popup
 * through the Place at the end.
 */
#include "game/ui/login/PopupLoginController.h"

#include "engine/files/Preferences.h"
#include "game/core/AudioManager.h"
#include "game/core/LogEvent.h"
#include "game/player/account/AccountLink.h"
#include "game/player/account/LoginService.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/save/DataManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

DESCRIBE(PopupLoginController) {
    AUTHORED(message);
    OPERATIONS(OnButtonLoginFBClicked, OnButtonLoginGooglePlayClicked, OnButtonLoginGameCenterClicked);
}

PopupLoginController& PopupLoginController::Open(std::function<void()> onLoginSuccess) {
    auto& popup = PopupManager::Instance().Open<PopupLoginController>("ui/login/link");
    popup.onLoginSuccess = std::move(onLoginSuccess);
    popup.message->SetActive(CloudSave::Current().HasCloud());
    AudioManager::PlaySound("popupMessage");
    return popup;
}

void PopupLoginController::LinkWith(LoginType service) {
    // One attempt at a time. Link returns without closing when sign-in or download fails, so the
    // player can try again.
    if (!linking && !IsClosing()) linking = StartRoutine(Link(service));
}

Routine PopupLoginController::Link(LoginType with) {
    LogEvent(std::string("link_") + LoginService::Of(with).kind + "_start");
    const SignInResult login = co_await SocialSignIn::Current().Login(with);
    if (login.outcome != SignInResult::SignedIn) co_return SocialSignIn::ShowFailure(with, login);
    const SocialUser user = *SocialSignIn::User(with);
    CloudSave::Copy copy = co_await CloudSave::Current().Download(with);
    if (!copy.save && copy.code != platform::CloudFiles::ObjectNotFound)
        co_return;  // the player was told why

    // Until the player has said which game goes on, nothing is linked: no copy of this one can take the place
    // of the one in the cloud.
    CloudSave::Copy chosen;
    co_await AccountLink::ChooseGame(user.id, std::move(copy), &chosen);
    if (chosen.save) co_return AccountLink::Current().PlayInstead(with, std::move(chosen));
    AccountLink::Link(with, user);
    AccountLink::CheckRewardLogin();
    // Taken out before Close, because OnReturned empties onLoginSuccess and the callback would be
    // lost.
    const auto told = std::move(onLoginSuccess);
    Close();
    if (told) told();
}

void PopupLoginController::OnReturned() {
    IPopupController::OnReturned();
    onLoginSuccess = {};
}

static Routine OpenFromMenu() { co_await PopupLoginController::Open().UntilClosed(); }
static bool IsGuest(const Place::News&) {
    // Read anew at each call, so the menu entry follows a link made meanwhile.
    return Preferences::Current().Int(Preference::loginType) == static_cast<int>(LoginType::Guest);
}
static const Place login("Login", {.opens = OpenFromMenu, .isOpen = IsGuest});

}  // namespace game
