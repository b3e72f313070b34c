/*
 * Fills the settings from saved data and sends each change back there, or on to another popup,
 * place or web page. Refresh brings the controls in line with that data whenever the screen is
 * enabled and after a login begun here. Two parts have their own refresh: the account button,
 * which signs in or out, and the cloud copy, which can be made once a day and counts down until
 * then. Longer work runs in routines, two of which are remembered so that they can't overlap
 * themselves.
 */
#include "game/ui/menu/settings/UISetting_Controller.h"

#include "engine/app/App.h"
#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Deployment.h"
#include "game/core/LogEvent.h"
#include "game/player/account/AccountLink.h"
#include "game/player/account/CloudSave.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/player/progress/Features.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/services/IAPManager.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/login/PopupLoginController.h"
#include "game/ui/login/UILanguageController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/settings/UIChangeNameController.h"
#include "game/ui/menu/settings/UIDeleteAccountController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/ui/widgets/signs/SetUsable.h"
#include "platform/Device.h"
#include "platform/Links.h"

namespace game {

DESCRIBE(UISetting_Controller) {
    AUTHORED(toggleSecondFinger, toggleLowFps, btnLogin, btnSave, btnLanguages, btnChangeName,
             btnDeleteAccount, btnPrivacy, btnRateApp, btnContact, btnCredits, btnStorybook, btnRefreshIAP,
             textLogin, txtSaveCountdown, btnUser);
}

Routine UISetting_Controller::Show() {
    co_await PopupManager::Instance().Open<UISetting_Controller>("ui/menu/settings/settings").UntilClosed();
}

// Reminds of the save's copy in the cloud: who has an account and made none today.
static bool RemindsOfCopy() {
    // The login type is stored as a number, hence the cast before comparing.
    const bool isGuest =
        Preferences::Current().Int(Preference::loginType) == static_cast<int>(LoginType::Guest);
    // All of it must hold, the connection too: offline there is no reminder, since no copy could
    // be made.
    return CloudSave::Current().HasCloud() && Features::IsOpen(Feature::CloudCopy) && !isGuest &&
           platform::IsOnline() &&
           DateTimeHelper::GetTimeNow() > DataManager::Instance().lastSaveTime + TimeSpan::Days(1);
}
// Puts the reminder on the way to the settings, so that it is seen before they are opened.
static Notices AtSettings(const Place::News&) { return {.red = RemindsOfCopy()}; }

static const Place settings("Settings",
                            {.opens = UISetting_Controller::Show, .number = 16, .waits = AtSettings});

void UISetting_Controller::OnCreated() {
    toggleSecondFinger->changed.Add(this, [](bool isOn) {
        DataManager::Instance().canUseDoubleFinger = isOn;
        DataManager::MarkChanged();
    });
    toggleLowFps->changed.Add(this, [](bool isOn) {
        // The switch asks for the low rate while the save keeps the high one, so the value is
        // turned round here and again in Refresh.
        DataManager::Instance().isHighFPS = !isOn;
        // Applies at once to the running app, if there is one; the save alone would not change the
        // current pictures.
        if (App* app = App::Find()) app->halfThePictures = isOn;
        DataManager::MarkChanged();
    });
    btnLogin->tapped.Add(this, [this] { StartRoutine(SignInOrOut()); });
    btnSave->tapped.Add(this, [this] {
        // An upload or its question that is still open keeps a second tap from starting another.
        if (!keeping) keeping = StartRoutine(KeepCopy());
    });
    btnLanguages->tapped.Add(this, [this] { StartRoutine(ChooseLanguage()); });
    btnChangeName->tapped.Add(this, [] { UIChangeNameController::Open(); });
    btnDeleteAccount->tapped.Add(this, [] { UIDeleteAccountController::Open(); });
    btnPrivacy->tapped.Add(this, [] { platform::Links::Current().Open(Deployment::Get().privacyPolicy); });
    btnRateApp->tapped.Add(this, [] {
        // Who goes to the rating page from here needs no reminder any more, whether or not they
        // rate.
        DataManager::Instance().remindRatingData.remindAgain = false;
        DataManager::MarkChanged();
        platform::Links::Current().Open(Deployment::RatingPage());
    });
    btnContact->tapped.Add(this, [this] { StartRoutine(Go("Contacts")); });
    btnCredits->tapped.Add(this, [] {
        PopupManager::Instance().CreatePopupMessage(Texts::Of("Setting/Credits"),
                                                    Texts::Of("Setting/CreditsText"));
    });
    btnStorybook->tapped.Add(this, [this] { OpenStoryBook(); });
    // While the feature is closed the button still answers a tap, with the reason.
    btnStorybook->tappedUnusable.Add(
        this, [] { PopupManager::Instance().CreateToast(Features::WhyClosed(Feature::StoryBook)); });
    btnRefreshIAP->tapped.Add(this, [this] {
        if (!asking) asking = StartRoutine(AskForPurchases());
    });
    // At the end of the countdown the button becomes usable without reopening the settings.
    txtSaveCountdown->over.Add(this, [this] { RefreshSaveGame(); });
    btnUser->tapped.Add(this, [] {
        platform::CopyText(Player().UserId());
        PopupManager::Instance().CreateToast(Texts::Of("Setting/IdCopied"));
    });
}

void UISetting_Controller::OnEnabled() {
    IPopupController::OnEnabled();
    Refresh();
}

void UISetting_Controller::Refresh() {
    // Set silently, so that showing the saved value doesn't pass for a change made by the player.
    toggleSecondFinger->SetSilently(DataManager::Instance().canUseDoubleFinger);
    toggleLowFps->SetSilently(!DataManager::Instance().isHighFPS);
    // A deployment without a policy address shows no button, and likewise for the rating page
    // below.
    btnPrivacy->GetObject().SetActive(!Deployment::Get().privacyPolicy.empty());
    btnRateApp->GetObject().SetActive(!Deployment::RatingPage().empty());
    btnContact->GetObject().SetActive(Place::IsOpen("Contacts", WSHomeScreenResponse()));
    btnUser->GetObject().FindBelow<Label>()->SetText(
        Texts::Fill("Setting/IdAndVersion", Player().UserId(), appVersion));
    SetUsable(*btnStorybook, Features::IsOpen(Feature::StoryBook));
    RefreshAccount();
    RefreshSaveGame();
}

void UISetting_Controller::OpenStoryBook() {
    Close();
    // The menu runs this routine, not the settings, as they are just closing.
    MainMenuScreenController::Instance()->StartRoutine(Go("StoryBook"));
}

// What was bought on another device, or never arrived here.
Routine UISetting_Controller::AskForPurchases() {
    // Held until the routine ends, so the cover stays over both steps.
    const Hold busy = LoadingCanvas::Show();
    IAPManager& shop = IAPManager::Instance();
    // The shop has to be set up before it can restore anything.
    co_await shop.InitializePurchasing(true);
    co_await shop.RestoreTransactions();
}

// ---- the account

static bool IsGuest() { return SocialSignIn::LastLogin() == LoginType::Guest || Player().IsGuest(); }

// Only the device's own service is left from here; with the others the player stays.
void UISetting_Controller::RefreshAccount() {
    // Three cases: a guest can log in, a Google Play player can log out, and anyone else sees that
    // they are logged in on a button that can't be used.
    const bool canLeave = SocialSignIn::LastLogin() == LoginType::GooglePlay;
    textLogin->SetText(Texts::Of(IsGuest()  ? "Setting/Setting_Login"
                                 : canLeave ? "Setting/Setting_LogOut"
                                            : "Setting/Setting_Loggedin"));
    btnLogin->GetObject().Get<ImageView>().Show(IsGuest() ? "ui/button" : "ui/button@water");
    SetUsable(*btnLogin, IsGuest() || canLeave);
}

Routine UISetting_Controller::SignInOrOut() {
    // The tap is checked here again, which keeps players who can't leave from reaching the
    // question below.
    if (!btnLogin->usable) co_return;
    if (IsGuest()) co_return OfferLogin();
    const bool leaves =
        co_await PopupManager::Instance().Ask({.title = Texts::Of("Setting/LogoutPromptTitle"),
                                               .message = Texts::Of("Setting/LogoutPromptDescription"),
                                               .submit = Texts::Of("Setting/Setting_LogOut"),
                                               .cancel = Texts::Of("UI/Cancel")});
    if (leaves) AccountLink::Current().SignOut();
}

void UISetting_Controller::OfferLogin() {
    // The login can outlast this screen, so its callback tests the screen before refreshing it.
    const Spawned<UISetting_Controller> screen = this;
    PopupLoginController::Open([screen] {
        if (screen) screen->Refresh();
    });
}

// ---- its copy in the cloud

static constexpr TimeSpan betweenCopies = TimeSpan::Days(1);

void UISetting_Controller::RefreshSaveGame() {
    // With a copy made on Monday at 10:00, the button is usable from Tuesday at 10:00 on.
    const bool canSave = DateTimeHelper::GetTimeNow() - DataManager::Instance().lastSaveTime >= betweenCopies;
    btnSave->GetObject().SetActive(CloudSave::Current().HasCloud());
    SetUsable(*btnSave, canSave);
    // The badge needs both: the day has passed and the player is one to be reminded, so a guest
    // sees a usable button without a badge.
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(btnSave->GetObject(), {.green = canSave && RemindsOfCopy()}, false);
    // Counts to the same moment at which canSave turns true, so the refresh at its end finds the
    // button usable.
    if (!canSave) txtSaveCountdown->CountTo(DataManager::Instance().lastSaveTime + betweenCopies);
}

Routine UISetting_Controller::KeepCopy() {
    if (!btnSave->usable) co_return;
    // A guest has no account to keep a copy under, so they are offered a login instead. The upload
    // doesn't follow by itself; it takes another tap.
    if (IsGuest()) {
        const bool wantsAccount =
            co_await PopupManager::Instance().Ask({.title = Texts::Of("Setting/LoginBackupTitle"),
                                                   .message = Texts::Of("Setting/LoginBackupDescription"),
                                                   .submit = Texts::Of("Setting/Setting_Login"),
                                                   .cancel = Texts::Of("UI/Cancel")});
        if (wantsAccount) OfferLogin();
        co_return;
    }
    LogEvent("data_backup_start");
    const bool isKept = co_await CloudSave::Current().Upload();
    if (isKept) LogEvent("data_backup_complete");
    // Runs after a failure too, so the button and countdown follow the stored time of the last
    // copy, whatever came of the upload.
    RefreshSaveGame();
}

// ---- its language

Routine UISetting_Controller::ChooseLanguage() {
    const std::string code = co_await UILanguageController::Choose();
    // No code means that no language was chosen, and nothing changes.
    if (code.empty()) co_return;
    LogEvent("change_language_setting", {{"language_code", code}});
    // What is on the screen was written in the old one.
    PopupManager::Instance().CreatePopupDialog({.title = Texts::Of("Setting/LanguageChanged"),
                                                .message = Texts::Of("Setting/RestartNotice"),
                                                .submit = Texts::Of("UI/Ok"),
                                                .cancel = Texts::Of("UI/Cancel"),
                                                .onSubmit = [code] {
                                                    // Only agreement gets here; cancelling leaves the
                                                    // old language in use and in the preferences. It is
                                                    // stored as well as set, and the way back through
                                                    // the login builds the screens anew.
                                                    Texts::SetLanguage(code);
                                                    Preferences::Current().Set(Preference::language, code);
                                                    JustChangeLanguage = true;
                                                    SceneLoader::Instance().BackToSceneLogin();
                                                }});
}

}  // namespace game
