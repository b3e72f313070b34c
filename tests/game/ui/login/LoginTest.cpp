// The way into the game, for new players and old ones, with an account and without, whatever fails on it.

#include <gtest/gtest.h>

#include <filesystem>
#include <map>

#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/ApplicationManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/player/account/AccountLink.h"
#include "game/player/account/CloudSave.h"
#include "game/player/account/GuestManager.h"
#include "game/player/account/NewPlayer.h"
#include "game/player/account/ReplacedSaves.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/login/PopupLoginController.h"
#include "platform/Analytics.h"
#include "platform/Device.h"
#include "platform/InstallReferrer.h"
#include "platform/Links.h"

namespace game {
namespace {

// Plays the ways into the game by pressing the buttons of the title, its dialogs and the menu's
// login popup, then checks which scene, save and account come out. StartAgain replaces the world
// but not the folder, which is how a restart is played, and gives the cloud and the sign-in their
// answers. Those answers read copies, signsIn and isCloudDown, so a test can change them between
// two steps. OpenAs writes the traces of an earlier visit before it loads the title; Tap presses
// the scene's buttons, Answer those of the newest dialog.
class LoginTest : public testing::Test {
  protected:
    LoginTest() {
        std::filesystem::remove_all(folder);
        DataFolder::Use(folder);
        StartAgain();
    }
    void StartAgain() {
        // The old world hears of the quit while it still exists, so it can write to the folder
        // that the next one reads.
        if (world) world->TellQuit();
        world.reset();
        world.emplace();
        platform::CloudFiles& cloud = platform::CloudFiles::Current();
        // Called before the fields below are set, so that nothing it does when it is first made
        // can replace them.
        CloudSave::Current();
        cloud.address = "https://cloud.example";
        cloud.retryTime = 1;
        cloud.send = [this](const HttpRequest& request) {
            // Three answers are kept apart: 404 for an account without a copy, 503 for a cloud
            // that is down, and 200 with the copy. Being down wins even when there is a copy.
            HttpReply reply{.outcome = HttpReply::Outcome::Answered, .status = 404};
            if (isCloudDown) reply.status = 503;
            if (const auto copy = copies.find(request.url); copy != copies.end() && !isCloudDown)
                reply = {.outcome = HttpReply::Outcome::Answered, .status = 200, .body = copy->second};
            return reply;
        };
        auto& google = platform::SocialServices::Current().gameService;
        google.signIn = [this, &google] {
            // The user is filled in only on success. The id 7 comes back in the address of the
            // cloud copy and as the key of the saves that were put aside.
            if (signsIn) google.user = {.id = "7", .name = "Mira", .accessToken = "t0ken"};
            return SignInResult{signsIn ? SignInResult::SignedIn : SignInResult::Failed, ""};
        };
    }
    void Play(double seconds) {
        for (const double end = world->time.realNow + seconds; world->time.realNow < end;)
            world->Frame(false);
    }
    void Open(double seconds = 3) {
        Scenes::Current().Load(SceneName::login);
        Play(seconds);
    }
    // As somebody who was here before: by the preferences, and by the name in the save.
    void OpenAs(LoginType login, const char* name = "Nia", bool isLoggedIn = true) {
        // The application runs a moment before the preferences and the name are written, so the
        // name goes into a player who is already there, and the title then finds both.
        ApplicationManager::Instance();
        Play(0.1);
        Preferences::Current().Set(Preference::firstSession, 1);
        Preferences::Current().Set(Preference::loggedIn, isLoggedIn);
        Preferences::Current().Set(Preference::loginType, static_cast<int>(login));
        Player().name = name;
        Open();
    }
    static Object* Find(const char* name) { return World::Current().Scene().FindDescendant(name); }
    void Tap(const char* button, double seconds = 3) {
        const Object* found = Find(button);
        // A failed check leaves Tap alone, not the test that called it, so further failures may
        // follow from the first. The button must be active too, not just present.
        ASSERT_TRUE(found && found->IsActive()) << button;
        found->Get<Button>().Tap();
        Play(seconds);
    }
    // The newest popup, which lies on top. Null when none is open, and Message then gives an empty
    // text.
    static Object* Dialog() {
        const auto& open = PopupManager::Instance().PopupsActive();
        return open.empty() ? nullptr : &open.back()->GetObject();
    }
    static std::string Message() {
        return Dialog() ? Dialog()->FindDescendant("message")->Get<Label>().Text() : "";
    }
    // The level in the sentence tells which save is offered, so comparing a message with Offer(30)
    // also proves which copy was found.
    static std::string Offer(int level) { return Texts::Fill("Setting/FoundSavedDataDescription", level); }
    void Answer(const char* button, double seconds = 3) {
        ASSERT_TRUE(Dialog());
        Dialog()->FindDescendant(button)->Get<Button>().Tap();
        Play(seconds);
    }
    static PlayerData& Player() { return *DataManager::Instance().playerData; }
    static const std::string& Scene() { return Scenes::Current().Name(); }
    // Names in the order they were sent, each followed by a space, also the last. Expected texts
    // need that space at their end.
    static std::string Told() {
        std::string names;
        for (const auto& event : platform::Analytics::Current().latest) names += event.name + " ";
        return names;
    }
    void PutIntoCloud(int level) {
        // A manager of its own, so that the save being played is not touched while the copy is
        // written.
        DataManager copy;
        copy.playerData->level = level;
        copy.playerData->name = "Mira";
        // Takes the place of an earlier copy at the same address, so the cloud holds one copy for
        // this user at a time.
        copies["https://cloud.example/SaveData/7_V3"] = Gzip(copy.GenerateDataJsonString());
    }

    const std::string folder = testing::TempDir() + "login";
    LogCapture log;
    std::map<std::string, std::string> copies;
    bool signsIn = true, isCloudDown = false;
    // Declared last and so destroyed first: the log, the copies and the flags are still there
    // while the world goes.
    std::optional<World> world;
};

TEST_F(LoginTest, ANewPlayerFliesBeforeThereIsAnythingToRead) {
    platform::InstallReferrer::Current().text = "utm_source=news";
    Scenes::Current().Load(SceneName::splash);
    Play(3);
    // A new player goes from the splash straight into the tutorial, without passing the title.
    EXPECT_EQ(Scene(), SceneName::gamePlayTutorial);
    EXPECT_EQ(DataManager::Instance().petData->listPetDetail.size(), 2u);
    EXPECT_TRUE(
        Told().starts_with("battle_pass_reward_level battle_pass_new_season_started Attribution sign_up "))
        << Told();
    // Gives the player a name before the restart, so the second start meets somebody who was here
    // before.
    const std::string name = "Guest7";
    NewPlayer::WriteDown(name);

    StartAgain();
    Open();
    EXPECT_EQ(Scene(), SceneName::login) << "who was here before sees the title";
    EXPECT_EQ(Told(), "first_open_vantaril ");
    Tap("play");
    EXPECT_EQ(Scene(), SceneName::mainMenu);
    EXPECT_EQ(Player().name, name);
    EXPECT_EQ(Told(), "first_open_vantaril login tutorial_step_mainmenu ");
}

TEST_F(LoginTest, NoPlayerIsLeftWithoutASentenceAndAWayOn) {
    using Version = WSCheckVersionResponse;
    const Version served{.api = "https://game.example/api"};
    // One reply for each check of the version, in this order: no answer, an error, a forced
    // update, and a good one. The list is used up as it is read, so the test allows four checks
    // and no more.
    std::vector<WSReply<Version>> versions{WSReply<Version>(), WSError{ErrorCode::serverError},
                                           Version{.forceUpdate = true}, served};
    WebserviceHelper& service = WebserviceHelper::Current();
    service.checkVersion = [&] {
        const auto next = versions.front();
        versions.erase(versions.begin());
        return next;
    };
    OpenAs(LoginType::Guest);
    EXPECT_EQ(Message(), WSError{ErrorCode::cantConnectToServer}.Message());
    EXPECT_FALSE(Find("play")->IsActive());
    Answer("submit");
    EXPECT_EQ(Message(), WSError{ErrorCode::serverError}.Message());
    Answer("submit");
    EXPECT_EQ(Message(), Texts::Of("Error/HasNewVersion"));
    // Leads to the store and asks for the version again as well. The fourth reply lets the player
    // through, which is why no dialog is left.
    Answer("submit");
    EXPECT_TRUE(platform::Links::Current().lastOpened.starts_with("market://"));
    EXPECT_FALSE(Dialog());
    EXPECT_EQ(service.serviceBaseURL, served.api);

    std::vector<int> errors{ErrorCode::cantConnectToServer, 1101};
    service.login = [&]() -> Request<WSReply<WSLoginResponse>> {
        if (errors.empty()) return WebserviceHelper::Login();
        // Takes the first error and keeps the rest: the list goes from two errors to one to none,
        // and after that the usual Login runs.
        return WSReply<WSLoginResponse>(
            WSError{std::exchange(errors, {errors.begin() + 1, errors.end()})[0]});
    };
    Tap("play");
    EXPECT_TRUE(Dialog());
    Answer("submit");
    EXPECT_TRUE(Find("play")->IsActive()) << "who has no connection stays who they are";
    Tap("play");
    Answer("submit");
    // A refusal by the server is another matter than a missing connection: play is gone, and
    // "continue" is the way left.
    EXPECT_FALSE(Find("play")->IsActive());
    Tap("continue");
    EXPECT_EQ(Scene(), SceneName::mainMenu);
}

TEST_F(LoginTest, AnAccountBringsItsGameBack) {
    // Two refusals in a row leave the account with a new game at level 1. A player whose last
    // login was the same account is not asked about the game on the device, so one refusal is
    // enough to go on at level 12.
    const struct {
        const char* who;
        LoginType before;
        int cloudLevel;                    // 0: it has no copy; -1: there is no cloud
        std::vector<const char*> answers;  // to the offers of that copy, and of the guest's game
        int level;                         // that is played in the end
    } cases[] = {
        {"takes the copy", LoginType::Guest, 30, {"submit"}, 30},
        {"takes the guest's game along", LoginType::Guest, 30, {"cancel", "submit"}, 12},
        {"begins anew with another account", LoginType::Guest, 30, {"cancel", "cancel"}, 1},
        {"goes on with the same account", LoginType::GooglePlay, 30, {"cancel"}, 12},
        {"has no copy", LoginType::GooglePlay, 0, {}, 12},
        {"is known without a cloud", LoginType::GooglePlay, -1, {}, 12},
        {"links a first account", LoginType::Guest, 0, {"submit"}, 12},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.who);
        // Done before the folder is emptied, so that StartAgain finds no world to tell of a quit
        // and nothing of the last case is written into the clean folder.
        world.reset();
        std::filesystem::remove_all(folder);
        StartAgain();
        copies.clear();
        if (c.cloudLevel > 0) PutIntoCloud(c.cloudLevel);
        if (c.cloudLevel < 0) platform::CloudFiles::Current().address = "";
        ApplicationManager::Instance();
        Play(0.1);
        Player().level = 12;
        OpenAs(c.before, "Nia", false);
        Tap("google-play");
        for (size_t i = 0; i < c.answers.size(); ++i) {
            // The cloud's copy is offered first if there is one; any other question is about the
            // guest's game at level 12.
            EXPECT_EQ(Message(), Offer(i == 0 && c.cloudLevel > 0 ? c.cloudLevel : 12));
            // Until the question is answered, the game that was there is still the one being
            // played.
            EXPECT_EQ(Player().level, 12);
            Answer(c.answers[i]);
        }
        // Level 1 stands for a game that has just begun, and such a game opens with the tutorial.
        EXPECT_EQ(Scene(), c.level == 1 ? SceneName::gamePlayTutorial : SceneName::mainMenu);
        EXPECT_EQ(Player().level, c.level);
        EXPECT_EQ(Player().socialId, "7");
        EXPECT_EQ(SocialSignIn::LastLogin(), LoginType::GooglePlay);
    }
}

TEST_F(LoginTest, WhatMadeRoomForAnotherPlayerIsFoundAgain) {
    ApplicationManager::Instance();
    Play(0.1);
    Player().level = 12;
    PutIntoCloud(5);
    OpenAs(LoginType::Guest, "Nia", false);
    Tap("google-play");
    // Takes the copy of level 5; the guest's game of level 12 is put aside and not lost.
    Answer("submit");
    EXPECT_EQ(Player().level, 5);
    // Played on from 5 to 7 on this device, while the cloud's copy stays at 5.
    Player().level = 7;

    // Whoever left more behind as a guest may have it back, and else stays who they are.
    Open();
    Tap("guest");
    EXPECT_EQ(Message(), Offer(12));
    Answer("cancel");
    EXPECT_EQ(Player().level, 7);
    Tap("guest");
    Answer("submit");
    EXPECT_EQ(Player().level, 12);
    EXPECT_EQ(Player().name, "Nia");
    EXPECT_EQ(SocialSignIn::LastLogin(), LoginType::Guest) << "nobody else can link an account";

    // What the account had reached here is further than its copy.
    Preferences::Current().Set(Preference::loggedIn, 0);
    Open();
    Tap("google-play");
    // The account's own game on the device comes before its older copy. With both refused, a third
    // refusal is needed before the account begins at level 1.
    EXPECT_EQ(Message(), Offer(7));
    Answer("cancel");
    EXPECT_EQ(Message(), Offer(5));
    Answer("cancel");
    Answer("cancel");
    EXPECT_EQ(Player().level, 1);

    // It is still there after another beginning.
    Player().level = 2;
    // The new game of level 2 is kept beside the one of level 7, not in its place, so two are
    // found for the account.
    ReplacedSaves::Keep();
    ASSERT_EQ(ReplacedSaves::Find("7").size(), 2u);
    EXPECT_EQ(ReplacedSaves::Find("7")[1].Level(), 7);
}

TEST_F(LoginTest, AGuestsGameIsFoundByWhoStaysAndByWhoSignsOut) {
    ApplicationManager::Instance();
    Play(0.1);
    // Moved back by an hour so that the guest's game and the one made for the cloud do not share a
    // first login time.
    Player().firstLoginTime = Player().firstLoginTime - TimeSpan::Hours(1);  // not with the account's
    Player().level = 12;
    PutIntoCloud(30);
    OpenAs(LoginType::Guest, "Nia", false);
    Tap("google-play");
    Answer("submit");
    EXPECT_EQ(Player().level, 30);

    Open();
    Tap("guest");
    EXPECT_EQ(Message(), Offer(12)) << "also when the account is further";
    Answer("cancel");
    EXPECT_EQ(Player().level, 30);

    // Signing out brings back the guest's game that was put aside, with its level and name, not an
    // empty one.
    AccountLink::Current().SignOut();
    Play(3);
    EXPECT_EQ(Player().level, 12);
    EXPECT_EQ(Player().name, "Nia");
    EXPECT_TRUE(Player().IsGuest());

    DataManager::ResetToDefault();  // another guest, who gets further
    // Another first login time makes this a different guest, so keeping it must add a second save
    // and not replace the one of level 12. Guests' saves are found under the empty id.
    Player().firstLoginTime = Player().firstLoginTime + TimeSpan::Hours(1);
    Player().level = 40;
    ReplacedSaves::Keep();
    EXPECT_EQ(ReplacedSaves::Find("").size(), 2u);
    EXPECT_EQ(ReplacedSaves::Find("7")[0].Level(), 30);
}

TEST_F(LoginTest, WhoseLoginWasRefusedFindsTheirGameWhenTheySignInAgain) {
    OpenAs(LoginType::GooglePlay);
    // The save knows its account although the login is forgotten below. Signing in with the same
    // id leads straight to the menu, with no question in between.
    Player().socialId = "7";
    Player().level = 12;
    SocialSignIn::Current().ClearLoginInfo();
    Open();
    Tap("google-play");
    EXPECT_EQ(Scene(), SceneName::mainMenu);
    EXPECT_EQ(Player().level, 12);
}

TEST_F(LoginTest, AFailedSignInChangesNothing) {
    OpenAs(LoginType::Guest, "Nia", false);
    signsIn = false;
    Tap("google-play");
    EXPECT_NE(Message().find("GooglePlay"), std::string::npos);
    Answer("submit");
    // Now the sign-in succeeds and the cloud fails. The account may have a copy that cannot be
    // seen, so the login has to stop here too, and the player stays the guest they were.
    signsIn = isCloudDown = true;
    Tap("google-play");
    EXPECT_NE(Message(), "");
    Answer("submit");
    EXPECT_EQ(Scene(), SceneName::login);
    EXPECT_EQ(SocialSignIn::LastLogin(), LoginType::Guest);
    EXPECT_EQ(Player().socialId, "");
    Tap("continue");
    EXPECT_EQ(Scene(), SceneName::mainMenu);
    EXPECT_EQ(Player().name, "Nia");
}

TEST_F(LoginTest, ALessonThatWasLeftGoesOn) {
    OpenAs(LoginType::Guest);
    // Set after the title has opened and before play is pressed, since the press decides where to
    // go.
    DataManager::Instance().stepByStepTutorialStageV2 = StepByStepTutorialStageV2::PlayStage1_2;
    Tap("play");
    EXPECT_EQ(Scene(), SceneName::gamePlay);
    // Stops the test if no fight is running, as its plan is read next.
    ASSERT_TRUE(GamePlayManager::Current());
    EXPECT_EQ(GamePlayManager::Current()->plan.mode, GamePlayMode::StoryMode);
}

TEST_F(LoginTest, WhoCannotReadTheTitleFindsTheirLanguage) {
    OpenAs(LoginType::Guest);
    const auto play = [] { return Find("play")->FindBelow<Label>()->Text(); };
    const std::string before = play();
    Tap("language", 0.5);
    Answer("vi", 0.5);
    EXPECT_FALSE(Dialog());
    EXPECT_NE(play(), before);
    EXPECT_EQ(Find("language")->FindBelow<Label>()->Text(), "Tiếng Việt");
    EXPECT_EQ(Preferences::Current().Text(Preference::language), "vi");
    EXPECT_TRUE(Told().ends_with("change_language_home "));
    Tap("language", 0.5);
    // Closing the list without a choice must leave the language as it was.
    Answer("x", 0.5);
    EXPECT_EQ(Texts::Language(), "vi");
    // Put back so that the choice does not carry over into a later test.
    Texts::SetLanguage("en");
}

TEST_F(LoginTest, OtherPlayersSeeNoDeviceAndADeletedGameIsGone) {
    OpenAs(LoginType::Guest, "Nia", false);
    EXPECT_NE(Player().UserId(), platform::DeviceId());
    EXPECT_NE(Player().UserId(), "");
    Tap("google-play");
    // There is no cloud copy here, so the one question is about the guest's game. Refusing it puts
    // that game aside.
    Answer("cancel");  // the guest's game is kept
    // The first call ends the account but leaves the guest's game among those kept. The second,
    // made as a guest, removes that one as well.
    WebserviceHelper::DeleteAccount();
    EXPECT_EQ(Player().socialId, "");
    EXPECT_EQ(ReplacedSaves::Find("").at(0).save->playerData->name, "Nia");
    WebserviceHelper::DeleteAccount();
    EXPECT_TRUE(ReplacedSaves::Find("").empty());
}

// ---- linked from the menu

TEST_F(LoginTest, ALinkKeepsTheGameAndAsksBeforeAnotherIsPlayed) {
    OpenAs(LoginType::Guest);
    Tap("play");
    Player().level = 12;
    int successes = 0;
    // Opens the popup and picks the account. What the sign-in then asks is left open for the test
    // to answer.
    const auto link = [&] {
        PopupLoginController::Open([&] { ++successes; });
        Play(0.5);
        Answer("google-play");
    };
    PutIntoCloud(30);
    link();
    EXPECT_EQ(Message(), Offer(30));
    EXPECT_EQ(SocialSignIn::LastLogin(), LoginType::Guest) << "nothing is linked before the answer";
    EXPECT_EQ(successes, 0);
    // Refusing the copy does not undo the link: the game of level 12 goes on, now with the
    // account's id and name.
    Answer("cancel");
    EXPECT_EQ(successes, 1);
    EXPECT_FALSE(Dialog());
    EXPECT_EQ(Player().level, 12);
    EXPECT_EQ(Player().socialId, "7");
    EXPECT_EQ(Player().name, "Mira");
    const auto& mails = DataManager::Instance().mailBoxData->listMails;
    ASSERT_EQ(mails.size(), 1u);
    EXPECT_EQ(mails[0]->name, "First Login Reward");

    Player().name = "Nia";
    // Marks the name as chosen by the player, so that linking again must not replace it with the
    // account's.
    Player().changeNameCount = 1;
    link();
    EXPECT_EQ(Message(), Offer(30));
    Answer("cancel");
    EXPECT_FALSE(Dialog()) << "the same copy is offered once";
    // The copy of level 30 is now gone from the cloud, yet it is offered again, so it was kept on
    // the device when it was refused. A second question follows it.
    PutIntoCloud(12);  // a copy of this game took its place
    link();
    EXPECT_EQ(Message(), Offer(30)) << "what was there is not lost";
    Answer("cancel");
    Answer("cancel");
    EXPECT_EQ(Player().name, "Nia") << "who has chosen a name keeps it";
    // The reward for a first login comes once, although the account has been linked three times by
    // now.
    EXPECT_EQ(mails.size(), 1u);

    PutIntoCloud(30);
    link();
    Answer("submit");
    EXPECT_EQ(Scene(), SceneName::login);
    EXPECT_EQ(Player().level, 30);
    // One for each link that went on with the game at hand. Taking the other save leads to the
    // title and does not count.
    EXPECT_EQ(successes, 3);
}

TEST_F(LoginTest, NoSecretReachesALog) {
    PutIntoCloud(30);
    OpenAs(LoginType::Guest, "Nia", false);
    Tap("google-play");
    Answer("submit");
    // Unpacks well but is broken as JSON, because the text never ends, so reading fails with the
    // secret still in hand.
    copies.begin()->second = Gzip(R"({"playerData": "s3cret)");
    PopupLoginController::Open();
    Play(0.5);
    Answer("google-play");
    // Both the log and the message on the screen are searched. The log has been kept since before
    // the world was made, so the sign-in above is covered as well.
    for (const std::string& secret :
         {std::string("t0ken"), std::string("s3cret"), platform::DeviceId(), GuestManager::AccessToken()}) {
        EXPECT_FALSE(log.Has(secret)) << secret;
        EXPECT_EQ(Message().find(secret), std::string::npos);
    }
}

}  // namespace
}  // namespace game
