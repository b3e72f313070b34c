// The way into the menu, what its bars show, and the ways from one screen to another.

#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/Lasting.h"
#include "game/fight/run/end/RunResults.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "game/ui/prompts/PromptForShipPartController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// It is shared by the whole program and outlives a test, so the fixture empties it. Names are
// added in the order of opening, a blank after each, so one comparison checks both which panels
// opened and in what order.
std::string told;  // which panels were opened

// The name comes by value, so that the coroutine owns it however late it runs. It is told before
// the wait, so a panel counts from the moment it begins to open.
Routine TellOf(std::string name) {
    told += name + " ";
    co_await Seconds(0.2);
}
auto Tell(const char* name) {
    // A fresh routine is made at every call, so a place can be opened more than once in a test.
    // The pointer is what is captured, which suits the literals passed here.
    return [name] { return TellOf(name); };
}

// Tests put the result of a run into the Session, open the menu and see where it leads. WinRun
// leaves a result that has yet to be shown, while ComeBack leaves one that was seen already, along
// with the choice made there. Places built with Tell write down who greets the player.
class MainMenuTest : public MenuTest {
  protected:
    MainMenuTest() { told.clear(); }
    // Null when neither kind of result is on screen.
    Object* Result() {
        Object* ofDungeon = world->Scene().FindDescendant("ship dungeon result");
        return ofDungeon ? ofDungeon : world->Scene().FindDescendant("story result");
    }
    void WinRun(GamePlayMode mode) {
        Session::Current().dataSubmitScore = std::make_shared<DataSubmitScore>();
        Session::Current().dataSubmitScore->mode = mode;
        Session::Current().dataSubmitScore->isWin = true;
    }
    void ComeBack(Next next, GamePlayMode mode = GamePlayMode::StoryMode) {
        WinRun(mode);
        Session::Current().dataSubmitScore->isShown = true;
        Session::Current().dataSubmitScore->next = next;
    }
    void OpenSeason() {
        // The season needs three things to be announced: a story far enough on to open it, a fresh
        // season, and a player who has not heard of it.
        Save().storyModeData->SetCurrentMap(Features::MapOf(Feature::SeasonPass));
        Player().seasonPassData.reset = true;
        Save().didHearOfSeason = false;
    }
};

// ---- the way in

TEST_F(MainMenuTest, OpensAtHome) {
    Open();
    EXPECT_TRUE(Menu().canShowScene);
    EXPECT_EQ(Menu().Page("Home"), Menu().tabBar->CurrentPage());
    EXPECT_TRUE(PressBackKeyController::Instance().IsOnHomeScreen());
    World::Current().NewScene("");
    Pass(0.1);
    // The instance goes with its scene, so code that runs across a change of scene has to expect
    // null here.
    EXPECT_EQ(MainMenuScreenController::Instance(), nullptr);
}

TEST_F(MainMenuTest, ARunThatHadNoConnectionIsToldToItsLeague) {
    // A counter of its own, which hides the list of panels above for this test.
    int told = 0;
    WebserviceHelper& service = WebserviceHelper::Current();
    service.serviceCheckVersionURL = "https://league.test";
    service.send = [&told](const HttpRequest& request) -> Request<HttpReply> {
        // Adds 1 for a request with a team and 0 for another, so further calls made at the start
        // do no harm to the count.
        told += request.form.contains("team");
        return HttpReply{.outcome = HttpReply::Outcome::Answered, .status = 200, .body = R"({"s":200})"};
    };
    Save().cachedBestTeam = std::make_shared<WSLeaderBoardItem>();
    // The league must still be running, so its end is put a day ahead.
    Save().leaderboardDataV2->leagueEndDate = DateTimeHelper::GetTimeNow() + TimeSpan::Days(1);
    Open();
    EXPECT_EQ(told, 1);
    // Dropped once it was answered, so it is not sent again at the next start.
    EXPECT_EQ(Save().cachedBestTeam, nullptr);
}

TEST_F(MainMenuTest, WhatGreetsThePlayerDependsOnTheTutorial) {
    // "Equipment" is here to stay silent: no case below expects "wears ".
    const Place lesson("Lesson", {.opens = Tell("lesson")}), rating("Rating", {.opens = Tell("rating")}),
        daily("DailyLogin", {.opens = Tell("daily")}), pets("Pets", {.opens = Tell("pets")}),
        equipment("Equipment", {.opens = Tell("wears")});
    Save().petData->AddNewPet(PetType::Pet_00)->isNew = true;
    using enum StepByStepTutorialStageV2;
    // The stage and the map decide together. StarterMission on map 4 begins with the pets and ends
    // with them, while on map 5 a lesson comes first. With None neither lesson nor pets open,
    // although a new pet is waiting in every case.
    const struct {
        StepByStepTutorialStageV2 stage;
        int map;
        const char* greeted;
    } cases[] = {{None, 9, "daily rating "},
                 {GoToBattle1, 0, "lesson pets "},
                 {FeedTamblet2, 1, "lesson daily rating pets "},
                 {StarterMission, 4, "pets daily rating pets "},
                 {StarterMission, 5, "lesson daily rating pets "}};
    for (const auto& [stage, map, greeted] : cases) {
        Save().stepByStepTutorialStageV2 = stage;
        Save().storyModeData->currentMap = map;
        WinRun(GamePlayMode::StoryMode);
        // A result still to be shown would cover the menu and hold the greetings back.
        Session::Current().dataSubmitScore->isShown = true;
        told.clear();
        Open(4);
        EXPECT_EQ(told, greeted) << static_cast<int>(stage) << " at map " << map;
    }
}

TEST_F(MainMenuTest, TheResultOfTheLastRunComesFirstAndOnce) {
    const Place daily("DailyLogin", {.opens = Tell("daily")});
    WinRun(GamePlayMode::StoryMode);
    Open(5);
    EXPECT_TRUE(Result());
    EXPECT_FALSE(Menu().IsVisible()) << "it is covered";
    // Nothing may greet beneath the result. The daily login waits until the back key has closed
    // it.
    EXPECT_EQ(told, "");

    PressBackKeyController::Instance().Press();
    Pass(1);
    EXPECT_FALSE(Result());
    EXPECT_EQ(told, "daily ");
    EXPECT_TRUE(PressBackKeyController::Instance().IsOnHomeScreen());
    Open();
    EXPECT_FALSE(Result());
}

TEST_F(MainMenuTest, WhoWantsAnotherRunIsLedToWhereItBegan) {
    // High enough for all three modes, of which the tower for one stays closed below level 9.
    Player().level = 20;
    for (const auto& [mode, tab] : {std::pair(GamePlayMode::StoryMode, BattleController::Tab::Adventure),
                                    {GamePlayMode::TowerOfTrials, BattleController::Tab::Trial},
                                    {GamePlayMode::ShipDungeon, BattleController::Tab::Dungeon}}) {
        WinRun(mode);
        Open(5);
        ASSERT_TRUE(Result());
        Tap(*Result()->FindDescendant("next"));
        EXPECT_FALSE(Result());
        EXPECT_TRUE(HomePanelController::Instance()->battleController->IsShown());
        EXPECT_EQ(HomePanelController::Instance()->battleController->CurrentTab(), tab);
    }
}

// Notes whether the results of the run can still be read while the menu is greeting.
Routine AskHowItWent() {
    told += RunResults::Last() ? "a run " : "nothing ";
    co_return;
}

TEST_F(MainMenuTest, ARunMayLeadBackToAnyPlace) {
    const Place daily("DailyLogin", {.opens = AskHowItWent});
    for (const char* way : {"next", "home"}) {
        WinRun(GamePlayMode::StoryMode);
        Session::Current().dataSubmitScore->wayBack = [] { told += "back"; };
        told.clear();
        Open(5);
        Tap(*Result()->FindDescendant(way), 2);
        // The greeting comes first and still finds the run, then "next" takes the way back that
        // was given, and "home" leaves it unused. Afterwards the results are gone in both cases.
        // The comparison goes through std::string because two char pointers would be compared by
        // address.
        EXPECT_EQ(told, way == std::string("next") ? "a run back" : "a run ");
        EXPECT_EQ(RunResults::Last(), nullptr);
        EXPECT_FALSE(HomePanelController::Instance()->battleController->IsShown());
    }
}

TEST_F(MainMenuTest, ASeasonThatHasOpenedIsSeenBeforeTheStoryGoesOn) {
    OpenSeason();
    ComeBack(Next::Road);
    Open();
    ASSERT_FALSE(PopupManager::Instance().PopupsActive().empty());
    // Accepting leads to the season's page and cancels the road that the run had asked for, so the
    // battle page stays closed.
    Tap(*PopupManager::Instance().PopupsActive().back()->GetObject().FindDescendant("submit"), 2);
    EXPECT_EQ(Menu().tabBar->CurrentPage(), Menu().Page("Season"));
    EXPECT_FALSE(HomePanelController::Instance()->battleController->IsShown());
    Open();
    EXPECT_TRUE(PopupManager::Instance().PopupsActive().empty()) << "once";
}

TEST_F(MainMenuTest, AClosedGameStillAnnouncesTheSeason) {
    // No run is left in the Session here, so the announcement must come from the save alone.
    OpenSeason();
    Save().stepByStepTutorialStageV2 = StepByStepTutorialStageV2::END;
    Open(4);
    EXPECT_FALSE(PopupManager::Instance().PopupsActive().empty());
    EXPECT_TRUE(Save().DidFinishedTutorial());
}

TEST_F(MainMenuTest, WhoFliesAgainHearsOfTheSeasonAfterwards) {
    OpenSeason();
    ComeBack(Next::SameFlight, GamePlayMode::Endless);
    Open(0.1);
    const auto flies = [] {
        const auto* home = HomePanelController::Instance();
        // Asked for so early that home may not exist yet, hence the check for null.
        return home && home->battleController->IsShown();
    };
    // Looks every 0.05 seconds for at most two, to stop at the moment when the battle page comes
    // up.
    for (int i = 0; i < 40 && !flies(); ++i) Pass(0.05);
    EXPECT_TRUE(flies());
    EXPECT_TRUE(PopupManager::Instance().PopupsActive().empty());
    // Staying false is what keeps the announcement for later; setting it here would lose it
    // unseen.
    EXPECT_FALSE(Save().didHearOfSeason) << "the next time at home tells";
}

TEST_F(MainMenuTest, ASlowServerMovesNobodyLater) {
    const Place daily("DailyLogin", {.opens = Tell("daily")}), pets("Pets", {.opens = Tell("pets")});
    WebserviceHelper& service = WebserviceHelper::Current();
    service.serviceCheckVersionURL = "https://service.test";
    std::vector<Answer<HttpReply>> answers;
    // Each request is left open and its answer kept aside, so the test decides when the server
    // replies.
    service.send = [&answers](const HttpRequest&) { return Request<HttpReply>(answers.emplace_back()); };
    const auto isOnRoad = [] { return HomePanelController::Instance()->battleController->IsShown(); };
    for (const bool goesOn : {true, false}) {
        ComeBack(goesOn ? Next::Road : Next::Home);
        Open(5);
        // Cleared only after the menu has opened, so that what greeted on the way in does not
        // count and only what the late answers stir up is seen.
        told.clear();
        EXPECT_EQ(isOnRoad(), goesOn) << "it isn't waited for";
        Menu().StartRoutine(Go("Pets"));
        // The list is taken away before it is walked through. An answer may lead to another
        // request, which would add to the list under the loop, and the next round should begin
        // with an empty one.
        for (const auto& answer : std::exchange(answers, {}))
            answer(
                {.outcome = HttpReply::Outcome::Answered, .status = 200, .body = R"({"s":200,"data":{}})"});
        Pass(3);
        EXPECT_EQ(isOnRoad(), goesOn);
        EXPECT_EQ(told, "pets ") << "nothing greets who is somewhere else";
    }
}

TEST_F(MainMenuTest, OffersGreetOnlyThoseWhoComeHome) {
    const Place daily("DailyLogin", {.opens = Tell("daily")}),
        chapter("ChapterOffer", {.opens = Tell("chapter")});
    Player().firstLoginTime = DateTimeHelper::GetTimeNow() - TimeSpan::Days(9);
    // The player is the same in both rounds, so the chapter offer depends on the way back alone,
    // while the daily login comes either way.
    for (const bool fliesAgain : {true, false}) {
        ComeBack(fliesAgain ? Next::SameFlight : Next::Home);
        told.clear();
        Open(4);
        EXPECT_EQ(told, fliesAgain ? "daily " : "daily chapter ");
    }
}

TEST_F(MainMenuTest, WhoTriedAShipHasWonNothing) {
    WinRun(GamePlayMode::StoryMode);
    int cameBack = 0;
    Session::Current().dataSubmitScore->isDemoShip = true;
    Session::Current().dataSubmitScore->wayBack = [&] { ++cameBack; };
    // The way back is taken as soon as the menu opens. No result appears, so there is no button to
    // wait for.
    Open();
    EXPECT_FALSE(Result());
    EXPECT_EQ(cameBack, 1) << "to that ship";
    EXPECT_EQ(RunResults::Last(), nullptr);
}

// ---- the top bar

TEST_F(MainMenuTest, StaminaComesBackWhileThePlayerWatches) {
    Open();
    const int most = Player().MaxStamina();
    const auto set = [&](int stamina, double dueIn) {
        Player().staminaInfo.stamina = stamina;
        Player().timeToRegainStamina = DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(dueIn);
        // The bar reads the player anew on this event; changing the fields alone would not show.
        EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
    };
    const auto of = [most](int stamina) { return std::to_string(stamina) + "/" + std::to_string(most); };
    Object& countdown = *Element("stamina").FindDescendant("countdown");

    set(most - 2, 65.5);
    EXPECT_EQ(Text(Element("stamina"), "amount"), of(most - 2));
    // The half second is there so that the little time used up since still leaves 65 whole
    // seconds, or 1:05.
    EXPECT_EQ(Text(Element("stamina"), "countdown"), "1:05");
    Pass(2);
    // Compared as text, which works because the seconds have two digits: "1:03" sorts before
    // "1:05".
    EXPECT_LT(Text(Element("stamina"), "countdown"), "1:05");
    set(most - 2, 1.5);
    Pass(3);
    // Two points were missing and one came back, so the countdown passing its end gives a single
    // point.
    EXPECT_EQ(Text(Element("stamina"), "amount"), of(most - 1));
    set(most + 10, 0);
    // Stamina above the maximum is shown as it is, not cut down, and there is nothing left to
    // count down to.
    EXPECT_EQ(Text(Element("stamina"), "amount"), of(most + 10));
    EXPECT_FALSE(countdown.IsActive());
}

TEST_F(MainMenuTest, ExperienceFliesIntoTheLevelWhichSaysWhenItIsReached) {
    Open();
    const int before = Player().level;
    Player().AddExp(LevelUpInfo::Instance().GetExpForLevel(before));
    // The experience is the player's already, but the bar keeps the old number until the effect
    // has flown into it.
    EXPECT_EQ(Text(Element("level-bar"), "number"), std::to_string(before));
    Menu().StartRoutine(Menu().ShowEffectAndGainExp({0, -3}));
    Pass(3);
    EXPECT_EQ(Text(Element("level-bar"), "number"), std::to_string(before + 1));
    EXPECT_EQ(PopupManager::Instance().PopupsActive().size(), 1u);
}

TEST_F(MainMenuTest, LevelsReachedOnAnotherScreenAreSeenOnTheWayBackTogether) {
    Open();
    const int before = Player().level;
    // Called by hand to play a screen that covers the menu and leaves again. Both levels are
    // gained in between, and must come out as one panel, with the bar two levels higher.
    Menu().WillShowPopUp();
    // The amount differs from level to level, so the second step is asked for by the level reached
    // with the first.
    for (const int level : {before, before + 1})
        Player().AddExp(LevelUpInfo::Instance().GetExpForLevel(level));
    Menu().DidHidePopUp();
    Pass(2);
    EXPECT_EQ(Text(Element("level-bar"), "number"), std::to_string(before + 2));
    EXPECT_EQ(PopupManager::Instance().PopupsActive().size(), 1u);
}

// ---- ways

TEST_F(MainMenuTest, WhoIsSentForDiamondsIsLedToTheShop) {
    Open();
    Menu().GoTo("CashShop");
    Pass(1);
    EXPECT_EQ(Menu().tabBar->CurrentPage(), Menu().Page("Shop"));
}

TEST_F(MainMenuTest, OnlyWhatExistsCanBeGoneTo) {
    Open();
    // An unknown name is passed over in silence. Building a Place, as below, is enough to make its
    // name one that can be gone to.
    Menu().GoTo("Nowhere");
    EXPECT_EQ(told, "");
    const Place pets("Pets", {.opens = Tell("pets")});
    Menu().GoTo("Pets");
    EXPECT_EQ(told, "pets ");
}

TEST_F(MainMenuTest, WhatIsLockedSaysWhenItOpensAndNothingElseHappens) {
    Save().needShowEndlessModeTutorial = false;
    Player().level = 8;
    Save().storyModeData->SetCurrentMap(4);
    Open();
    const auto go = [this](const char* screen) {
        Menu().GoTo(screen);
        Pass(1);
        return HomePanelController::Instance()->battleController->IsShown();
    };
    Object& toast = *LastingObjects::Get("ui/popups").FindDescendant("toast");
    EXPECT_FALSE(go("League"));
    EXPECT_EQ(toast.FindBelow<Label>()->Text(), "Clear stage 1-5 first");
    EXPECT_FALSE(go("Tower"));
    EXPECT_EQ(toast.FindBelow<Label>()->Text(), "Opens at level 9");
    // Tried last on purpose: the battle page stays up once it is shown, and would make the answers
    // for the closed places true as well.
    EXPECT_TRUE(go("ShipDungeon"));
}

TEST_F(MainMenuTest, AskingForHeartsLeadsThroughOpenDoorsOnly) {
    Open();
    PromptForShipPart(*Save().mountData->CurrentMountDetail(), 5);
    Object& prompt = PopupManager::Instance().PopupsActive().back()->GetObject();
    const std::string hint = prompt.FindDescendant("hint")->Get<Label>().Text();
    EXPECT_TRUE(prompt.FindDescendant("daily-shop")->IsActive());
    EXPECT_FALSE(prompt.FindDescendant("treasure-hunt")->IsActive());
    // Compared with what Features says instead of a fixed text, so the test still holds when the
    // condition for the hunt changes.
    EXPECT_NE(hint.find("Expeditions: " + Features::WhyClosed(Feature::TreasureHunt)), std::string::npos)
        << hint;
    EXPECT_NE(hint.find("Your level 2"), std::string::npos) << hint;
}

// ---- badges

TEST_F(MainMenuTest, APlaceHasOneBadge) {
    Open();
    NoticeBadgeManager& badges = Menu().noticeBadges;
    Object& place = Object::Create("place", &Menu().GetObject());
    place.Add<Box>();
    // Empty both for a place without a badge and for a badge that is a mere dot; IsShowing tells
    // the two apart.
    const auto shown = [&place] {
        const auto* badge = place.FindBelow<NoticeBadgeController>();
        return badge ? badge->GetObject().FindBelow<Label>()->Text() : "";
    };
    NoticeBadgeController* const badge = badges.Show(place, NoticeBadgeType::Red, 3);
    EXPECT_EQ(shown(), "3");
    // The first badge stays as it was, and null tells the caller that no second one was made.
    EXPECT_EQ(badges.Show(place, NoticeBadgeType::Green, 5), nullptr);
    EXPECT_EQ(shown(), "3");
    // Two red and one green make the 3 that the red badge shows already, so the same object must
    // be kept and not built anew.
    badges.Set(place, {.red = 2, .green = 1}, true);
    EXPECT_EQ(place.FindBelow<NoticeBadgeController>(), badge) << "it is right already";
    // Without the last argument no number is shown, so four green ones appear as a dot. Counts of
    // zero then take the badge away.
    badges.Set(place, {.green = 4});
    EXPECT_EQ(shown(), "") << "a dot";
    badges.Set(place, {});
    EXPECT_FALSE(badges.IsShowing(place));

    badges.Show(place, NoticeBadgeType::Red);
    place.Destroy();
    // Lets the place and its badge be gone for good before the whole scene is cleared of badges.
    Pass(0.1);
    badges.Hide(World::Current().Scene());  // those that went with their places are no trouble
}

}  // namespace
}  // namespace game
