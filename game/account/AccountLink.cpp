/*
 * Ties the game that is played to a signed-in account, or swaps it for a copy found under one.
 * Link writes the account into the preferences, the player data, the analytics and the web
 * service, then saves. The swap takes two steps: PlayInstead holds the chosen copy in memory and
 * goes back to the login, where TakeChosen installs it once the present save has been kept.
 */
#include "game/account/AccountLink.h"

#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "game/account/LoginService.h"
#include "game/account/ReplacedSaves.h"
#include "game/account/SocialSignIn.h"
#include "game/core/ApplicationManager.h"
#include "game/core/DateTimeHelper.h"
#include "game/net/WebserviceHelper.h"
#include "game/progress/MailBoxData.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/ui/framework/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/MenuTopBar.h"
#include "platform/Analytics.h"

namespace game {

Request<bool> AccountLink::OfferToPlay(const CloudSave::Copy& copy) {
    return PopupManager::Instance().Ask(
        {.title = Texts::Of("Setting/FoundSavedDataTitle"),
         .message = Texts::Fill("Setting/FoundSavedDataDescription", copy.save->playerData->level),
         .submit = Texts::Of("Setting/Setting_Load"),
         .cancel = Texts::Of("UI/No"),
         .xCancels = true});
}

// ---- this game

void AccountLink::Link(LoginType with) {
    const LoginService& service = LoginService::Of(with);
    // Someone must be signed in with this service before Link is called, as the result is
    // dereferenced at once.
    const SocialUser& user = *SocialSignIn::User(with);
    ApplicationManager::LogEvent(std::string("link_") + service.kind);
    Preferences::Current().Set(Preference::loginType, static_cast<int>(with));
    DataManager::Instance().playerData->socialId = user.id;
    TakeNameAndFace(with);
    auto& analytics = platform::Analytics::Current();
    analytics.SetUserProperty("SocialType", service.socialType);
    analytics.SetUserProperty("SocialId", user.id);
    WebserviceHelper::UpdateSocialIdOffline(user.id);
    DataManager::Save();
}

// A player who has chosen a name keeps it.
void AccountLink::TakeNameAndFace(LoginType with) {
    SocialSignIn& social = SocialSignIn::Current();
    const auto rename = [](const std::string& name) {
        PlayerData& named = *DataManager::Instance().playerData;
        if (!name.empty() && named.changeNameCount == 0) named.name = name;
        // Facebook's name may arrive after Link has saved, so the change is marked here for
        // itself.
        DataManager::MarkChanged();
        if (auto* menu = MainMenuScreenController::Instance()) menu->topBar->RefreshAvatar();
    };
    if (with == LoginType::Facebook)
        social.LoadFBFirstName().Then(DataManager::Life(), rename);
    else
        rename(SocialSignIn::User(with)->name);
    social.UpdateProfileAvatar();
}

void AccountLink::CheckRewardLogin() {
    if (!SocialSignIn::User(LoginType::GooglePlay)) return;
    constexpr int days = 99, diamonds = 50;
    DataManager& save = DataManager::Instance();
    // The count rises with each call, but only the call that finds it at 0 sends the mail.
    if (save.playerData->totalLoginTime++ == 0)
        save.mailBoxData->CreateAndAddNewMail("First Login Reward", MailDetail::MailType::Event,
                                              {ItemID::diamond, diamonds}, days * 24 * 60 * 60);
    DataManager::Save();
}

// ---- or another one

void AccountLink::PlayInstead(LoginType with, CloudSave::Copy copy) {
    chosenWith = with;
    chosen = std::move(copy);
    // The copy takes the id of the account it was chosen under, whatever id it was saved with.
    if (const SocialUser* user = SocialSignIn::User(with)) chosen.save->playerData->socialId = user->id;
    ApplicationManager::Instance().BackToSceneLogin();
}

bool AccountLink::TakeChosen() {
    if (!chosen.save) return false;
    // Emptied at once, so a copy is tried only once: a second call returns false, even after a
    // failure below.
    CloudSave::Copy copy = std::exchange(chosen, {});
    // Must come before Install. If the present save can't be kept, nothing is replaced and the
    // player is told.
    if (!ReplacedSaves::Keep()) {
        PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"), Texts::Of("Error/CantSave"));
        return false;
    }
    DateTimeHelper::Instance().LoadTimeFromAccount(copy.save->lastDateOnline);
    copy.Install();
    // Only written after the copy is installed, so a swap that fails leaves the old login type in
    // place.
    Preferences::Current().Set(Preference::loginType, static_cast<int>(chosenWith));
    ApplicationManager::Instance().EndOfStart();
    return true;
}

}  // namespace game
