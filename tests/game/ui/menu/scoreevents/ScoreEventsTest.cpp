// The special lands and the pages of their events, played with taps: with a service that tells of boards and
// prizes, with one that refuses, and with none.

#include "engine/ui/RowList.h"
#include "game/app/developer/RegularPlayer.h"
#include "game/core/DateTimeHelper.h"
#include "game/fight/run/StartRun.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/EventBoards.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/save/Squads.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/scoreevents/BaseEventLeaderboardController.h"
#include "game/ui/menu/scoreevents/EventResultController.h"
#include "game/ui/menu/scoreevents/UIDungeonEvent_Controller.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

using Kind = IEventData::Type;
using Board = EventBoards::Board;
using Ships = std::vector<std::shared_ptr<MountDetail>>;

// The id serves as the name as well. An empty id gives an empty row, which the comparison of
// boards uses to see such rows dropped.
WSLeaderBoardItem Somebody(const std::string& id, int score) {
    WSLeaderBoardItem player;
    player.playerId = player.name = id;
    player.score = score;
    return player;
}

// That everybody flies with on the tour.
constexpr const char* team = R"(, "mount": {"mountType": 6, "level": 9, "levelEvolution": 2})";

// Home is open, the player is at level 100 and no popup is left, so a test counts just the popups
// it causes. Tests put events into the save with Add, visit their pages, and then tap and let time
// pass. BringSource replaces the loaders in EventBoards and counts the requests; a test that
// doesn't call it plays without a service.
class ScoreEventsTest : public MenuTest {
  protected:
    ScoreEventsTest() {
        MakeRegularPlayer();
        Player().firstLoginTime = DateTimeHelper::GetTimeNow();  // so that home doesn't greet with offers
        // High enough for the lands to be entered: at level 1 the enter button of an open land is
        // hidden.
        Player().level = 100;
        Open();
        PopupManager::Instance().UnActiveAllPopups();
    }

    // The event is put into the save and returned as the same object, so a test can change its
    // keys, times or name while a page shows it. What is passed as more is pasted into the JSON
    // before the closing brace and therefore has to begin with a comma, as team does.
    std::shared_ptr<DungeonEventData> Add(Kind kind, const std::string& more = "") {
        const auto event = DungeonEventData::Of(kind);
        const auto day = [](int later) {
            return ValueText<DateTime>::ToText(Clock::Local() + TimeSpan::Days(later));
        };
        // The end comes before the start here: day(3) is when the event closes and day(0), the
        // present moment, is when it opens. The number in the id is the size of the list before
        // the event is added, so events added one after another get different ids.
        event->InitData({kind, "event " + std::to_string(Save().listDungeonEventData.size()),
                         R"({"currentKey": 2, "maxCurrentKey": 3, "timeFor1Key": 600, "timeForNextKey": 65,
                             "diamondNeedToRestoreFullKey": 30, "staminaCost": 4)" +
                             more + "}",
                         day(3), day(0)});
        Save().listDungeonEventData.push_back(event);
        return event;
    }
    // The others score 10, 20 and so on up to (players - 1) * 10. With the defaults that is 10 to
    // 390, and the nine from 310 to 390 are ahead of the player's 305, which makes the player
    // tenth.
    void BringSource(int players = 40, int scoreOfPlayer = 305) {
        EventBoards& boards = EventBoards::Current();
        // The numbers are captured by copy because the loader runs long after BringSource has
        // returned; the counter is reached through this.
        boards.loadBoard = [=, this](const auto&...) {
            ++asked;
            WSEventLeaderboardResponse board;
            for (int i = 1; i < players; ++i)
                board.leaderboard.push_back(Somebody("player " + std::to_string(i), i * 10));
            // The player is appended last whatever the score, so the right rank on the page shows
            // that the board was sorted after it arrived.
            board.leaderboard.push_back(Somebody(Player().UserId(), scoreOfPlayer));
            return WSReply(board);
        };
        boards.loadPrizes = [this](const auto&) {
            ++askedForPrizes;
            const WSRewardData gold(ItemID::gold, 5);
            // The first two prizes go by rank, up to 1 and up to 10. A player can meet the terms
            // of several, and the tests expect the mark at the earliest in this order.
            return WSReply(
                WSDungeonEventPrizeResponse{.prizeBoard = {{EventPrize::Prize1, {gold}, 1, 0, 0},
                                                           {EventPrize::Prize1, {gold}, 10, 0, 0},
                                                           {EventPrize::Prize2, {gold}, 0, 30, 0},
                                                           {EventPrize::Prize3, {gold}, 0, 0, 1000}}});
        };
        boards.restoreKeys = [](const auto&) { return WSReply(WSBaseDataResponse()); };
        // The id of the game differs from the ids that Add gives to events, so a plan that mixed
        // up the two would be noticed.
        boards.startGame = [](const auto&) { return WSReply(WSStartGameResponse{.gameId = "an event"}); };
    }
    // The second that passes gives the routine time to open the page and take in the board.
    void Visit(const DungeonEventData& event) {
        Menu().StartRoutine(BaseEventLeaderboardController::Visit(event));
        Pass(1);
    }
    // The page is looked up anew at each call, so after a step to another page the same name may
    // mean another object. Some screen has to be open, as the pointer isn't checked.
    static Object& Page() { return MenuScreen::Uppermost()->GetObject(); }
    static Object& Part(const char* name) { return *Page().FindDescendant(name); }
    static size_t PopupsOpen() { return PopupManager::Instance().PopupsActive().size(); }
    static Object& Popup() { return PopupManager::Instance().PopupsActive().back()->GetObject(); }
    // The first tap goes straight to the button and no time passes before the second, as with a
    // nervous finger. Whatever is paid for must be taken once.
    void TapTwice(const Object& button) {
        button.Get<Button>().Tap();
        Tap(button, 0.1);
    }

    int asked = 0, askedForPrizes = 0;
};

TEST_F(ScoreEventsTest, EachLandSaysWhetherItIsOpen) {
    Save().listDungeonEventData.clear();
    const auto open = Add(Kind::DungeonEvent_00), soon = Add(Kind::DungeonEvent_03),
               over = Add(Kind::DungeonEvent_02);
    // Two seconds pass before the text is read, so 26 hours have become 1 day, 1 hour, 59 minutes
    // and some seconds, and the seconds aren't shown.
    soon->timeToActive = Clock::Local() + TimeSpan::Hours(26);
    // An end that equals the present moment already counts as over.
    over->timeToInActive = Clock::Local();
    Save().listDungeonEventData.push_back(TowerOfTrials::Current());
    Menu().StartRoutine(UIDungeonEvent_Controller::Visit());
    Pass(2);
    const RowList& lands = *Page().FindBelow<RowList>();
    ASSERT_EQ(lands.Count(), 4u);
    struct {
        const char *status, *time;
        bool canEnter;
    } const expected[] = {{"OPEN", "Closes in 2d 23h 59min", true},
                          {"SOON", "Opens in 1d 1h 59min", false},
                          {"CLOSED", "THIS LAND IS ASLEEP", false},
                          {"OPEN", "", true}};  // the tower has no days
    for (size_t i = 0; i < lands.Count(); ++i) {
        Object& land = *lands.RowOf(i);
        EXPECT_EQ(Text(*land.FindDescendant("status"), "text"), expected[i].status) << i;
        EXPECT_EQ(Text(land, "time"), expected[i].time) << i;
        EXPECT_EQ(land.FindDescendant("enter")->Get<Button>().usable, expected[i].canEnter) << i;
    }
    // The level is lowered after the first look, and the page is left and visited again to show
    // it. Row 0 is the open land, so it is the level that hides the button and not the time.
    Player().level = 1;
    MenuScreen::Uppermost()->GoBack();
    Pass(1);
    Menu().StartRoutine(UIDungeonEvent_Controller::Visit());
    Pass(2);
    EXPECT_FALSE(Page().FindBelow<RowList>()->RowOf(0)->FindDescendant("enter")->IsActive());
}

TEST_F(ScoreEventsTest, AnEventLivesWhileItsPagesAreOpen) {
    BringSource();
    Save().listDungeonEventData.clear();
    const auto event = Add(Kind::DungeonEvent_00);
    event->timeToActive = Clock::Local() + TimeSpan::Hours(1);
    Menu().StartRoutine(UIDungeonEvent_Controller::Visit());
    Pass(2);
    // The row is held while the hour passes, so the page has to renew it in place. A row that was
    // replaced would leave this reference behind.
    const Object& land = *Page().FindBelow<RowList>()->RowOf(0);
    EXPECT_FALSE(land.FindDescendant("enter")->Get<Button>().usable);
    Clock::Pass(3600);  // it begins
    Pass(2);
    Tap(*land.FindDescendant("enter"));
    EXPECT_EQ(Text(Page(), "title"), event->myName);
    event->myName = "Glow-worms";  // as the service tells of it anew
    Clock::Pass(86400);            // midnight
    Pass(2);
    EXPECT_EQ(Text(Page(), "title"), "Glow-worms");
    // One hour, one day and two days make 73 hours since the event was added, and it ends after
    // 72.
    Clock::Pass(2 * 86400);  // it is over
    MenuScreen::Uppermost()->GoBack();
    Pass(2);
    EXPECT_EQ(Text(*Page().FindBelow<RowList>()->RowOf(0)->FindDescendant("status"), "text"), "CLOSED");
}

// What a service told is asked for again by the next menu.
TEST_F(ScoreEventsTest, ASaveOutlivesTheEventsInIt) {
    Add(Kind::DungeonEvent_01);
    // This event is in the list and is the current one too, so both places must be free of it
    // after loading.
    Save().currentDungeonEventData = Add(Kind::DungeonEvent_03, team);
    Player().diamond = 77;
    ASSERT_TRUE(DataManager::SaveNow());
    // The old world is gone with all that was in memory; what is found from here on comes from the
    // save or is made anew.
    world.emplace();
    ApplicationManager::Instance();
    Open();
    for (const auto& event : Save().listDungeonEventData) EXPECT_NE(event->eventId, "event 1");
    // The tower doesn't depend on what a service told, so it stands in the list right after
    // loading.
    EXPECT_EQ(Save().listDungeonEventData.back(), TowerOfTrials::Current());
    EXPECT_FALSE(Save().currentDungeonEventData);
    // The diamonds prove that the save was really read. Without them an empty new save would pass
    // the checks above.
    EXPECT_EQ(Player().diamond, 77);
}

TEST_F(ScoreEventsTest, TheTowerLeadsBackToTheLands) {
    Save().listDungeonEventData = {TowerOfTrials::Current()};
    Menu().StartRoutine(UIDungeonEvent_Controller::Visit());
    Pass(2);
    // The tower has no page with a board: entering it leaves the menu screens altogether, hence
    // none is uppermost below.
    Tap(*Part("list").FindDescendant("enter"), 2);
    EXPECT_FALSE(MenuScreen::Uppermost());
    for (int i = 0; i < 2; ++i) {  // to the road, and home
        PressBackKeyController::Instance().Press();
        Pass(2);
    }
    ASSERT_TRUE(MenuScreen::Uppermost());
    EXPECT_TRUE(dynamic_cast<UIDungeonEvent_Controller*>(MenuScreen::Uppermost()));
}

TEST_F(ScoreEventsTest, WithoutAServiceNothingWaitsAndNothingIsPaid) {
    const auto event = Add(Kind::DungeonEvent_00);
    // Both are noted before the first tap, so that any payment for a flight or a refill that fails
    // would show at the end.
    const int diamonds = Player().diamond, stamina = Player().staminaInfo.stamina;
    Visit(*event);
    EXPECT_FALSE(LoadingCanvas::Instance().IsShowing());
    EXPECT_TRUE(Part("txt no internet").IsActive());

    Tap(Part("prizes"));
    EXPECT_FALSE(LoadingCanvas::Instance().IsShowing());
    EXPECT_TRUE(Part("nothing").IsActive());
    MenuScreen::Uppermost()->GoBack();
    Pass(1);

    Tap(Part("play"));
    EXPECT_EQ(PopupsOpen(), 1u);  // it says why
    PopupManager::Instance().UnActiveAllPopups();
    // With two keys left the tap above failed for want of a service. Without keys the same button
    // offers a refill instead, which is the other way to pay for nothing.
    event->currentKey = 0;
    Tap(Part("play"));
    Tap(*Popup().FindDescendant("refill"));
    EXPECT_FALSE(LoadingCanvas::Instance().IsShowing());
    EXPECT_EQ(event->currentKey, 0);
    EXPECT_EQ(Player().diamond, diamonds);
    EXPECT_EQ(Player().staminaInfo.stamina, stamina);
}

TEST_F(ScoreEventsTest, ABoardStaysUntilAnotherEventIsVisited) {
    BringSource();
    const auto event = Add(Kind::DungeonEvent_00), another = Add(Kind::DungeonEvent_02);
    // The number is the total of requests so far. The second visit to the same event adds none,
    // another event adds one, and the return to the first adds one again, because its board had to
    // make room.
    for (const auto& [visited, times] : {std::pair(event, 1), {event, 1}, {another, 2}, {event, 3}}) {
        Visit(*visited);
        EXPECT_EQ(asked, times);
        const Object* me = Part("board").FindBelow<RowList>()->RowOf(9);  // in view at once
        ASSERT_TRUE(me);
        EXPECT_EQ(Text(*me, "rank"), "10");
        MenuScreen::Uppermost()->GoBack();
        Pass(1);
    }
}

TEST_F(ScoreEventsTest, AFlightCostsOneKeyAndItsStamina) {
    BringSource();
    const auto event = Add(Kind::DungeonEvent_00);
    // A flight costs 4, so the player is one point short. That no key went with the refused tap
    // shows further down, where one is left of two after a single flight.
    Player().staminaInfo.stamina = 3;
    Visit(*event);
    EXPECT_EQ(Text(Part("keys"), "count"), "2/3");
    // The countdown starts at 65 seconds and a second or so has passed, so the last digit is left
    // out of the comparison.
    EXPECT_EQ(Text(Part("keys"), "countdown").substr(0, 3), "1:0");
    Tap(Part("play"));
    EXPECT_EQ(PopupsOpen(), 1u) << "a point is missing";
    PopupManager::Instance().UnActiveAllPopups();

    Player().staminaInfo.stamina = 10;
    // Two taps take one key and 4 points: 2 keys become 1, and 10 points become 6.
    TapTwice(Part("play"));
    EXPECT_EQ(event->currentKey, 1);
    EXPECT_EQ(Player().staminaInfo.stamina, 6);
    const RunPlan plan = TakePlanOfRun();
    EXPECT_EQ(plan.mode, GamePlayMode::SurvivalDodging);
    EXPECT_EQ(plan.eventId, event->eventId);
}

TEST_F(ScoreEventsTest, AllKeysComeBackForOnePayment) {
    BringSource();
    const auto event = Add(Kind::DungeonEvent_02);
    event->currentKey = 0;
    Player().diamond = 100;
    Visit(*event);
    // Two taps must open a single popup. A second one would still be there when the popups are
    // counted after the refill.
    TapTwice(Part("play"));
    const Object& refill = *Popup().FindDescendant("refill");
    TapTwice(refill);
    Pass(1);
    EXPECT_EQ(event->currentKey, 3);
    // The price of 30 is taken once for two taps, and all three keys come back for it.
    EXPECT_EQ(Player().diamond, 70);
    EXPECT_EQ(PopupsOpen(), 0u);
    EXPECT_EQ(Text(Part("keys"), "count"), "3/3");

    event->currentKey = 0;
    Tap(Part("play"));
    // A key returns every 600 seconds, so after a day all three are there while the popup still
    // offers to sell them. The tap on refill has to look at the keys again before it takes
    // anything.
    Clock::Pass(24 * 60 * 60);  // the phone was put away
    Pass(2);
    Tap(*Popup().FindDescendant("refill"));
    EXPECT_EQ(Player().diamond, 70) << "they are all back";
    EXPECT_EQ(PopupsOpen(), 0u);
}

TEST_F(ScoreEventsTest, AnEventThatEndsMeanwhileLetsNobodyFly) {
    BringSource();
    const auto event = Add(Kind::DungeonEvent_00);
    event->timeToInActive = Clock::Local() + TimeSpan::Hours(1);
    Visit(*event);
    Clock::Pass(3600);
    Pass(2);
    EXPECT_EQ(Text(Part("closing"), "time left"), "It is over");
    Tap(Part("play"));
    ASSERT_EQ(PopupsOpen(), 1u);
    // The event was visited directly, so no page of lands lies beneath it, and the button of the
    // popup leaves no screen open.
    Tap(Popup().FindBelow<Button>()->GetObject(), 2);
    EXPECT_FALSE(MenuScreen::Uppermost());
    // The event began with 2 keys and the third was due after 65 seconds. Had the tap on play
    // taken one, 2 would be left.
    EXPECT_EQ(event->currentKey, 3) << "it came back by itself";
}

TEST_F(ScoreEventsTest, ThePrizeOfThePlayerIsMarked) {
    const auto event = Add(Kind::DungeonEvent_00);
    struct {
        // Traced through the board: 1000 is ahead of all and ranks 1. 305 ranks 10 of 40. With 100
        // players 705 has the 29 scores from 710 to 990 ahead and ranks 30, just within the third
        // prize. 15 ranks 39 of 40 and gets no mark, which -1 stands for as no row has that
        // number.
        int players, score, marked;
    } const cases[] = {{40, 1000, 0}, {40, 305, 1}, {100, 705, 2}, {40, 15, -1}};
    for (const auto& c : cases) {
        // All cases visit the same event, whose board would otherwise be kept from the case
        // before, with the old score in it.
        EventBoards::Current().kept.reset();
        BringSource(c.players, c.score);
        Visit(*event);
        Tap(Part("prizes"));
        const RowList& prizes = *Part("prize list").FindBelow<RowList>();
        ASSERT_EQ(prizes.Count(), 4u);
        for (int i = 0; i < 4; ++i)
            EXPECT_EQ(prizes.RowOf(static_cast<size_t>(i))->FindDescendant("here")->IsSwitchedOn(),
                      i == c.marked)
                << c.score << " " << i;
        // The prizes stay known once they are loaded, so opening the page again must not ask. The
        // count goes on over all cases, hence the comparison with its value just before.
        const int before = askedForPrizes;
        MenuScreen::Uppermost()->GoBack();
        Pass(1);
        Tap(Part("prizes"));
        EXPECT_EQ(askedForPrizes, before);
        MenuScreen::CloseAll();
        Pass(1);
    }
}

// ---- ships that take turns

TEST_F(ScoreEventsTest, UpToFiveShipsTakeOver) {
    BringSource();
    const auto event = std::dynamic_pointer_cast<InterChangeDungeon>(Add(Kind::DungeonEvent_01));
    // Ships that were not summoned can't be chosen, and the test needs more than five besides the
    // current one.
    for (const auto& ship : Save().mountData->listMountDetail) ship->hasSummoned = true;
    Visit(*event);
    Tap(Part("play"));
    const auto home = [] { return Part("home").FindBelow<RowList>(); };
    const auto first = Save().mountData->CurrentMountDetail();
    Ships atHome;
    for (const auto& ship : Save().mountData->listMountDetail)
        if (ship != first) atHome.push_back(ship);
    // With five or fewer the sixth tap would find no ship, and the limit wouldn't be tested.
    ASSERT_GT(atHome.size(), 5u);
    for (int i = 0; i < 6; ++i) Tap(*home()->RowOf(0), 0.5);  // the sixth stays at home
    // After the taps atHome[0] to atHome[4] have their places, and the one named 2 holds
    // atHome[1]. A tap there sends it home, and the ships behind it move up.
    Tap(*Part("places").FindChild("2"), 0.5);
    EXPECT_TRUE(event->listMountInterChange.empty()) << "nothing is said yet";
    Tap(Part("submit"), 0.1);
    const Ships expected = {atHome[0], atHome[2], atHome[3], atHome[4]};
    EXPECT_EQ(event->listMountInterChange, expected);
    const RunPlan plan = TakePlanOfRun();
    // The current ship flies first, followed by the four that were chosen. Place 1 is therefore
    // atHome[0], and place 2 is atHome[2] since atHome[1] went home.
    ASSERT_EQ(plan.formation.size(), 5u);
    EXPECT_EQ(plan.formation[0].mountDetail, first);
    EXPECT_EQ(plan.formation[2].mountDetail, atHome[2]);
    EXPECT_EQ(plan.formation[1].leftPet.detail, GetSquad(1).leftPet) << "pets of a squad don't stay at home";
    EXPECT_TRUE(plan.formation[1].leftPet.detail);
    EXPECT_FALSE(plan.formation[4].leftPet.detail);
}

TEST_F(ScoreEventsTest, WhoChoosesForTooLongComesBackToTheLands) {
    BringSource();
    const auto event = Add(Kind::DungeonEvent_01);
    // The lands are opened first so that they lie beneath the page of the event. That is where the
    // player must land when both pages above them close.
    Menu().StartRoutine(UIDungeonEvent_Controller::Visit());
    Pass(1);
    Visit(*event);
    Tap(Part("play"));
    // The event ends while the ships are being chosen, so submit has to check the time again and
    // not rely on the check made by play.
    event->timeToInActive = Clock::Local();
    Tap(Part("submit"));
    ASSERT_EQ(PopupsOpen(), 1u);
    Tap(Popup().FindBelow<Button>()->GetObject(), 2);
    EXPECT_TRUE(dynamic_cast<UIDungeonEvent_Controller*>(MenuScreen::Uppermost()));
}

// ---- the tour of the sky

TEST_F(ScoreEventsTest, ShortlyBeforeMidnightAFlightIsAskedAbout) {
    BringSource();
    const auto event = std::dynamic_pointer_cast<TourDeSkyDungeon>(Add(Kind::DungeonEvent_03, team));
    const DateTime midnight = ServerDay::Current().NextDay();
    // The clock now stands 29 minutes before the midnight of the server's day, close enough for
    // play to ask first.
    Clock::Pass((midnight - DateTimeHelper::GetTimeNow()).TotalSeconds() - 29 * 60);
    Visit(*event);
    Tap(Part("play"));
    ASSERT_EQ(PopupsOpen(), 1u);
    // The third key came back while the clock moved on, and a flight that is merely asked about
    // has taken none.
    EXPECT_EQ(event->currentKey, 3);
    PopupManager::Instance().UnActiveAllPopups();
    Pass(0.1);

    // Half an hour leads one minute past midnight. The old question no longer applies, and the
    // page has to notice the new day without being opened again.
    Clock::Pass(30 * 60);  // the page stays open
    Pass(2);
    EXPECT_EQ(Text(Page(), "prizes in"), "Counting the scores…");
    EXPECT_FALSE(Part("daily").IsActive());
    Tap(Part("play"), 0.1);
    EXPECT_EQ(event->currentKey, 2) << "nobody is asked any more";
    const RunPlan plan = TakePlanOfRun();
    // On the tour the ship comes from the mount in the data of the event and not from the player's
    // squads.
    EXPECT_EQ(plan.formation.at(0).mountDetail, event->mount);
}

TEST_F(ScoreEventsTest, TheHundredBestAreAskedForEachTime) {
    // The player's 5 is less than the lowest other score, 10, which makes the player the last of
    // 150 and well outside the best hundred.
    BringSource(150, 5);
    const auto event = Add(Kind::DungeonEvent_03, team);
    Visit(*event);
    Tap(*Part("content").FindChild("best"));
    // The visit asked once and the view of the best once more. Unlike the board of the event this
    // one isn't kept, so opening it a second time below makes three.
    EXPECT_EQ(asked, 2);
    // Two objects have this name: the one in the content is the button that was tapped, the one
    // directly below the page is the view it opens.
    const RowList& best = *Page().FindChild("best")->FindBelow<RowList>();
    EXPECT_EQ(Text(*best.RowOf(149), "rank"), "#");
    Tap(*Page().FindChild("best")->FindDescendant("prizes"));
    EXPECT_EQ(askedForPrizes, 1);
    MenuScreen::Uppermost()->GoBack();
    Pass(1);
    MenuScreen::Uppermost()->GoBack();
    Pass(1);
    Tap(*Part("content").FindChild("best"));
    EXPECT_EQ(asked, 3);
}

// ---- boards

TEST_F(ScoreEventsTest, ABoardIsComparedWithTheOneBefore) {
    WSEventLeaderboardResponse before, now;
    before.leaderboard = {Somebody("a", 30), Somebody("b", 20), Somebody("", 0), Somebody("c", 10)};
    // Three rows remain after the empty one is dropped, and the player, who was missing, is added
    // with the lowest place.
    EventBoards::Prepare(before, "x", Board::OfEvent);
    ASSERT_EQ(before.leaderboard.size(), 4u) << "the empty one is gone, the player is last";
    EXPECT_TRUE(before.leaderboard.back().IsMe());
    EventBoards::Remember(before, "x", Board::OfEvent);

    now.leaderboard = {Somebody("a", 30), Somebody("b", 20), Somebody("c", 40)};
    EventBoards::Prepare(now, "x", Board::OfEvent);
    // The change is the new place minus the old one, so a climb is negative: c went from 3 to 1,
    // which is -2, and a fell from 1 to 2, which is 1. The order in now also shows that Prepare
    // sorts by score.
    EXPECT_EQ(now.leaderboard[0].rankChangedValue, -2);
    EXPECT_EQ(now.leaderboard[1].rankChangedValue, 1);

    WSEventResult result;
    result.eventId = "x";
    PopupManager::Instance().Open<EventResultController>("ui/menu/scoreevents/result", result);
    EXPECT_TRUE(Popup().FindDescendant("no reward")->IsActive());
    // Once the result of the event is shown, the board remembered for it is of no more use and is
    // gone from the save.
    EXPECT_TRUE(Save().leaderboardDataV2->leaderboardDic.empty());
}

}  // namespace
}  // namespace game
