/*
 * Signs the player in with the social network, Google Play or Game Center, and asks the network's
 * graph for a name and a picture. Login starts the routine SignIn, which prepares the service,
 * lets it sign in unless somebody already is, and answers by what User finds afterwards. Saving is
 * held from the start of that routine until two seconds after its answer, and also while the
 * network reports that it hides the game.
 */
#include "game/player/account/SocialSignIn.h"

#include "engine/base/Json.h"
#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "engine/scene/Within.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/account/GuestManager.h"
#include "game/player/net/CheckInternet.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/SaveKeeper.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/Links.h"

namespace game {

using platform::SocialNetwork, platform::SocialService, platform::SocialServices;

namespace {

// Real seconds. The second one includes typing a password where the game goes on behind the service's page.
constexpr double longestInit = 10, longestSignIn = 120;

SocialNetwork& Network() { return SocialServices::Current().network; }

struct Known {
    SocialService* service;
    const char* name;
};
// Guest has no service, and neither has a number that matches no case, as LastLogin might read
// from the preferences: both get null. Login checks for that before SignIn uses the pointer.
Known ServiceOf(LoginType type) {
    auto& services = SocialServices::Current();
    switch (type) {
        case LoginType::Facebook:
            return {&services.network, "Facebook"};
        case LoginType::GooglePlay:
            return {&services.gameService, "GooglePlay"};
        case LoginType::GameCenter:
            return {&services.gameCenter, "GameCenter"};
        case LoginType::Guest:
            break;
    }
    return {nullptr, "Guest"};
}

// What the network's graph says, as far as it makes sense.
JsonValue Understood(const SocialNetwork::GraphReply& reply) {
    JsonValue json;
    if (!reply.error.empty())
        LogError("Error Response");  // its words may quote the player's token
    else
        Guarded("reading what the social network says", [&] { json = JsonValue::Parse(reply.json); });
    return json;
}

// Whatever is no web address leaves the old picture in place, and without a loaded save there is
// no player to give it to.
void UseAvatar(const std::string& address) {
    if (!platform::IsWebAddress(address) || !DataManager::IsInited()) return;
    Player().avatarUrl = address;
    DataManager::MarkChanged();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnProfileChanged);
}

}  // namespace

SocialSignIn::SocialSignIn(World& ofWorld) : world(ofWorld) {
    Network().onHideGame.Add(
        [this](bool isGameShown) { covered = isGameShown ? Hold() : SaveKeeper::Current().HoldSaving(); });
}

// ---- signing in

const SocialUser* SocialSignIn::User(LoginType of) {
    const SocialService* service = ServiceOf(of).service;
    if (!service || !service->user) return nullptr;
    // The cloud knows files by it, where dots alone would lead to another folder.
    const std::string& id = service->user->id;
    // An empty id, one of dots alone such as "..", or one of more than 128 characters counts as
    // nobody being signed in; "a.b" passes.
    const bool isSound = id.size() <= 128 && id.find_first_not_of('.') != id.npos;
    return isSound ? &*service->user : nullptr;
}

Request<SignInResult> SocialSignIn::Login(LoginType with, bool isSilentLogin) {
    if (!ServiceOf(with).service) return SignInResult();
    const Answer<SignInResult> answer;
    world.routines.Start(SignIn(with, isSilentLogin, answer));
    return answer;
}

Routine SocialSignIn::SignIn(LoginType with, bool isSilent, Answer<SignInResult> answer) {
    // Belongs to the whole routine, so saving stays held through both waits and the pause after
    // the answer.
    const Hold saving = SaveKeeper::Current().HoldSaving();
    const SocialService& service = *ServiceOf(with).service;
    SignInResult login;
    {
        const Hold busy = isSilent ? Hold() : LoadingCanvas::Show();
        const bool isReady = co_await Within(longestInit, service.init());
        // Who is signed in already isn't asked again. When init doesn't succeed, the service's
        // page stays closed and login keeps its default value.
        if (isReady && !User(with)) login = co_await Within(longestSignIn, service.signIn());
        // User decides, not the service's own word: a reported success without a usable id falls
        // back to the default result.
        if (User(with))
            login = {.outcome = SignInResult::SignedIn};
        else if (login.outcome == SignInResult::SignedIn)
            login = {};  // as whom?
    }
    if (isSilent && with == LoginType::GooglePlay && User(with)) UseAvatar(User(with)->avatarUrl);
    // Comes before the pause, so the caller goes on at once while saving still waits.
    answer(login);
    co_await Seconds(2);
    // Ends the hold from onHideGame as well, even if the network has not reported that the game is
    // visible again.
    covered = {};
}

LoginType SocialSignIn::LastLogin() {
    const auto login = static_cast<LoginType>(Preferences::Current().Int(Preference::loginType));
    return ServiceOf(login).service ? login : LoginType::Guest;
}

// The stored login is Guest again before onLogout is raised, so a listener that asks LastLogin
// finds the new state.
void SocialSignIn::ClearLoginInfo() {
    LogOut();
    GuestManager::ForgetAccessToken();
    WebserviceHelper::Current().accessToken.clear();
    WebserviceHelper::Current().qv.clear();
    Preferences::Current().Set(Preference::loggedIn, 0);
    Preferences::Current().Set(Preference::loginType, static_cast<int>(LoginType::Guest));
    onLogout();
}

void SocialSignIn::LogOut() {
    // Done before the check for a user, or LoadFBFirstName could still return the former player's
    // name.
    fbFirstName.clear();
    if (!Network().user) return;  // perhaps it isn't even ready
    Network().signOut();
    Network().user.reset();
}

void SocialSignIn::UpdateProfileAvatar() {
    const LoginType login = LastLogin();
    if (login == LoginType::GooglePlay) Login(login, true);  // brings it along
    if (login == LoginType::Facebook) LoadAvatar(Player().socialId, 128).Then(&life, UseAvatar);
}

void SocialSignIn::ShowFailure(LoginType with, const SignInResult& login) {
    if (login.outcome == SignInResult::Failed) World::Current().routines.Start(ExplainFailure(with, login));
}

// Takes login by value, since the online check may outlast the caller's result. Only Facebook's
// own reason is shown, and only while online; otherwise the default text stays.
Routine SocialSignIn::ExplainFailure(LoginType with, SignInResult login) {
    std::string reason = Texts::Of("LoginIntroRegister/Login Failed DefaultError");
    if (with == LoginType::Facebook && !login.error.empty()) {
        const bool isOnline = co_await CheckInternet::IsOnline();
        if (isOnline) reason = Texts::Fill("LoginIntroRegister/Reason:", login.error);
    }
    PopupManager::Instance().CreatePopupMessage(
        Texts::Of("LoginIntroRegister/Login Failed"),
        Texts::Fill("LoginIntroRegister/Login Failed Description", ServiceOf(with).name, reason));
}

// ---- the social network

void SocialSignIn::InitFBIfNeeded() { world.routines.Start(InitFB(true)); }
void SocialSignIn::ActivateApp() { world.routines.Start(InitFB(false)); }

Routine SocialSignIn::InitFB(bool isStart) {
    const bool isReady = co_await Within(longestInit, Network().init());
    if (!isReady) co_return;
    Network().activateApp();
    if (isStart && LastLogin() == LoginType::Facebook) UpdateProfileAvatar();
}

Request<std::string> SocialSignIn::LoadFBFirstName() {
    if (!fbFirstName.empty()) return fbFirstName;
    return Network().askGraph("/me?fields=first_name").Then(&life, [this](SocialNetwork::GraphReply reply) {
        const std::string name = Understood(reply).TextOr("first_name");
        // The player may have signed out while the graph was asked: then the name is dropped and
        // the answer is empty. An empty name doesn't count as remembered, so the next call asks
        // again.
        if (Network().user) fbFirstName = name;
        return fbFirstName;
    });
}

Request<std::string> SocialSignIn::LoadAvatar(const std::string& id, int width) {
    // With redirect=false the graph answers with JSON that has the address in data.url, instead of
    // leading to the image. Id 42 and width 128 give /42/picture?width=128&redirect=false.
    const std::string path =
        "/" + Http::Encode(id) + "/picture?width=" + std::to_string(width) + "&redirect=false";
    return Network().askGraph(path).Then(&life, [](SocialNetwork::GraphReply reply) {
        const JsonValue json = Understood(reply);
        const JsonValue* data = json.Find("data");
        return data ? data->TextOr("url") : std::string();
    });
}

}  // namespace game
