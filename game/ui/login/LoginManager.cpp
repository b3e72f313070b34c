/*
 * Runs the login scene as routines, of which Do lets one run at a time. Begin either logs a new
 * guest in at once, or shows the title and, after the version check, the buttons. Playing as guest
 * and signing in first settle which saved game goes on, then lead to CallLoginService like the
 * plain login. That one asks the server, takes over its reply and enters the account, or shows the
 * error and the buttons again.
 */
#include "game/ui/login/LoginManager.h"

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "game/core/Deployment.h"
#include "game/core/LogEvent.h"
#include "game/fight/run/StartRun.h"
#include "game/player/account/AccountLink.h"
#include "game/player/account/LoginService.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/account/VersionCheck.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Session.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/services/ReferrerParameters.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/login/LoginPanel.h"
#include "game/ui/login/PopupLoginController.h"
#include "game/ui/login/UILanguageController.h"
#include "game/ui/menu/settings/UISetting_Controller.h"
#include "platform/BannerAd.h"
#include "platform/Device.h"
#include "platform/InstallReferrer.h"
#include "platform/Links.h"

namespace game {

DESCRIBE(LoginManager) {
    AUTHORED(panel);
    OPERATIONS(OnButtonLoginClicked, OnButtonPlayAsGuestClicked, OnButtonLoginFacebookClicked,
               OnButtonLoginGooglePlayClicked, OnButtonLoginGameCenterClicked, OnShowOptionsLogin,
               OnButtonLanguageClicked, OnClickButtonPrivacyPolicy);
}

// A routine that comes while another is under way is dropped, not queued.
void LoginManager::Do(Routine what) {
    if (!doing) doing = StartRoutine(std::move(what));
}

// ---- to the door

// Which advertisement brought the player here, for those who pay for them.
static void TellFirstOpen() {
    constexpr const char* firstOpen = "first_open_vantaril";
    // The flag is written before the event is sent, so later starts with the same preferences
    // don't send it again.
    if (Preferences::Current().Int(firstOpen) != 0) return;
    Preferences::Current().Set(firstOpen, 1);
    // The referrer text is only read here; LoadDataFromServer takes it away later, for its own
    // event.
    LogEvent(firstOpen, ReferrerParameters(platform::InstallReferrer::Current().text));
}

Routine LoginManager::Begin() {
    co_await Until(GameStart::IsDone);
    platform::BannerAd::Current().Show(false);
    AccountLink::Current().TakeChosen();
    const bool wasHereBefore = Preferences::Current().Int(Preference::firstSession) != 0;
    // CallLoginService sets firstSession only after a reply was taken over, so a guest whose first
    // login failed counts as new at the next start too.
    if (!wasHereBefore && SocialSignIn::LastLogin() == LoginType::Guest) {
        co_await CallLoginService();
        co_return;
    }
    TellFirstOpen();
    {
        // The braces end the hold as soon as the title has landed, so the overlay is no longer
        // raised by it during the version check.
        const Hold transition = ScreenOverlayCanvasManager::Raise();
        co_await Until([] { return !SceneLoader::Instance().IsLoading(); });
        co_await panel->AnimateTitle();
    }
    co_await PassVersionCheck(WebserviceHelper::Current().checkVersion);
    panel->StartShowButtons();
}

// ---- who it is

Routine LoginManager::PlayAsGuest() {
    // Who already is a guest has nothing to settle and goes straight to the login.
    if (SocialSignIn::LastLogin() != LoginType::Guest) {
        CloudSave::Copy before;
        co_await AccountLink::ChooseGame("", {}, &before);
        const bool isLoggedIn = Preferences::Current().Int(Preference::loggedIn) == 1;
        // Without a chosen save, loggedIn 1 ends it here. With loggedIn 0 the empty copy still
        // goes on to Replace, as there is no login to stay with.
        if (!before.save && isLoggedIn) co_return;  // the player stays who they are
        if (!AccountLink::Replace(std::move(before))) co_return;
        // Or else nothing would offer this guest an account.
        Preferences::Current().Set(Preference::loginType, static_cast<int>(LoginType::Guest));
    }
    co_await CallLoginService();
}

Routine LoginManager::SignIn(LoginType with) {
    const std::string name = LoginService::Of(with).signIn;
    LogEvent("signin_start_" + name);
    // Read before Login, because the comparison further down needs the service used before this
    // sign-in.
    const LoginType before = SocialSignIn::LastLogin();
    const SignInResult login = co_await SocialSignIn::Current().Login(with);
    if (login.outcome != SignInResult::SignedIn) co_return SocialSignIn::ShowFailure(with, login);
    const SocialUser user = *SocialSignIn::User(with);
    LogEvent("signin_complete_" + name);
    LogEvent("data_restore_start");
    CloudSave::Copy copy = co_await CloudSave::Current().Download(with);
    // Only ObjectNotFound means that the account has no copy yet, and then the sign-in goes on
    // without one. After any other failure a copy may well exist, so it stops before the present
    // game is tied to the account.
    if (!copy.save && copy.code != platform::CloudFiles::ObjectNotFound)
        co_return;  // the player was told why
    LogEvent("data_restore_complete");

    CloudSave::Copy chosen;
    co_await AccountLink::ChooseGame(user.id, std::move(copy), &chosen);
    const std::string owner = Player().socialId;
    // The present game goes on by itself if no other was chosen and it belongs to this account:
    // the same service as last time, or the same socialId. A guest without a socialId who signs in
    // with GooglePlay meets neither, and is asked below. A game whose socialId is another user's
    // isn't offered.
    bool goesOn = !chosen.save && (before == with || owner == user.id);
    // What a guest has reached may go on under the account.
    if (!chosen.save && !goesOn && owner.empty())
        goesOn = co_await AccountLink::OfferToPlay(DataManager::Instance());
    // Replace gets the chosen save, or an empty copy when nothing was chosen and the present game
    // may not go on. Login type and socialId are written only after it agreed, so a refusal leaves
    // both as they were.
    if (!goesOn && !AccountLink::Replace(std::move(chosen))) co_return;
    Preferences::Current().Set(Preference::loginType, static_cast<int>(with));
    // Fetched after Replace, so that the account is written into the game that goes on and not
    // into the one before.
    PlayerData& player = Player();
    player.socialId = user.id;
    if (with == LoginType::GooglePlay) player.avatarUrl = user.avatarUrl;
    co_await CallLoginService();
}

void LoginManager::OnShowOptionsLogin() {
    if (doing) return;
    // The open popup doesn't occupy doing, so the other buttons still work. A finished link starts
    // the login through Do, which drops it if something else is running by then.
    PopupLoginController::Open([this] { Do(CallLoginService()); });
}

// ---- in

void LoginManager::LoadDataFromServer(const WSLoginResponse& response) {
    WebserviceHelper& service = WebserviceHelper::Current();
    service.qv = response.qv;
    service.accessToken = response.accessToken;
    Session::Current().isLeagueDisabled = response.isLeagueDisabled;
    ServerDay::Current().Begin();
    Player().RecalculateStamina();
    for (const auto& piece : Inventory().equipments) piece->isNew = false;
    // Taking the text out leaves it empty, so another login in the same session doesn't send the
    // attribution twice.
    const std::string referrer = std::exchange(platform::InstallReferrer::Current().text, {});
    if (!referrer.empty()) LogEvent("Attribution", ReferrerParameters(referrer));
}

Routine LoginManager::CallLoginService() {
    Hold busy = LoadingCanvas::Show();
    const auto reply = co_await WebserviceHelper::Current().login();
    // The loading canvas is let go here, before an error is shown or a scene is loaded.
    busy = {};
    // This is false both without a reply and when taking the reply over fails. In the second case
    // reply is still set, so the player sees serverError and keeps the login info. Without a
    // reply, the login info is cleared for every error but cantConnectToServer.
    const bool isLoaded =
        reply && Guarded("beginning after the login", [&] { LoadDataFromServer(reply.record); });
    if (!isLoaded) {
        // Who only has no connection stays who they are.
        if (!reply && reply.Error().code != ErrorCode::cantConnectToServer)
            SocialSignIn::Current().ClearLoginInfo();
        (reply ? WSError{ErrorCode::serverError} : reply.Error()).Show();
        // RefreshUI runs within this call, so the buttons fit the login info as it is after the
        // failure.
        co_return panel->StartShowButtons();
    }
    // Both flags are set before a scene is entered: loggedIn makes the panel offer the single tap,
    // firstSession ends the silent guest login in Begin.
    Preferences::Current().Set(Preference::loggedIn, 1);
    Preferences::Current().Set(Preference::firstSession, 1);
    if (Player().name.empty())
        co_await EnterNewAccount();
    else
        co_await EnterAccount();
}

Routine LoginManager::EnterAccount() {
    SocialSignIn::Current().UpdateProfileAvatar();
    DataManager& save = DataManager::Instance();
    // Who has only changed the language goes back to where that was.
    const bool wasInMenu = std::exchange(UISetting_Controller::JustChangeLanguage, false);
    // The exchange above resets JustChangeLanguage, so it counts for one login only. A player
    // still in the tutorial who has just changed the language gets the main menu now, and the
    // lesson at the next login.
    const bool isInLesson = save.IsInGamePlayTutorial() && !wasInMenu;
    LogEvent("login", {{"sign_up_method", LoginService::Present().kind}});
    if (!isInLesson) co_return co_await SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
    // An unfinished lesson is entered as a run of the current story map, on Easy, without passing
    // the main menu.
    RunPlan plan = RunPlan::OfMap(Story().currentMap, StoryDifficulty::Easy);
    plan.gameId = "StoryMode";
    co_await StartRun(std::move(plan));
}

// Who has no name yet gets one at the end of the first run.
Routine LoginManager::EnterNewAccount() {
    // Cut to two letters so that it can equal the game's own code: vi-VN becomes vi, and
    // language_is_same is then 1 if the game runs in vi.
    const std::string ofDevice = platform::DeviceLanguage().substr(0, 2), ofGame{Texts::Language()};
    LogEvent("sign_up", {{"sign_up_method", LoginService::Present().kind},
                         {"version", std::string(appVersion)},
                         {"language_device", ofDevice},
                         {"language_game", ofGame},
                         {"language_is_same", ofDevice == ofGame ? 1 : 0}});
    co_await SceneLoader::Instance().LoadLevel(SceneName::gamePlayTutorial);
}

// ---- around it

Routine LoginManager::ChooseLanguage() {
    const std::string code = co_await UILanguageController::Choose();
    if (code.empty()) co_return;
    // The language must be set before RefreshUI, which reads it again to name the present one.
    Texts::SetLanguage(code);
    Preferences::Current().Set(Preference::language, code);
    panel->RefreshUI();
    LogEvent("change_language_home", {{"language_code", code}});
}

// Doesn't go through Do, so the policy can be opened while a login is under way.
void LoginManager::OnClickButtonPrivacyPolicy() {
    platform::Links::Current().Open(Deployment::Get().privacyPolicy);
}

}  // namespace game
