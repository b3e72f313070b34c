// The chooser of battles, and how a run begins there.

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/maps/MapIcons.h"
#include "game/core/DateTimeHelper.h"
#include "game/fight/run/StartRun.h"
#include "game/fight/team/PartnerInfo.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/net/replies/RunReplies.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/battle/RunStart.h"
#include "game/ui/menu/dungeon/DungeonCart.h"
#include "game/ui/menu/guide/ForcedTutorialController.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

using Tab = BattleController::Tab;

// Drives the battle chooser through the menu: a test prepares the save, opens the chooser at a
// tab, taps and lets time pass, then checks the tab, the popups, the costs or the plan of the run.
// UnlockAll has to come before OpenAt where a page other than the story is wanted, since a locked
// one falls back to the story. Runs are mostly not flown: the scene loader tells whether one has
// begun, and TakePlanOfRun hands over what it would have been.
class BattleTest : public MenuTest {
  protected:
    // With this flag set, the way to the endless sky leads through a dialogue first, which would
    // hold up the tests that open the arcade tab. The test of that dialogue sets it again.
    BattleTest() { Save().needShowEndlessModeTutorial = false; }
    // Opens the menu anew, so the home panel is fetched afterwards and references from an earlier
    // call should not be kept. Tab::None leaves the choice to the chooser, which then goes by
    // battleDefaultTab in the save.
    BattleController& OpenAt(Tab tab) {
        Open();
        auto& home = *HomePanelController::Instance();
        home.StartRoutine(home.Battle(tab));
        Pass(1);
        return *home.battleController;
    }
    void UnlockAll() {
        Player().level = 20;
        Save().storyModeData->SetCurrentMap(12);
        std::fill_n(Save().storyModeData->stars.begin(), 12, 2);
        Save().storyModeData->lastCurrentStage = Save().storyModeData->currentStage;
    }
    // Several pages have an object named "play", so the search starts at the page and not at the
    // whole menu.
    Object& Play(const char* page) { return *Element(page).FindDescendant("play"); }
};

TEST_F(BattleTest, OpensWhereThePlayerHasFlownLast) {
    UnlockAll();
    for (const Tab tab : {Tab::Adventure, Tab::Arcade, Tab::Trial, Tab::Dungeon}) {
        Save().battleDefaultTab = tab;
        EXPECT_EQ(OpenAt(Tab::None).CurrentTab(), tab);
    }
    // A number outside the tabs tried above, as a save may hold one; the chooser has to fall back
    // to the story.
    Save().battleDefaultTab = Tab{7};
    EXPECT_EQ(OpenAt(Tab::None).CurrentTab(), Tab::Adventure) << "of a later version";
}

TEST_F(BattleTest, TheMenuLeadsThere) {
    UnlockAll();
    Open();
    const BattleController& battles = *HomePanelController::Instance()->battleController;
    // Only the first entry spells out std::pair; the type of the others follows from it.
    for (const auto& [screen, tab] : {std::pair("Tower", Tab::Trial),
                                      {"League", Tab::Arcade},
                                      {"ShipDungeon", Tab::Dungeon},
                                      {"Story", Tab::Adventure}}) {
        // The menu isn't reopened between the steps, so each one after the first also has to leave
        // the page of the step before.
        Menu().GoTo(screen);
        Pass(1);
        EXPECT_TRUE(battles.IsShown());
        EXPECT_EQ(battles.CurrentTab(), tab);
    }
}

TEST_F(BattleTest, APageIsNewUntilItIsSeen) {
    UnlockAll();
    BattleController& battles = OpenAt(Tab::Adventure);
    const ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
    // Opening the chooser at the story must not mark the dungeons as seen; only showing their page
    // does. The reference is to the live data, so the second check sees the change.
    EXPECT_FALSE(dungeons.hasOpened);
    battles.Show(Tab::Dungeon);
    EXPECT_TRUE(dungeons.hasOpened);
}

TEST_F(BattleTest, TheBackKeyLeadsToTheStoryAndThenHome) {
    UnlockAll();
    BattleController& battles = OpenAt(Tab::Trial);
    PressBackKeyController::Instance().Press();
    Pass(1);
    EXPECT_TRUE(battles.IsShown());
    EXPECT_EQ(battles.CurrentTab(), Tab::Adventure);
    PressBackKeyController::Instance().Press();
    Pass(1);
    EXPECT_FALSE(battles.IsShown());
    EXPECT_TRUE(PressBackKeyController::Instance().IsOnHomeScreen());
}

TEST_F(BattleTest, WhoeverTurnsPagesQuicklySeesTheLastOneAlone) {
    UnlockAll();
    BattleController& battles = OpenAt(Tab::Trial);
    // The story is both first and last here, so it must come back after it was already told to go.
    for (const Tab next : {Tab::Adventure, Tab::Dungeon, Tab::Trial, Tab::Adventure}) {
        battles.Show(next);
        Pass(0.1);  // the page before has not gone yet
    }
    Pass(1);
    for (const char* page : {"story", "endless", "tower", "dungeon"}) {
        const Object& one = *battles.GetObject().FindChild(std::string("view/") + page);
        EXPECT_EQ(one.IsActive(), std::string("story") == page) << page;
        // Hidden pages are checked too: a fade cut short must not leave one half transparent for
        // its next showing.
        EXPECT_EQ(one.Get<Group>().opacity, 1) << page;
    }
}

TEST_F(BattleTest, ALockedWayStaysAtTheStory) {
    // Nothing is unlocked here, so asking for the dungeons ends at the story, just as tapping the
    // side buttons does.
    BattleController& battles = OpenAt(Tab::Dungeon);
    EXPECT_EQ(battles.CurrentTab(), Tab::Adventure);
    for (const char* way : {"side-endless", "side-tower", "side-dungeon"}) {
        Tap(Element(way));
        EXPECT_EQ(battles.CurrentTab(), Tab::Adventure) << way;
    }
    // Level 9 is enough for the tower, with no progress in the story added, and the open chooser
    // takes notice without being reopened.
    Player().level = 9;
    battles.Show(Tab::Trial);
    EXPECT_EQ(battles.CurrentTab(), Tab::Trial);
}

TEST_F(BattleTest, TheEndlessSkyIsIntroducedOnce) {
    UnlockAll();
    // There are two ways in: tapping the side button at the story, or being sent straight to the
    // arcade tab. Both must stay at the story while the dialogue shows.
    for (const Tab opensAt : {Tab::Adventure, Tab::Arcade}) {
        Save().needShowEndlessModeTutorial = true;
        BattleController& battles = OpenAt(opensAt);
        if (opensAt == Tab::Arcade)  // who was sent there is shown the button, through a hole in the shade
            Tap(*world->Scene().FindBelow<ForcedTutorialController>()->GetObject().FindDescendant(
                "pointed-at"));
        else
            Tap(Element("side-endless"));
        EXPECT_TRUE(DialogueManager::Instance().IsShowing());
        EXPECT_EQ(battles.CurrentTab(), Tab::Adventure);
        // No further taps are made: given this time, the dialogue runs out by itself, the page
        // turns and the flag is cleared.
        Pass(20);
        EXPECT_EQ(battles.CurrentTab(), Tab::Arcade);
        EXPECT_FALSE(Save().needShowEndlessModeTutorial);
    }
}

TEST_F(BattleTest, AFloorSaysWhatIsSpecialAndWhatItBrings) {
    UnlockAll();
    const auto tower = TowerOfTrials::Current();
    // Floors count from 0 in the data and from 1 on the screen, so floor 9 reads "10" below.
    tower->GoToFloor(9);
    OpenAt(Tab::Trial);
    const MapInfo& floor = *tower->MapInfoSelected();
    const auto special = MapIcons::Instance().SpecialsOf(floor);
    ASSERT_FALSE(special.empty());
    EXPECT_EQ(Text(Element("tower"), "trials"), special[0].description);
    EXPECT_EQ(Text(*Element("tower").FindDescendant("hall"), "number"), "10");
    EXPECT_EQ(Text(*Element("tower").FindDescendant("hall"), "rewards"),
              Format("{0:N0}", tower->currentRewards.at(0).item->quantity));
}

TEST_F(BattleTest, WhoTurnsBackBeforeTakeOffHasTheStaminaAgain) {
    UnlockAll();
    OpenAt(Tab::Arcade);
    const int stamina = Player().staminaInfo.stamina;
    Tap(Play("endless"), 1);
    auto& back = PressBackKeyController::Instance();
    // Waits until the home panel is gone and the back key has at least two entries. It gives up
    // after 100 steps of 0.1, so a start that hangs ends in failed checks and not in an endless
    // loop.
    for (int i = 0; i < 100 && (HomePanelController::Instance() || back.Count() < 2); ++i) Pass(0.1);
    // The stamina must be gone by now; otherwise the equality at the end would also hold for a run
    // that was never paid.
    EXPECT_LT(Player().staminaInfo.stamina, stamina);
    back.Press();
    back.Press();
    Pass(4);
    EXPECT_EQ(Player().staminaInfo.stamina, stamina);
    ASSERT_TRUE(HomePanelController::Instance());
    EXPECT_EQ(HomePanelController::Instance()->battleController->CurrentTab(), Tab::Arcade);
}

TEST_F(BattleTest, WhileItOpensAndClosesNothingAnswers) {
    UnlockAll();
    OpenAt(Tab::Arcade);
    const int stamina = Player().staminaInfo.stamina;
    Tap(Element("close"), 1);  // to the road
    Tap(Element("side-endless"), 1);
    PressBackKeyController::Instance().Press();
    Pass(1);
    // Only 0.1 passes after this tap, unlike the full second after the earlier ones, so the next
    // tap arrives while the chooser is still closing. It must neither keep the chooser open nor
    // start and charge a run.
    Tap(Element("close"), 0.1);
    Tap(Element("side-endless"));
    EXPECT_FALSE(HomePanelController::Instance()->battleController->IsShown()) << "it was about to go";
    EXPECT_EQ(Player().staminaInfo.stamina, stamina);
}

// ---- and off

TEST_F(BattleTest, ARunIsPaidWhenItBegins) {
    UnlockAll();
    OpenAt(Tab::Arcade);
    const int cost = GameInformation::Instance().endlessModeInfo.energyCost;
    // One short of the cost: the tap must open a popup, load nothing and leave the stamina as it
    // is.
    Player().staminaInfo.stamina = cost - 1;
    Tap(Play("endless"));
    EXPECT_FALSE(PopupManager::Instance().PopupsActive().empty()) << "it asks for more stamina";
    EXPECT_FALSE(SceneLoader::Instance().IsLoading());
    EXPECT_EQ(Player().staminaInfo.stamina, cost - 1);

    Player().staminaInfo.stamina = 10;
    // Taps the button twice with no time between. The cost may be taken once only, so 10 - cost
    // remains and not 10 - 2 * cost.
    Play("endless").Get<Button>().Tap();
    Play("endless").Get<Button>().Tap();
    EXPECT_EQ(Player().staminaInfo.stamina, 10 - cost);
    EXPECT_TRUE(SceneLoader::Instance().IsLoading());
    EXPECT_FALSE(RunPlan::Of(GamePlayMode::Endless).partners.empty()) << "nobody can be asked for help";
}

TEST_F(BattleTest, WhoeverTheServiceNamesMayBeAskedForHelp) {
    Open();
    WSLeaderBoardItem aFriend;
    aFriend.name = aFriend.playerId = "Lena";
    aFriend.canRequestHelp = true;
    aFriend.tambletDetail = R"({"mountType":6,"level":50,"levelEvolution":5})";
    // The second flight repeats the first, so a plan that was already taken must not spoil the
    // next.
    for (int flight = 0; flight < 2; ++flight) {
        // The reply is made on the spot, so no service is needed. It names one friend while the
        // plan must hold two partners, with the friend in front.
        world->routines.Start(AskForRun(
            {.ask = [&] { return WSReply(WSStartGameResponse{.tempoFriendLeaderboard = {aFriend}}); },
             .plan = [] { return RunPlan::Of(GamePlayMode::Endless); }}));
        Pass(0.1);
        const RunPlan plan = TakePlanOfRun();
        ASSERT_EQ(plan.partners.size(), 2u);
        EXPECT_EQ(plan.partners[0]->myName, "Lena");
        EXPECT_EQ(plan.partners[0]->mountDetail->level, 50);
    }
}

// A visit that is over at once. The co_return is what makes this empty function a coroutine.
Routine NoVisit() { co_return; }

TEST_F(BattleTest, WithoutRoomForAPetThePlayerIsSentToMakeSome) {
    UnlockAll();
    while (Save().petData->TotalPetSlotsEmpty() > 0) Save().petData->AddNewPet(PetType::Pet_00);
    // Gives "Pets" a destination that does nothing, so the way there can be taken without the real
    // screen.
    const Place pets("Pets", {.opens = NoVisit});
    OpenAt(Tab::Arcade);
    Tap(Play("endless"));
    EXPECT_FALSE(SceneLoader::Instance().IsLoading());
    ASSERT_EQ(PopupManager::Instance().PopupsActive().size(), 1u);
    PopupManager::Instance().UnActiveAllPopups();
}

TEST_F(BattleTest, TheEndlessSkyIsRememberedAsTheLastBattle) {
    UnlockAll();
    OpenAt(Tab::Arcade);
    EXPECT_FALSE(Save().leaderboardDataV2->leaderboards.empty()) << "nobody to fly past";
    Tap(Play("endless"), 0.1);
    EXPECT_TRUE(SceneLoader::Instance().IsLoading());
    // The tap on play must store the tab, which is what the chooser reads when it is next opened
    // with Tab::None.
    EXPECT_EQ(Save().battleDefaultTab, BattleTab::Arcade);
}

TEST_F(BattleTest, AShipIsTriedOutForNothing) {
    // Noted before anything happens, as trying a ship must change neither. The pet slots are then
    // filled to show that a full house, which stops an endless run, doesn't stop this one.
    const int stamina = Player().staminaInfo.stamina, selected = Save().storyModeData->currentMapSelected;
    while (Save().petData->TotalPetSlotsEmpty() > 0) Save().petData->AddNewPet(PetType::Pet_00);
    Open();
    int cameBack = 0;
    world->routines.Start(TryShip(MountType::Tamblet_05, [&] { ++cameBack; }));
    Pass(0.1);
    EXPECT_TRUE(SceneLoader::Instance().IsLoading());
    const RunPlan plan = TakePlanOfRun();
    EXPECT_TRUE(plan.isDemoShip);
    EXPECT_EQ(plan.lentShip, MountType::Tamblet_05);
    // No run is flown, so the test itself calls the way back that the plan carries; it must lead
    // to the function given to TryShip.
    plan.wayBack();
    EXPECT_EQ(cameBack, 1);
    EXPECT_EQ(Player().staminaInfo.stamina, stamina);
    EXPECT_EQ(Save().storyModeData->currentMapSelected, selected);
}

TEST_F(BattleTest, FromTheTopOfTheTowerAnotherClimbBegins) {
    UnlockAll();
    const auto tower = TowerOfTrials::Current();
    // Indexes start at 0, so the size of the list is one past the last floor: nothing is left to
    // climb and the play button is hidden.
    tower->GoToFloor(static_cast<int>(tower->listMapId.size()));
    const int keys = tower->currentKey;
    // The amount must pay for one refresh but not for two, so this test relies on a price above 30
    // and up to 60.
    Player().diamond = 60;
    OpenAt(Tab::Trial);
    EXPECT_FALSE(Play("tower").IsActive());
    // The question may not come up at all, so the answer is tapped only if a popup is open.
    const auto resetWith = [&](const char* answer) {
        Tap(*Element("tower").FindDescendant("again"));
        const auto& asked = PopupManager::Instance().PopupsActive();
        if (!asked.empty()) Tap(*asked.back()->GetObject().FindDescendant(answer));
        Pass(1);
    };
    resetWith("cancel");
    EXPECT_EQ(tower->currentKey, keys);
    resetWith("submit");
    EXPECT_EQ(tower->currentMap, 0);
    EXPECT_EQ(tower->currentKey, keys - 1);
    EXPECT_EQ(Player().diamond, 60) << "the first one is free";
    EXPECT_TRUE(Play("tower").IsActive());
    // The second climb costs a key as well as diamonds. The third is refused for want of diamonds
    // and must not take a key, hence keys - 2 at the end.
    resetWith("submit");
    EXPECT_EQ(Player().diamond, 60 - tower->diamondNeedToRefresh);
    resetWith("submit");
    EXPECT_EQ(tower->currentKey, keys - 2) << "too few diamonds";
}

TEST_F(BattleTest, OneOfTodaysDungeonsIsFlownAtTheChosenStage) {
    UnlockAll();
    Clock::Set(DateTime(2026, 6, 15, 16));  // a Monday, the day of fire
    ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
    // Has to follow the setting of the clock, since the dungeons of the day are worked out from
    // it.
    dungeons.CheckForRefreshDungeonOnNewDay();
    // Dungeon 2 is closed on this day, so opening the page has to move the choice to 0.
    dungeons.currentDungeonIndex = 2;
    // Stages count from 0: with 2 here, stage 2 is the one to fly next, 1 can be flown again and 3
    // is still shut.
    dungeons.listDungeon[0].currentClearedStageIndex = 2;
    OpenAt(Tab::Dungeon);
    EXPECT_EQ(dungeons.currentDungeonIndex, 0);
    EXPECT_EQ(dungeons.currentDungeonStageIndex, 2) << "the first that isn't cleared";
    Tap(Element("gate-2"));
    EXPECT_EQ(dungeons.currentDungeonIndex, 0) << "it is closed today";
    const auto pull = [&](int stage) {
        const Object* wanted = nullptr;
        Element("rails").ForEachBelow<DungeonCart>([&](const DungeonCart& cart) {
            // Inactive carts are passed over, as they may carry the same stage number without
            // being on view.
            if (cart.stage == stage && cart.IsActive()) wanted = &cart.GetObject();
        });
        // A failure here leaves only the lambda; the test itself goes on.
        ASSERT_TRUE(wanted);
        Tap(*wanted, 2);
        EXPECT_EQ(dungeons.currentDungeonStageIndex, stage);
    };
    // A stage that isn't open can still be pulled up and looked at; only the play button is
    // missing.
    pull(3);
    EXPECT_FALSE(Play("dungeon").IsActive()) << "it isn't open yet";
    pull(1);
    Tap(Play("dungeon"), 0.1);
    const RunPlan plan = TakePlanOfRun();
    EXPECT_EQ(plan.mode, GamePlayMode::ShipDungeon);
    EXPECT_EQ(plan.element, Element::fire);
    EXPECT_EQ(plan.map, 1);
    EXPECT_EQ(dungeons.lastDungeonStagePlayedIndex, 1);
    Clock::Release();
}

TEST_F(BattleTest, WhoHasAllStarsTakesTheRewardsForDiamonds) {
    UnlockAll();
    ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
    dungeons.CheckForRefreshDungeonOnNewDay();
    OpenAt(Tab::Dungeon);
    auto& stage = *dungeons.CurrentShipDungeonV2DungeonStageData();
    // Read after opening, because the page picks the dungeon and stage these belong to. The player
    // then gets diamonds for exactly one purchase.
    const int price = dungeons.CurrentStageDetail()->diamondCostToSkip, left = dungeons.TodayAttempt();
    Player().diamond = price;
    const auto take = [&] {
        // Popups left from the call before are closed first, so the last one in the list comes
        // from this tap.
        PopupManager::Instance().UnActiveAllPopups();
        Tap(Element("take"));
        const auto& asked = PopupManager::Instance().PopupsActive();
        if (!asked.empty() && asked.back()->GetObject().FindDescendant("submit"))
            Tap(*asked.back()->GetObject().FindDescendant("submit"));
    };
    stage.star = 2;
    take();
    EXPECT_EQ(Player().diamond, price) << "a star is missing";
    stage.star = 3;
    take();
    EXPECT_EQ(Player().diamond, 0);
    EXPECT_EQ(dungeons.TodayAttempt(), left - 1);
    // All stars are still there but the diamonds are spent, so no attempt may be used up.
    take();
    EXPECT_EQ(dungeons.TodayAttempt(), left - 1) << "too few diamonds";
}

TEST_F(BattleTest, DungeonsAreClosedOnceTheirPrizesOfTheDayAreWon) {
    UnlockAll();
    ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
    dungeons.CheckForRefreshDungeonOnNewDay();
    // With one attempt left the play button shows, with none it is hidden; the chooser is reopened
    // for each.
    for (const int left : {1, 0}) {
        dungeons.SetTodayAttempt(left);
        OpenAt(Tab::Dungeon);
        EXPECT_EQ(Play("dungeon").IsActive(), left > 0);
    }
    // The day changes while the page is open and out of attempts. It isn't reopened, so it has to
    // notice the new day by itself.
    DateTimeHelper::Instance().Simulate(DateTimeHelper::GetTimeNow() + TimeSpan::Days(1));
    Pass(1);
    EXPECT_TRUE(Play("dungeon").IsActive()) << "another day";
}

}  // namespace
}  // namespace game
