// The harbour, where ships grow: what a player does there, and what is left of gold and hearts.

#include "engine/input/FingerScript.h"
#include "engine/ui/Interface.h"
#include "game/catalogue/Terms.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/popups/PopupDialogController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/ships/ChooseTamblet_Controller.h"
#include "game/ui/menu/ships/SquadSwitchController.h"
#include "game/ui/menu/ships/UIMountDetail_Controller.h"
#include "game/ui/menu/ships/growth/UIEstimateShipPartController.h"
#include "game/ui/menu/ships/harbour/UIMountDetailShipListController.h"
#include "platform/Store.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Tests enter through Harbour, which opens the menu when needed, goes to the ships and hands back
// the screen. They then change ships and gold directly in the save and tap. The screen has several
// views, and View() is the one now shown, so the same name, such as go, can mean a different
// button after a step to another view.
class HarbourTest : public MenuTest {
  protected:
    UIMountDetail_Controller& Harbour(Destination to = {}) {
        // The first call sets the gold and opens the menu; later ones merely travel. Gold given
        // before the first call is overwritten, while ships and squads prepared before it are
        // kept.
        if (!MainMenuScreenController::Instance()) {
            Player().gold = 1'000'000;
            Open();
        }
        Menu().StartRoutine(Go("Ships", std::move(to)));
        Pass(0.5);
        // The cast isn't checked, so the journey must have ended with the harbour on top after
        // half a second.
        return static_cast<UIMountDetail_Controller&>(*MenuScreen::Uppermost());
    }
    static Object& In(const MenuScreen& screen, const char* name) {
        return *screen.View().FindDescendant(name);
    }
    static MountData& Ships() { return *Save().mountData; }
    static MountDetail& Ship(MountType type) { return *Ships().GetMountDetail(type); }
    static size_t Popups() { return PopupManager::Instance().PopupsActive().size(); }
    void ClosePopups() {
        PopupManager::Instance().UnActiveAllPopups();
        Pass(0.5);
    }
};

TEST_F(HarbourTest, ATapRaisesOneLevelAndAHoldGoesOn) {
    auto& harbour = Harbour();
    MountDetail& ship = *harbour.Shown();
    const Object& go = In(harbour, "go");
    // The price depends on the level and is read before the tap, which changes it.
    const int gold = Player().gold, price = ship.GoldNeedToUpLevel();
    Tap(go);
    EXPECT_EQ(ship.level, 2);
    EXPECT_EQ(Player().gold, gold - price);

    // A finger that lifts sends a release and then a tap, even after a long hold, so both are sent
    // here. The button must ignore the tap if the hold has already raised levels.
    const auto hold = [&](double seconds) {
        const Touch touch;
        go.Get<Button>().OnPress(touch);
        Pass(seconds);
        go.Get<Button>().OnRelease(touch);
        go.Get<Button>().OnTap(touch);
        Pass(0.1);
    };
    hold(1.6);  // after 0.7, 1.1 and 1.5 s; letting go is no tap
    EXPECT_EQ(ship.level, 5);
    // This is shorter than the 0.7 seconds after which a hold begins to count, so it is the tap at
    // the end that raises the level.
    hold(0.3);
    EXPECT_EQ(ship.level, 6);

    // One level is left. The first step of the hold reaches the limit, and the rest of the three
    // seconds must neither go beyond it nor open more than one popup.
    ship.level = ship.LevelMax() - 1;
    hold(3);
    EXPECT_EQ(ship.level, ship.LevelMax());
    EXPECT_EQ(Popups(), 1u) << "it needs another star now";
    ClosePopups();
    hold(1);
    EXPECT_EQ(Popups(), 1u) << "a slow tap is told why, too";
}

TEST_F(HarbourTest, WhatIsMissingIsSaidAndNothingIsTaken) {
    auto& harbour = Harbour();
    MountDetail& ship = *harbour.Shown();
    // One coin short, the closest case in which nothing may be bought.
    Player().gold = ship.GoldNeedToUpLevel() - 1;
    const Object& go = In(harbour, "go");
    Tap(go);
    EXPECT_EQ(Popups(), 1u) << "where there is more gold";
    EXPECT_EQ(ship.level, 1);
    ClosePopups();

    Player().gold = 1'000'000;
    ship.level = ship.LevelMax();
    // The level was set directly, so the screen is led to another ship and back to make it show
    // the new state.
    harbour.OnForceSelectShip(Ships().GetMountDetail(MountType::Tamblet_05));
    harbour.OnForceSelectShip(Ships().GetMountDetail(ship.mountType));
    Pass(1);
    Tap(go);
    ASSERT_EQ(Popups(), 1u) << "another star is needed";
    Tap(*PopupManager::Instance().PopupsActive()[0]->GetObject().FindDescendant("submit"));
    EXPECT_EQ(harbour.View().name, "evolution");
    // The ship has the level for a star but not the hearts, so this tap opens a popup, and neither
    // star nor gold changes.
    Tap(In(harbour, "go"));
    EXPECT_EQ(Popups(), 1u) << "where there are more hearts";
    EXPECT_EQ(ship.levelEvolution, 1);
    EXPECT_EQ(Player().gold, 1'000'000);
}

TEST_F(HarbourTest, AShipThatHasTheHeartsForAStarIsLedThere) {
    auto& harbour = Harbour();
    MountDetail& ship = *harbour.Shown();
    ship.soulStone = ship.NumSoulStoneNeedToEvolve();
    // One more level fills the ship, and its hearts already suffice for the star. So the button
    // stays usable and the next tap leads on instead of opening a popup.
    ship.level = ship.LevelMax() - 1;
    const Object& go = In(harbour, "go");
    Tap(go);
    EXPECT_EQ(ship.level, ship.LevelMax());
    // The tap that reaches the last level doesn't change the view by itself; it takes another one.
    EXPECT_EQ(harbour.View().name, "content");
    EXPECT_TRUE(go.Get<Button>().usable);
    Pass(1);
    Tap(go);
    EXPECT_EQ(Popups(), 0u);
    EXPECT_EQ(harbour.View().name, "evolution");
}

TEST_F(HarbourTest, AStarIsPaidForOnceHoweverOftenOneTaps) {
    auto& harbour = Harbour();
    MountDetail& ship = *harbour.Shown();
    const int hearts = ship.NumSoulStoneNeedToEvolve(), price = ship.GoldNeedToEvolve();
    // Five hearts are missing and generic parts stand in for them: the ship's own are used up
    // first, and 1000 parts become 995.
    ship.soulStone = hearts - 5;
    Player().genericShipPart = 1000;
    Tap(In(harbour, "growth"));
    ASSERT_EQ(harbour.View().name, "evolution");
    const auto& gain = In(harbour, "go").Get<Button>();
    // No time passes between the three taps, so all of them come before the star has been shown.
    // Hearts, parts and gold must be paid for one star.
    for (int taps = 0; taps < 3; ++taps) const_cast<Button&>(gain).Tap();
    Pass(4);
    EXPECT_EQ(harbour.View().name, "content");
    EXPECT_EQ(ship.levelEvolution, 2);
    EXPECT_EQ(ship.soulStone, 0);
    EXPECT_EQ(Player().genericShipPart, 995);
    EXPECT_EQ(Player().gold, 1'000'000 - price);
}

TEST_F(HarbourTest, SkillsAreLearnedWhereTheyAreExplained) {
    auto& harbour = Harbour({.tab = "skills"});
    ASSERT_EQ(harbour.View().name, "skills");
    MountDetail& ship = *harbour.Shown();
    // Exactly enough for one step. The second of the two quick taps must neither learn again nor
    // complain of missing hearts; a later tap, made on its own, does get the popup.
    ship.soulStone = MountData::SoulStoneNeedToUpgradeSkill(1);
    const Button& learn = In(harbour, "go").Get<Button>();
    const_cast<Button&>(learn).Tap();
    const_cast<Button&>(learn).Tap();
    Pass(1);
    EXPECT_EQ(ship.activeSkills[0].level, 2);
    EXPECT_EQ(ship.soulStone, 0);
    EXPECT_EQ(Popups(), 0u);
    Tap(In(harbour, "go"));
    EXPECT_EQ(ship.activeSkills[0].level, 2);
    EXPECT_EQ(Popups(), 1u);
}

TEST_F(HarbourTest, AFlagShowsItsSquadAndTakesAnotherShip) {
    using enum MountType;
    Ships().listSelectedMount = {Tamblet_00, Tamblet_06, Tamblet_05};
    auto& harbour = Harbour();
    EXPECT_EQ(harbour.Shown()->mountType, Tamblet_00);
    // The flags count from 1, so this one belongs to entry 1 of the list. If another ship is
    // shown, the flag first leads to the ship of its squad.
    Tap(In(harbour, "squad-2"));
    EXPECT_EQ(harbour.Shown()->mountType, Tamblet_06);
    harbour.OnForceSelectShip(Ships().GetMountDetail(Tamblet_05));
    Pass(1);
    EXPECT_EQ(Ships().listSelectedMount[1], Tamblet_06) << "looking at a ship changes nothing";
    // Tamblet_05 is shown, so the flag takes it into squad 2. It flew in squad 3, which gets
    // Tamblet_06 in exchange, so no ship is in two squads.
    Tap(In(harbour, "squad-2"));
    EXPECT_EQ(Ships().listSelectedMount, (std::array{Tamblet_00, Tamblet_05, Tamblet_06}));

    harbour.OnForceSelectShip(Ships().GetMountDetail(Tamblet_01));  // which isn't there yet
    Pass(1);
    // A ship that hasn't been summoned can't join, and the squad keeps its own.
    Tap(In(harbour, "squad-2"));
    EXPECT_EQ(Ships().listSelectedMount[1], Tamblet_05);

    // Unlike the names of the flags, the squad of a destination counts from 0: 2 is the third,
    // which has held Tamblet_06 since the exchange.
    EXPECT_EQ(Harbour({.squad = 2}).Shown()->mountType, Tamblet_06);
    EXPECT_EQ(Harbour({.what = "Tamblet_02"}).Shown()->mountType, Tamblet_02);
}

TEST_F(HarbourTest, AShipComesForItsHearts) {
    auto& harbour = Harbour({.what = "Tamblet_01"});
    MountDetail& ship = *harbour.Shown();
    const Object& call = In(harbour, "go");
    Tap(call);
    EXPECT_EQ(Popups(), 1u) << "where there are hearts";
    ClosePopups();
    // One heart more than needed, to see that the price is subtracted and the rest is kept.
    ship.soulStone = ship.NumSoulStonesNeedToSummon() + 1;
    Tap(call, 4);
    EXPECT_TRUE(ship.hasSummoned);
    EXPECT_EQ(ship.soulStone, 1);
    EXPECT_EQ(Player().gold, 1'000'000 - ship.GoldNeedToSummon());
    EXPECT_EQ(ship.level, 1);
    // The same button summons a ship that isn't there yet and raises its level once it is.
    Tap(call);
    EXPECT_EQ(ship.level, 2) << "it grows from now on";
}

TEST_F(HarbourTest, AShipThatIsPaidForComesOnceWhateverIsOpen) {
    using platform::Store;
    Store& store = Store::Current();
    // The store is set up before the harbour opens. Here it knows every product it is asked for,
    // at the same price.
    store.open = [&store](const std::vector<std::string>& products) {
        for (const std::string& id : products) store.products[id].price = "$1";
        return true;
    };
    int bought = 0;
    store.buy = [&](const std::string& id) {
        // The purchase is delivered before buy returns, which is the earliest it can come. Every
        // one has its own transaction, so a second purchase could not pass for a repetition of the
        // first.
        store.delivered({.productId = id,
                         .state = Store::Purchase::State::Paid,
                         .transaction = std::to_string(++bought)});
    };
    auto& harbour = Harbour({.what = "Ship_Bluetooth"});
    Pass(0.5);
    Tap(In(harbour, "button-quick-buy"));
    ASSERT_EQ(Popups(), 1u);
    Object& offer = PopupManager::Instance().PopupsActive()[0]->GetObject();
    Button& buy = offer.FindDescendant("quick-summon")->Get<Button>();
    // Both taps come while the offer is still open, and the store may be asked once.
    buy.Tap();
    buy.Tap();
    Pass(5);
    EXPECT_EQ(bought, 1);
    EXPECT_EQ(Popups(), 0u);
    MountDetail& ship = Ship(MountType::Ship_Bluetooth);
    EXPECT_TRUE(ship.hasSummoned);
    EXPECT_EQ(ship.soulStone, 0);
    // Another ship is checked as well, so that a product which delivers the wrong one would be
    // noticed.
    EXPECT_FALSE(Ship(MountType::Tamblet_04).hasSummoned);
    EXPECT_FALSE(In(harbour, "button-quick-buy").IsActive());
}

TEST_F(HarbourTest, AShipThatIsDeliveredLateIsSeenToCome) {
    using platform::Store;
    Store& store = Store::Current();
    store.open = [&store](const std::vector<std::string>& products) {
        for (const std::string& id : products) store.products[id].price = "$1";
        return true;
    };
    std::string ordered;
    store.buy = [&](const std::string& id) {
        ordered = id;
        // The store only reports that the payment waits. The id is kept so that the test can
        // deliver the same product later, when the offer is long closed.
        store.delivered({.productId = id, .state = Store::Purchase::State::Waiting});
    };
    auto& harbour = Harbour({.what = "Ship_Bluetooth"});
    Pass(0.5);
    Tap(In(harbour, "button-quick-buy"));
    ASSERT_EQ(Popups(), 1u);
    Object& offer = PopupManager::Instance().PopupsActive()[0]->GetObject();
    Tap(*offer.FindDescendant("quick-summon"));
    ASSERT_EQ(Popups(), 2u) << "it says that the payment waits";
    PopupManager::Instance().PopupsActive().back()->Close();
    Pass(0.5);
    Tap(*offer.FindDescendant("shade"));
    EXPECT_EQ(Popups(), 0u) << "a tap beside the offer closes it";

    // Nobody is tapping now and no popup is open: the harbour has to react to the delivery by
    // itself, show the arrival and then renew its buttons.
    store.delivered({.productId = ordered, .state = Store::Purchase::State::Paid, .transaction = "late"});
    Pass(0.5);
    EXPECT_TRUE(ScreenOverlayCanvasManager::Instance().IsVisible()) << "it is on its way";
    Pass(4);
    EXPECT_FALSE(In(harbour, "button-quick-buy").IsActive());
    EXPECT_TRUE(In(harbour, "level").IsActive());
}

TEST_F(HarbourTest, WhoIsSentToAnotherShipLeavesTheViewsOfTheFirst) {
    auto& harbour = Harbour({.tab = "skills"});
    // The second journey leads from the skills to the star on the same screen. Going back must
    // then show the content and not the skills of the earlier visit.
    Harbour({.tab = "star"});
    EXPECT_EQ(harbour.View().name, "evolution");
    harbour.GoBack();
    EXPECT_EQ(harbour.View().name, "content");
    Harbour({.tab = "bonus"});
    // The screen is used again and not built a second time, so the views opened for the first ship
    // have to be closed on it.
    EXPECT_EQ(&Harbour({.what = "Tamblet_02"}), &harbour);
    EXPECT_EQ(harbour.View().name, "content");
    Pass(1);
    EXPECT_TRUE(harbour.View().IsActive());
}

TEST_F(HarbourTest, WhoHasTriedAShipComesBackToIt) {
    using enum MountType;
    auto& harbour = Harbour({.what = "Tamblet_04"});
    Tap(In(harbour, "demo"));
    ASSERT_EQ(Popups(), 1u);
    // The eight seconds cover the way from the harbour into the run.
    Tap(*PopupManager::Instance().PopupsActive()[0]->GetObject().FindDescendant("submit"), 8);
    GamePlayManager* run = GamePlayManager::Current();
    ASSERT_TRUE(run);
    EXPECT_EQ(run->plan.lentShip, Tamblet_04);
    // The lent ship is named in the plan alone. The squad in the save stays as it was, so leaving
    // the run has nothing to put back.
    EXPECT_EQ(Ships().CurrentMountDetail()->mountType, Tamblet_00) << "it is only borrowed";
    run->Quit();
    Pass(12);
    ASSERT_TRUE(MenuScreen::Uppermost());
    EXPECT_EQ(static_cast<UIMountDetail_Controller*>(MenuScreen::Uppermost())->Shown()->mountType,
              Tamblet_04);
    EXPECT_FALSE(Ship(Tamblet_04).hasSummoned);
    EXPECT_EQ(Player().gold, 1'000'000);
}

TEST_F(HarbourTest, WhoeverIsShownWhateverTheSaveSaysAllViewsOpen) {
    // It has to exist before the harbour opens, so that messages from opening it are caught too.
    const LogCapture log;
    Harbour();
    // Stars of 0, 1 and 5 are combined with ships that are there or not, and every ship is shown
    // in each of the four tabs, including states that normal play may not reach.
    for (const int stars : {0, 1, 5})
        for (const bool isThere : {false, true})
            for (const auto& ship : Ships().listMountDetail) {
                ship->levelEvolution = stars;
                // The ship that is flown counts as summoned in every round, since a squad needs
                // one that is there.
                ship->hasSummoned = isThere || ship == Ships().CurrentMountDetail();
                for (const char* tab : {"", "skills", "bonus", "star"}) {
                    auto& harbour = Harbour({.tab = tab, .what = NameOf(ship->mountType)});
                    EXPECT_EQ(harbour.Shown(), ship);
                    while (harbour.View().name != "content") harbour.GoBack();
                }
            }
    // Each error is reported with its message, so one run of the test shows them all.
    for (const auto& [level, message] : log.lines) EXPECT_NE(level, LogLevel::Error) << message;
    Harbour({.tab = "arrives", .what = "Tamblet_05"});
    Pass(4);
    EXPECT_FALSE(ScreenOverlayCanvasManager::Instance().IsVisible());
}

TEST_F(HarbourTest, TheQuayIsARing) {
    auto& harbour = Harbour();
    auto& quay = In(harbour, "quay").Get<UIMountDetailShipListController>();
    const auto first = harbour.Shown();
    const size_t ships = Ships().listMountDetail.size();
    // With n ships, n - 1 steps must not meet the first again, and the step after the loop closes
    // the ring. A ship that was skipped or shown twice would break one of the two.
    for (size_t i = 1; i < ships; ++i) {
        Tap(In(harbour, "next"), 0.1);  // faster than they fly
        EXPECT_NE(harbour.Shown(), first);
    }
    Tap(In(harbour, "next"));
    EXPECT_EQ(harbour.Shown(), first);
    Tap(In(harbour, "previous"));
    // The quay and the screen each know which ship is in the middle; after steps in both
    // directions they must still agree.
    EXPECT_EQ(harbour.Shown(), quay.Neighbour(0));
}

TEST_F(HarbourTest, ANewPlayerHasToChooseAShip) {
    // The choice is a promise that is answered later, while the test goes on tapping.
    const auto chosen = ChooseTamblet_Controller::Choose();
    Pass(0.1);
    Object& quay = *World::Current().Scene().FindDescendant("first-ship");
    const Object& submit = *quay.FindDescendant("go");
    // Nothing is chosen yet, so the button must not answer with some ship by default.
    Tap(submit);
    EXPECT_FALSE(chosen.IsAnswered());
    Tap(*quay.FindDescendant("wood"));
    Tap(*quay.FindDescendant("fire"));
    EXPECT_EQ(Text(quay, "text-name"), "Ember Heron");
    // The chosen ship is moved from its place, and the one chosen before has gone back to its own,
    // so one stands out at a time.
    EXPECT_GT(quay.FindDescendant("fire")->Get<Box>().Offset().y, 100);
    EXPECT_EQ(quay.FindDescendant("wood")->Get<Box>().Offset().y, 0);
    Tap(submit);
    EXPECT_EQ(chosen.TakeAnswer(), MountType::Tamblet_06);
}

// Its own hearts come first, and whatever is there can be seen.
TEST(ShipPartsTest, TheBarIsFilledByBothKinds) {
    // The second value is the end of both parts together: 30 of 40 is 0.75, and 10 more fill the
    // bar. 50 of 40 is cut to 1. 1 of 200 would be 0.005 and is raised to 0.01 to be seen; 150 of
    // 200 adds 0.75, which gives 0.76. A requirement of -1 leaves the bar empty, so there is no
    // division by it.
    struct {
        int specific, generic, required;
        float first, second;
    } const cases[] = {
        {30, 10, 40, 0.75f, 1},      {50, 10, 40, 1, 1}, {0, 5, 40, 0, 0.125f},
        {1, 150, 200, 0.01f, 0.76f}, {0, 0, 40, 0, 0},   {3, 3, -1, 0, 0},
    };
    for (const auto& [specific, generic, required, first, second] : cases) {
        const auto filled = UIEstimateShipPartController::FillInProgressBar(specific, generic, required);
        EXPECT_FLOAT_EQ(filled.firstPercent, first) << specific;
        EXPECT_FLOAT_EQ(filled.secondPercent, second) << specific;
    }
}

}  // namespace
}  // namespace game
