/*
 * Signs players in through replaceable services and checks what the game makes of each ending. The
 * fixture owns a world whose time moves only with its frames, so time limits of minutes are tested
 * at once. Login reports through a callback, which may run before Login returns; while it waits,
 * the loading canvas is shown and losing the focus must not save the game. Further tests cover the
 * stored kind of login, the name and picture from the network, and the token of a guest.
 */
#include "game/player/account/SocialSignIn.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "game/app/ApplicationManager.h"
#include "game/player/account/GuestManager.h"
#include "game/player/net/CheckInternet.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"

namespace game {
namespace {

class SocialSignInTest : public testing::Test {
  protected:
    SocialSignInTest() {
        DataFolder::Use(testing::TempDir() + "sign-in");
        DataManager::ResetToDefault();
        // Leaves saving to the loss of focus, which is what LeavingSaves looks at.
        DataManager::SetContinuousSave(false);
        ApplicationManager::Instance();
        World::Current().Get<CheckInternet>().ask = [] { return true; };
    }
    void Play(double seconds) {
        // The end is computed once, before the first frame, and the loop runs until the time of
        // the world has reached it.
        for (const double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    // Marks a change, takes the focus away and looks whether the change was written. If it is
    // still due, leaving did not save.
    bool LeavingSaves() {
        DataManager::MarkChanged();
        world.TellFocus(false);
        return !DataManager::IsSaveDue();
    }
    static size_t Popups() { return PopupManager::Instance().PopupsActive().size(); }

    LogCapture log;
    World world;
    // Both are taken from the current world, so they have to be declared after it: fields are
    // initialised in the order of their declaration.
    platform::SocialServices& services = platform::SocialServices::Current();
    SocialSignIn& signIn = SocialSignIn::Current();
};

TEST_F(SocialSignInTest, HoweverItEndsTheGameGoesOn) {
    using Outcome = SignInResult::Outcome;
    const SocialUser player{.id = "7"};
    // Each case runs with all three services. One that never gets ready is given up after 10
    // seconds, one that never answers after 120. "signs nobody in" reports success without a user,
    // and the user ".." has an id that would work as a folder; both count as failures. A cancelled
    // login is no failure and shows no popup.
    const struct {
        const char* service;
        bool isReady;
        double answersAfter;  // seconds; below 0: never
        SignInResult answer;
        std::optional<SocialUser> user;
        Outcome outcome;
        double takes;
        size_t popups;
    } cases[] = {
        {"succeeds", true, 0, {Outcome::SignedIn}, player, Outcome::SignedIn, 0, 0},
        {"takes its time", true, 30, {Outcome::SignedIn}, player, Outcome::SignedIn, 30, 0},
        {"is cancelled", true, 5, {Outcome::Cancelled}, {}, Outcome::Cancelled, 5, 0},
        {"fails", true, 0, {Outcome::Failed, "Wrong password"}, {}, Outcome::Failed, 0, 1},
        {"never gets ready", false, 0, {Outcome::SignedIn}, player, Outcome::Failed, 10, 1},
        {"never answers", true, -1, {}, {}, Outcome::Failed, 120, 1},
        {"signs nobody in", true, 0, {Outcome::SignedIn}, {}, Outcome::Failed, 0, 1},
        {"knows the player by a folder", true, 0, {Outcome::SignedIn}, {{.id = ".."}}, Outcome::Failed, 0, 1},
    };
    for (const LoginType with : {LoginType::Facebook, LoginType::GooglePlay, LoginType::GameCenter})
        for (const auto& c : cases) {
            SCOPED_TRACE(c.service);
            auto& service = with == LoginType::Facebook     ? services.network
                            : with == LoginType::GooglePlay ? services.gameService
                                                            : services.gameCenter;
            service.user.reset();
            std::vector<Answer<bool>> unready;
            std::vector<Answer<SignInResult>> unanswered;
            // An answer that is kept but never given leaves the service unready for good.
            service.init = [&]() -> Request<bool> {
                if (c.isReady) return true;
                return unready.emplace_back();
            };
            service.signIn = [&] { return Request<SignInResult>(unanswered.emplace_back()); };

            std::vector<SignInResult> heard;
            const double begun = world.time.realNow;
            double ended = 0;
            // The loading canvas must be gone by the time the callback runs, since ShowFailure may
            // open a popup from here.
            signIn.Login(with).Then(nullptr, [&](SignInResult login) {
                heard.push_back(login);
                ended = world.time.realNow;
                EXPECT_FALSE(LoadingCanvas::Instance().IsShowing());
                SocialSignIn::ShowFailure(with, login);
            });
            if (heard.empty()) {
                EXPECT_TRUE(LoadingCanvas::Instance().IsShowing());
                // The window of the service takes the focus from the game, which is no reason to
                // save while a login is under way.
                EXPECT_FALSE(LeavingSaves());
            }
            if (c.answersAfter > 0) Play(c.answersAfter);
            // A service that never got ready was not asked to sign in, so there is no answer to
            // give. The user is set before the answer, because a success without a user is a
            // failure.
            if (c.answersAfter >= 0 && !unanswered.empty()) {
                service.user = c.user;
                unanswered[0](c.answer);
            }
            while (heard.empty() && world.time.realNow < begun + 200) world.Frame(false);
            // Exactly one report: an answer and a time limit must not both reach the caller.
            ASSERT_EQ(heard.size(), 1u);
            EXPECT_EQ(heard[0].outcome, c.outcome);
            EXPECT_NEAR(ended - begun, c.takes, 0.2);
            EXPECT_EQ(Popups(), c.popups);
            // Right after the end, losing the focus still saves nothing; about two seconds later
            // it does again.
            EXPECT_FALSE(LeavingSaves());
            Play(2.1);
            EXPECT_TRUE(LeavingSaves());
            // Closed here, as the next case counts popups from zero.
            PopupManager::Instance().UnActiveAllPopups();
        }
}

TEST_F(SocialSignInTest, TheLastLoginIsOneThatExists) {
    for (const int kind : {-1, 0, 1, 2, 3, 4}) {
        Preferences::Current().Set(Preference::loginType, kind);
        // Kinds 0 to 3 are kept, while -1 and 4 lie outside and become 0.
        const LoginType expected{kind < 0 || kind > 3 ? 0 : kind};
        EXPECT_EQ(SocialSignIn::LastLogin(), expected) << kind;
    }
}

TEST_F(SocialSignInTest, ADesktopSaysThatItHasNoSuchService) {
    // No handler is set in this test, so the login meets what a desktop has by itself.
    SignInResult login;
    signIn.Login(LoginType::Facebook).Then(nullptr, [&](SignInResult heard) { login = heard; });
    world.Frame(false);
    SocialSignIn::ShowFailure(LoginType::Facebook, login);
    world.Frame(false);
    ASSERT_EQ(Popups(), 1u);
    const auto* message = PopupManager::Instance().PopupsActive()[0]->GetObject().FindDescendant("message");
    EXPECT_NE(message->Get<Label>().Text().find("This device has no such service."), std::string::npos);
}

TEST_F(SocialSignInTest, WhoIsSignedInSeesNothingOfIt) {
    services.gameService.user = {.id = "7", .avatarUrl = "https://faces.example/7.png"};
    // Throws when it is called, so the test passes only if a signed-in player isn't asked again.
    services.gameService.signIn = []() -> Request<SignInResult> { throw std::logic_error("asked again"); };
    bool isSignedIn = false;
    const auto hear = [&](SignInResult login) { isSignedIn = login.outcome == SignInResult::SignedIn; };
    signIn.Login(LoginType::GooglePlay).Then(nullptr, hear);
    // No frame has run since the call: the answer is there at once.
    EXPECT_TRUE(isSignedIn);
    std::string& avatar = DataManager::Instance().playerData->avatarUrl;
    EXPECT_EQ(avatar, "");
    // Only with this second argument is the picture of the user taken over into the save.
    signIn.Login(LoginType::GooglePlay, true).Then(nullptr, hear);
    EXPECT_EQ(avatar, "https://faces.example/7.png");
    // An address that isn't one of the web is refused, and the former picture stays.
    services.gameService.user->avatarUrl = "file:///etc/passwd";
    signIn.Login(LoginType::GooglePlay, true);
    EXPECT_EQ(avatar, "https://faces.example/7.png");
}

TEST_F(SocialSignInTest, TheNetworkTellsNameAndFace) {
    std::vector<std::string> asked;
    std::string json;
    services.network.user = {.id = "7"};
    // Reads json at the moment of the call, so assigning a new text changes the next reply.
    services.network.askGraph = [&](const std::string& path) {
        asked.push_back(path);
        return platform::SocialNetwork::GraphReply{.json = json};
    };
    std::string told;
    const auto hear = [&](std::string text) { told = text; };
    // The last one is valid JSON with the wrong types: a number where an object is expected, and a
    // list instead of a name.
    for (const char* nonsense : {"", "<html>", "[]", R"({"data": 5, "first_name": [1]})"}) {
        json = nonsense;
        // A mark that tells an empty answer from a callback that never ran.
        told = "?";
        signIn.LoadFBFirstName().Then(nullptr, hear);
        EXPECT_EQ(told, "") << nonsense;
        told = "?";
        signIn.LoadAvatar("me", 128).Then(nullptr, hear);
        EXPECT_EQ(told, "") << nonsense;
    }
    json = R"({"first_name": "Ana", "data": {"url": "https://faces.example/7.png"}})";
    signIn.LoadAvatar("a/b", 128).Then(nullptr, hear);
    EXPECT_EQ(told, "https://faces.example/7.png");
    // The id is escaped within the path, and 128 arrives as the width.
    EXPECT_EQ(asked.back(), "/a%2Fb/picture?width=128&redirect=false");
    asked.clear();
    // The second call is answered from memory, so the network is asked once. The empty answers
    // from before were not remembered, or "Ana" would not appear.
    for (int i = 0; i < 2; ++i) {
        signIn.LoadFBFirstName().Then(nullptr, hear);
        EXPECT_EQ(told, "Ana");
    }
    EXPECT_EQ(asked, std::vector<std::string>{"/me?fields=first_name"});
    // Has to forget the remembered name too, since the next player would otherwise be greeted as
    // "Ana".
    SocialSignIn::Current().ClearLoginInfo();
    EXPECT_EQ(SocialSignIn::User(LoginType::Facebook), nullptr);
    services.network.user = {.id = "8"};
    json = R"({"first_name": "Bo"})";
    signIn.LoadFBFirstName().Then(nullptr, hear);
    EXPECT_EQ(told, "Bo") << "somebody else";
}

TEST_F(SocialSignInTest, TheNetworkHearsThatThePlayerCame) {
    int told = 0;
    services.network.activateApp = [&] { ++told; };
    services.network.askGraph = [](const std::string&) {
        return platform::SocialNetwork::GraphReply{.json =
                                                       R"({"data": {"url": "https://faces.example/new"}})"};
    };
    Preferences::Current().Set(Preference::loginType, static_cast<int>(LoginType::Facebook));
    signIn.InitFBIfNeeded();
    EXPECT_EQ(DataManager::Instance().playerData->avatarUrl, "https://faces.example/new");
    world.TellFocus(true);
    // Once at the start and once when the focus came back.
    EXPECT_EQ(told, 2);

    // After false the game is hidden by the service and losing the focus saves nothing; after true
    // it saves again.
    services.network.onHideGame(false);
    EXPECT_FALSE(LeavingSaves());
    services.network.onHideGame(true);
    EXPECT_TRUE(LeavingSaves());
}

TEST_F(SocialSignInTest, AGuestIsKnownByATokenThatOnlyTheDeviceReads) {
    constexpr const char* key = "AccessTokenPlayAsGuest";
    GuestManager::ForgetAccessToken();
    const std::string own = GuestManager::AccessToken();
    EXPECT_GE(own.size(), 32u);
    EXPECT_EQ(GuestManager::AccessToken(), own);
    // A token left in the preferences wins over the one made here. The second reading still finds
    // it although the preference is gone by the end, because it was moved into the protected file.
    Preferences::Current().Set(key, "s3cret");  // as earlier versions did
    for (int i = 0; i < 2; ++i) EXPECT_EQ(GuestManager::AccessToken(), "s3cret");
    EXPECT_FALSE(Preferences::Current().Has(key));
    using std::filesystem::perms;
    const std::string file = DataFolder::Path() + "/protected/" + key;
    // Nobody but the owner of the file may read or write it.
    EXPECT_EQ(std::filesystem::status(file).permissions(), perms::owner_read | perms::owner_write);
    SocialSignIn::Current().ClearLoginInfo();
    // Forgetting the login drops the token that was moved in and gives back the one this
    // installation had at first.
    EXPECT_EQ(GuestManager::AccessToken(), own);
    EXPECT_FALSE(log.Has("s3cret") || log.Has(own));

    DataFolder::Use(testing::TempDir() + "another game");
    // Removes what an earlier run of the test may have left there, so that the token is a new one.
    std::filesystem::remove_all(DataFolder::Path() + "/protected");
    EXPECT_NE(GuestManager::AccessToken(), own) << "no two of them share one";
}

}  // namespace
}  // namespace game
