// The settings: what they change, and what becomes of the player's game when they leave or delete the
// account.

#include <map>

#include "engine/files/Preferences.h"
#include "engine/ui/InputField.h"
#include "game/core/Deployment.h"
#include "game/player/account/CloudSave.h"
#include "game/player/account/ReplacedSaves.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/net/CheckInternet.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/settings/UIPopupChangeNameInviteController.h"
#include "platform/Links.h"
#include "platform/Store.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// The menu with a cloud that is only a map in memory: requests put files into it or take them out,
// and a flag makes it fail. Tests can thus compare what the player is told with what was really
// stored.
class SettingsTest : public MenuTest {
  protected:
    SettingsTest() {
        CloudSave::Current();
        platform::CloudFiles& cloud = platform::CloudFiles::Current();
        cloud.address = "https://cloud.example";
        // The tests wait only a few seconds for an answer, so tries have to follow each other
        // quickly.
        cloud.retryTime = 1;
        cloud.send = [this](const HttpRequest& request) { return Answered(request); };
        world->Get<CheckInternet>().ask = [] { return true; };
    }
    // While the cloud is down the reply is 503 and the files stay untouched. Otherwise a put is
    // stored under its URL, and removing what isn't there gives 404. Any other request gets 200
    // with no body.
    HttpReply Answered(const HttpRequest& request) {
        HttpReply reply{.outcome = HttpReply::Outcome::Answered, .status = isCloudDown ? 503 : 200};
        if (isCloudDown) return reply;
        if (request.put) files[request.url] = *request.put;
        if (request.remove && files.erase(request.url) == 0) reply.status = 404;
        return reply;
    }
    // Preferences, game service and save must agree on who is signed in, so all are set here, with
    // the same id in the last two. That id is also in the name of the cloud file. Call it before
    // the settings are opened.
    void SignIn(LoginType with = LoginType::GooglePlay) {
        Preferences::Current().Set(Preference::firstSession, 1);
        Preferences::Current().Set(Preference::loginType, static_cast<int>(with));
        platform::SocialServices::Current().gameService.user = {.id = "7", .accessToken = "t0ken"};
        Player().socialId = "7";
        Player().name = "Mira";
    }
    void OpenSettings() {
        Open();
        // Go is a routine that needs frames to run, hence the half second before anyone looks for
        // the popup.
        Menu().StartRoutine(Go("Settings"));
        Pass(0.5);
    }
    // In the popup that was opened last.
    static Object& Top() { return PopupManager::Instance().PopupsActive().back()->GetObject(); }
    // The popup is looked up anew at each tap, so two taps on "submit" in a row can answer two
    // different popups.
    void TapTop(const char* button) { Tap(*Top().FindDescendant(button)); }
    static std::string Message() { return Text(Top(), "message"); }
    static void Type(const char* input, const char* text) {
        Top().FindDescendant(input)->Get<InputField>().Set(text);
    }
    static const std::string& Scene() { return Scenes::Current().Name(); }

    LogCapture log;
    std::map<std::string, std::string> files;
    bool isCloudDown = false;
};

TEST_F(SettingsTest, SwitchesShowAndChangeTheSave) {
    Save().isHighFPS = false;
    OpenSettings();
    // The switch is for the low rate and the save holds the high one, so it is on while the flag
    // is false.
    EXPECT_TRUE(Top().FindDescendant("toggle low fps")->Get<Toggle>().IsOn());
    EXPECT_FALSE(Top().FindDescendant("toggle second finger")->Get<Toggle>().IsOn());
    TapTop("toggle low fps");
    TapTop("toggle second finger");
    EXPECT_TRUE(Save().isHighFPS);
    EXPECT_TRUE(Save().canUseDoubleFinger);
    PressBackKeyController::Instance().Press();
    Pass(1);
    EXPECT_TRUE(PopupManager::Instance().PopupsActive().empty());
}

TEST_F(SettingsTest, ACopyIsKeptOnceADay) {
    SignIn();
    OpenSettings();
    // A copy that failed must not use up the day: as soon as the cloud is back, the next tap has
    // to store one.
    isCloudDown = true;
    TapTop("btn save");
    Pass(2);
    EXPECT_TRUE(files.empty());
    isCloudDown = false;
    TapTop("submit");
    TapTop("btn save");
    EXPECT_EQ(files.count("https://cloud.example/SaveData/7_V3"), 1u);
    TapTop("submit");
    // Emptied, so that a file found after the next tap could only come from that tap.
    files.clear();
    TapTop("btn save");
    EXPECT_TRUE(files.empty());
    // Only seconds have gone since the copy, so the countdown from 24 hours still begins with
    // 23:59.
    EXPECT_EQ(Text(Top(), "txt save countdown").substr(0, 5), "23:59");
    // A leap of 86,400 - 10 = 86,390 seconds, then 12 more that are played: the day ends while the
    // popup is open, and its button must work again without being reopened.
    Clock::Pass(TimeSpan::Hours(24).TotalSeconds() - 10);
    Pass(12);
    TapTop("btn save");
    EXPECT_FALSE(files.empty());
}

TEST_F(SettingsTest, AGuestIsOfferedAnAccountForTheCopy) {
    OpenSettings();
    TapTop("btn save");
    EXPECT_EQ(Message(), Texts::Of("Setting/LoginBackupDescription"));
    // Agreeing leads to the choice of accounts, and nothing is sent for a guest.
    TapTop("submit");
    EXPECT_TRUE(Top().FindDescendant("google-play"));
    EXPECT_TRUE(files.empty());
}

TEST_F(SettingsTest, ADeletedAccountIsGoneHereAndInTheCloud) {
    SignIn();
    Player().level = 12;
    OpenSettings();
    TapTop("btn save");
    TapTop("submit");
    ASSERT_FALSE(files.empty());
    // Forgets what was logged before, so the check below is about the deletion alone.
    log.lines.clear();

    TapTop("btn delete account");
    // A space before the word is refused, while the case of its letters doesn't matter, as
    // "dELETE" shows below.
    Type("input command", " Delete");
    TapTop("submit");
    EXPECT_EQ(Message(), Texts::Of("Setting/TypeDeleteWarning"));
    TapTop("submit");
    Type("input command", "dELETE");

    isCloudDown = true;
    // Two taps, for the popup with the typed word and the one that follows it. Only then is the
    // cloud asked.
    TapTop("submit");
    TapTop("submit");
    Pass(2);
    EXPECT_EQ(Message(), Texts::Of("Setting/CantDeleteCopy"));
    EXPECT_EQ(Player().level, 12) << "nothing is deleted by halves";
    TapTop("submit");

    // The same popup is still there with its word, so the deletion can be tried again without
    // typing.
    isCloudDown = false;
    TapTop("submit");
    TapTop("submit");
    EXPECT_TRUE(files.empty());
    EXPECT_EQ(Player().level, 1);
    EXPECT_EQ(Player().socialId, "");
    EXPECT_EQ(SocialSignIn::LastLogin(), LoginType::Guest);
    // This takes in the failed try as well: a cloud that is down is no error in the log.
    for (const LogCapture::Line& line : log.lines) EXPECT_NE(line.level, LogLevel::Error) << line.message;
    TapTop("submit");
    Pass(3);
    EXPECT_EQ(Scene(), SceneName::login);
    // Unlike signing out, deleting leaves no copy of the old game on the device.
    EXPECT_TRUE(ReplacedSaves::Find("7").empty());
}

TEST_F(SettingsTest, WhoSignsOutFindsTheGameAgain) {
    SignIn();
    Player().level = 12;
    OpenSettings();
    TapTop("btn login");
    TapTop("submit");
    Pass(3);
    EXPECT_EQ(Scene(), SceneName::login);
    // The game at hand starts over, while the one of level 12 is put aside under the account's id,
    // where it can be found at the next sign-in.
    EXPECT_EQ(Player().level, 1);
    EXPECT_EQ(SocialSignIn::LastLogin(), LoginType::Guest);
    ASSERT_EQ(ReplacedSaves::Find("7").size(), 1u);
    EXPECT_EQ(ReplacedSaves::Find("7")[0].Level(), 12);
}

TEST_F(SettingsTest, AnotherLanguageLeadsBackToTheMenu) {
    SignIn();
    Preferences::Current().Set(Preference::loggedIn, 1);
    Save().stepByStepTutorialStageV2 = StepByStepTutorialStageV2::PlayStage1_2;
    OpenSettings();
    TapTop("btn languages");
    TapTop("es");
    // Picking a language only marks it. It is changed when the choice is confirmed, and the game
    // then goes through the login scene.
    EXPECT_EQ(Texts::Language(), "en");
    TapTop("submit");
    Pass(3);
    EXPECT_EQ(Texts::Language(), "es");
    EXPECT_EQ(Scene(), SceneName::login);
    // Looked up in the world's present scene, since the menu that Element would search is gone.
    Tap(*world->Scene().FindDescendant("play"), 3);
    EXPECT_EQ(Scene(), SceneName::mainMenu);
    // Set back, as the tests that follow count on English.
    Texts::SetLanguage("en");
}

TEST_F(SettingsTest, TheStoryBookOpensWithTheSecondLevel) {
    OpenSettings();
    TapTop("btn storybook");
    EXPECT_FALSE(MenuScreen::Uppermost());
    PopupManager::Instance().UnActiveAllPopups();
    // The first try was at level 1. The settings are then opened anew, menu and all, so that
    // nothing remains of what they showed before.
    Player().level = 2;
    OpenSettings();
    TapTop("btn storybook");
    ASSERT_TRUE(MenuScreen::Uppermost());
    EXPECT_TRUE(MenuScreen::Uppermost()->GetObject().FindDescendant("page 10"));
}

TEST_F(SettingsTest, PurchasesAreAskedForAgain) {
    int asked = 0;
    platform::Store::Current().open = [](const auto&) { return true; };
    // Fails at the first call and succeeds at the second, since the count is raised before it is
    // compared.
    platform::Store::Current().restore = [&asked] { return ++asked > 1; };
    OpenSettings();
    TapTop("btn refresh iap");
    EXPECT_EQ(Message(), Texts::Of("Error/CantRestore"));
    TapTop("submit");
    TapTop("btn refresh iap");
    EXPECT_EQ(asked, 2);
    // Only the settings are left: a restore that works puts no message on top.
    EXPECT_EQ(PopupManager::Instance().PopupsActive().size(), 1u);
}

TEST_F(SettingsTest, PagesOpenInTheirAppWhereThereIsOne) {
    // A copy, not a reference, because the shared deployment is changed below and has to be put
    // back at the end.
    const Deployment none = Deployment::Get();
    Deployment& places = const_cast<Deployment&>(Deployment::Get());
    places.fanPage = "https://page.example";
    places.fanPageApp = "network://page";
    Open();
    Menu().StartRoutine(Go("Contacts"));
    Pass(0.5);
    // A reference, so each check reads the link opened last.
    const std::string& opened = platform::Links::Current().lastOpened;
    // The app's link is always tried first. If the game loses focus, the app has opened and
    // nothing more happens; if it doesn't, the web page follows within a second. The third round
    // shows that one failure doesn't make the game give up on the app.
    for (const bool hasApp : {true, false, true}) {
        Tap(*Top().FindDescendant("btn fanpage"), 0.5);
        EXPECT_EQ(opened, "network://page");
        if (hasApp) world->TellFocus(false), world->TellFocus(true);
        Pass(1);
        EXPECT_EQ(opened, hasApp ? "network://page" : "https://page.example");
    }
    places = none;
}

// Once, and only those who are called as the game named them.
TEST_F(SettingsTest, WhoClimbsIsAskedForAName) {
    Open();
    Player().diamond = 500;
    bool isOver = false;
    // Wraps the invitation, to tell when its wait is over. The captures live in the lambda and not
    // in the routine, so the lambda has to outlast every routine started from it.
    const auto invite = [&]() -> Routine {
        co_await UIPopupChangeNameInviteController::ShowIfDue();
        isOver = true;
    };
    Menu().StartRoutine(invite());
    Pass(1);
    TapTop("change name");
    Type("input name", "Zoe");
    EXPECT_FALSE(isOver);
    TapTop("submit");
    EXPECT_TRUE(isOver);
    EXPECT_EQ(Player().name, "Zoe");
    isOver = false;
    Menu().StartRoutine(invite());
    // No popup to answer this time: the routine must end by itself almost at once.
    Pass(0.1);
    EXPECT_TRUE(isOver);
}

TEST_F(SettingsTest, ANewNameIsPaidFor) {
    Player().name = "Nia";
    Player().diamond = 219;
    OpenSettings();
    // Each case goes on from the one before. Blank names are refused, the wide space U+3000
    // included, and so is "Admin". " Mira " loses its spaces and is free, as the first change;
    // "Zoe" costs 219 - 199 = 20; "Ada" changes neither the name nor the diamonds.
    const struct {
        const char *typed, *name;
        int diamonds;
    } cases[] = {{"   ", "Nia", 219},     {"\u3000 ", "Nia", 219}, {"Admin", "Nia", 219},
                 {" Mira ", "Mira", 219}, {"Zoe", "Zoe", 199},     {"Ada", "Zoe", 199}};
    for (const auto& [typed, name, diamonds] : cases) {
        TapTop("btn change name");
        // Exactly one of the two is shown, whichever it is.
        EXPECT_NE(Top().FindDescendant("txt free")->IsActive(),
                  Top().FindDescendant("txt price")->IsActive());
        Type("input name", typed);
        TapTop("submit");
        EXPECT_EQ(Player().name, name) << typed;
        EXPECT_EQ(Player().diamond, diamonds) << typed;
        // Closes whatever lies above the settings, since the next case looks for its button in the
        // top popup.
        while (PopupManager::Instance().PopupsActive().size() > 1) {
            PopupManager::Instance().PopupsActive().back()->Close();
            Pass(0.5);
        }
    }
    EXPECT_EQ(Text(Element("top-bar"), "player-name"), "Zoe");
}

}  // namespace
}  // namespace game
