/*
 * Links the game on this device to a social account, or puts another saved game in its place.
 * ChooseGame offers the player the saves known for an account, and Link writes the account into
 * the present game. PlayInstead and SignOut only note the wish in chosen, chosenWith and signsOut
 * and go back to the login scene. TakeChosen carries it out there through Replace, which keeps the
 * present game before it is overwritten.
 */
#include "game/player/account/AccountLink.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LogEvent.h"
#include "game/player/account/LoginService.h"
#include "game/player/account/ReplacedSaves.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/net/PlainLine.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/Analytics.h"

namespace game {

Request<bool> AccountLink::OfferToPlay(DataManager& game) {
    return PopupManager::Instance().Ask(
        {.title = Texts::Of("Setting/FoundSavedDataTitle"),
         .message = Texts::Fill("Setting/FoundSavedDataDescription", game.playerData->level),
         .submit = Texts::Of("Setting/Setting_Load"),
         .cancel = Texts::Of("UI/No"),
         .xCancels = true});
}

// Nobody is asked twice about what looks the same to them.
static bool IsAsFar(DataManager& one, DataManager& other) {
    // Compares only level, experience, gold and diamonds; saves that differ in anything else still
    // count as equal.
    const PlayerData &a = *one.playerData, &b = *other.playerData;
    return a.level == b.level && a.exp == b.exp && a.gold == b.gold && a.diamond == b.diamond;
}

// When every offer is declined or there is none, *chosen stays as it was. It is written after
// waiting for the player, so it must live as long as the routine.
Routine AccountLink::ChooseGame(std::string socialId, CloudSave::Copy inCloud, CloudSave::Copy* chosen) {
    const PlayerData& player = Player();
    // A player at level 12 on the same account is offered only kept games above 12. On another
    // account the bound is 0.
    const int reached = player.socialId == socialId ? player.level : 0;  // what is played came after those
    std::vector<CloudSave::Copy> games = ReplacedSaves::Find(socialId);
    std::erase_if(games, [&](const CloudSave::Copy& game) {
        return game.Level() <= reached || (inCloud.save && IsAsFar(*game.save, *inCloud.save));
    });
    // Has to come before inCloud is moved into the list below.
    if (inCloud.Level() > player.level) ReplacedSaves::KeepFurther(socialId, inCloud);
    // The furthest game is offered first, and the cloud's goes behind those of its own level: 20,
    // 15 and 10 on the device with 15 in the cloud become 20, 15, the cloud's 15, 10.
    std::ranges::sort(games, std::greater(), &CloudSave::Copy::Level);
    if (inCloud.save)  // what is as far on this device was played later
        games.insert(
            std::ranges::upper_bound(games, inCloud.Level(), std::greater(), &CloudSave::Copy::Level),
            std::move(inCloud));
    // One question at a time; the first yes ends the asking, and the remaining games are not
    // offered.
    for (CloudSave::Copy& game : games) {
        const bool isWanted = co_await OfferToPlay(*game.save);
        if (isWanted) co_return void(*chosen = std::move(game));
    }
}

// ---- this game

// A player who has chosen a name keeps it.
static void TakeNameAndFace(LoginType with, const SocialUser& user) {
    SocialSignIn& social = SocialSignIn::Current();
    // Looks up Player() when it runs, since the name from Facebook may arrive after this function
    // has returned. An empty name changes nothing.
    const auto rename = [](const std::string& name) {
        PlayerData& named = Player();
        if (!name.empty() && named.changeNameCount == 0) named.name = PlainLine(name, longestPlayerName);
        DataManager::MarkChanged();
        EventSystemServiceStatic::DispatchAll(GameEvent::OnProfileChanged);
    };
    if (with == LoginType::Facebook)
        social.LoadFBFirstName().Then(DataManager::Life(), rename);
    else
        rename(user.name);
    social.UpdateProfileAvatar();
}

// The new socialId is in place before the save at the end. A name from Facebook may come later
// than that save, which is why rename marks the data as changed itself.
void AccountLink::Link(LoginType with, const SocialUser& user) {
    const LoginService& service = LoginService::Of(with);
    LogEvent(std::string("link_") + service.kind);
    Preferences::Current().Set(Preference::loginType, static_cast<int>(with));
    Player().socialId = user.id;
    TakeNameAndFace(with, user);
    auto& analytics = platform::Analytics::Current();
    analytics.SetUserProperty("SocialType", service.socialType);
    analytics.SetUserProperty("SocialId", user.id);
    WebserviceHelper::UpdateSocialIdOffline(user.id);
    DataManager::Save();
}

void AccountLink::CheckRewardLogin() {
    // Without a Google Play user the login isn't even counted, so the reward still waits for the
    // first one that has it.
    if (!SocialSignIn::User(LoginType::GooglePlay)) return;
    constexpr int days = 99, diamonds = 50;
    // The count is compared before it is raised, so only the step from 0 to 1 sends the mail. It
    // lasts 99 days, which is 8,553,600 seconds.
    if (Player().totalLoginTime++ == 0)
        MailBox().CreateAndAddNewMail("First Login Reward", MailDetail::MailType::Event,
                                      {ItemID::diamond, diamonds}, days * 24 * 60 * 60);
    DataManager::Save();
}

// ---- or another one

void AccountLink::PlayInstead(LoginType with, CloudSave::Copy copy) {
    chosenWith = with;
    chosen = std::move(copy);
    // The save takes on the id of the account it was chosen with. The copy must hold a save
    // whenever that account has a user, as it is dereferenced here.
    if (const SocialUser* user = SocialSignIn::User(with)) chosen.save->playerData->socialId = user->id;
    SceneLoader::Instance().BackToSceneLogin();
}

// False means that the present game is still in place. A copy without a save stands for a fresh
// start.
bool AccountLink::Replace(CloudSave::Copy by) {
    // What is played now must be stored before it is overwritten; if that fails, the player is
    // told and nothing is replaced.
    if (!ReplacedSaves::Keep()) {
        PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"), Texts::Of("Error/CantSave"));
        return false;
    }
    if (by.save)
        by.Install();
    else
        DataManager::ResetToDefault();
    GameStart::Repeat();
    return true;
}

void AccountLink::SignOut() {
    signsOut = true;
    SceneLoader::Instance().BackToSceneLogin();
}

bool AccountLink::TakeChosen() {
    // The wish is cleared as it is read, so a failed attempt isn't repeated at the next login.
    // Signing out goes before a chosen game.
    if (std::exchange(signsOut, false)) {
        // Whoever played here as a guest before goes on with that.
        std::vector<CloudSave::Copy> guests = ReplacedSaves::Find("");
        // With no guest game kept this is end(), and the empty copy passed on leads to a new game.
        const auto furthest = std::ranges::max_element(guests, {}, &CloudSave::Copy::Level);
        if (!Replace(furthest == guests.end() ? CloudSave::Copy() : std::move(*furthest))) return false;
        // Only after the replacement has worked; otherwise the player stays signed in with the
        // game that is still there.
        SocialSignIn::Current().ClearLoginInfo();
        return true;
    }
    if (!chosen.save) return false;
    // Read now, because the exchange below empties chosen. The exchange also means that a failed
    // replacement has to be chosen again.
    const DateTime lastOnline = chosen.save->lastDateOnline;
    if (!Replace(std::exchange(chosen, {}))) return false;
    DateTimeHelper::Instance().LoadTimeFromAccount(lastOnline);
    // The login type changes only once the game that belongs to it is in place.
    Preferences::Current().Set(Preference::loginType, static_cast<int>(chosenWith));
    return true;
}

}  // namespace game
