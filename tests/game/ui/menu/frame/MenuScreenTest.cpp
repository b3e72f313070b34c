// Full screens of the menu: coming and going, views within them, and what stays of the menu meanwhile.

#include "game/ui/menu/frame/MenuScreen.h"

#include "engine/scene/Template.h"
#include "engine/ui/Interface.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/Session.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuPage.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Checks how full screens open, cover the menu, replace one another and lead back home. TestPlace
// is a minimal screen that records where it was sent and how often it was refreshed, and the
// fixture defines templates with it under two paths, reached by the names Letters and Ships. Tests
// go to those names, let the transitions run, and then look at the uppermost screen, at what lies
// under a point and at whether the menu is fully back. The records are static, so they are shared
// by both screens and cleared for each test.
class TestPlace final : public MenuScreen {
    COMPONENT(TestPlace, MenuScreen)

  public:
    // Holds the tabs in the order they were asked for, each followed by a space, so one comparison
    // checks both order and number.
    static inline std::string wanted;
    static inline int refreshed = 0;

    void GoTo(const Destination& to) override {
        wanted += to.tab + " ";
        // Lets a test arrive directly in the inner view, from which the back key needs one step
        // more.
        if (to.tab == "details") Enter(*details);
    }
    void Refresh() override { ++refreshed; }

    Ref<Object> details;
};
// Fills the reference from the object named details, so templates with this component need one.
DESCRIBE(TestPlace) { AUTHORED(details); }

class MenuScreenTest : public MenuTest {
  protected:
    MenuScreenTest() {
        // The same content under two paths gives two separate screens of one class. Tests that
        // need another layout define a path again before they go there.
        for (const char* path : {"test/place", "test/other"})
            Template::Define(path, R"(<template path="ui/place/place" name="place"><TestPlace/>
                <object name="content"><template path="ui/place/go"/></object>
                <object name="details" active="false"><Box anchors="fill" size="0,0"/><Group/></object></template>)");
        TestPlace::wanted.clear();
        TestPlace::refreshed = 0;
    }
    void Go(const char* to, Destination where = {}) {
        // The qualified name is needed because this method hides the free function of the same
        // name.
        Menu().StartRoutine(game::Go(to, std::move(where)));
        Pass(0.5);
    }
    void PressBack() {
        PressBackKeyController::Instance().Press();
        Pass(0.5);
    }
    // Being uncovered is not enough: the opacity must be back at exactly 1, so a fade that stopped
    // halfway counts as not at home.
    static bool IsAtHome() {
        return !MenuScreen::Uppermost() && Menu().IsVisible() &&
               PressBackKeyController::Instance().IsOnHomeScreen() &&
               Menu().View()->Get<Group>().opacity == 1;
    }

    // Held by the fixture, so both names lead to the test templates throughout a test.
    const Place place{"Letters", {.opens = "test/place"}}, other{"Ships", {.opens = "test/other"}};
};

TEST_F(MenuScreenTest, TheBackKeyLeadsOutViewByView) {
    Open();
    Go("Letters");
    ASSERT_TRUE(MenuScreen::Uppermost());
    EXPECT_FALSE(Menu().IsVisible()) << "it is covered";
    auto& screen = static_cast<TestPlace&>(*MenuScreen::Uppermost());
    // Entering a view hides the content and shows the details, so the back key first undoes that
    // and closes the screen only the second time.
    screen.Enter(*screen.details);
    Pass(0.5);
    EXPECT_TRUE(screen.details->IsActive());
    EXPECT_FALSE(screen.GetObject().FindChild("content")->IsActive());
    PressBack();
    EXPECT_FALSE(screen.details->IsActive());
    EXPECT_TRUE(screen.GetObject().FindChild("content")->IsActive());
    PressBack();
    EXPECT_TRUE(IsAtHome());
}

TEST_F(MenuScreenTest, WhatIsCoveredTakesNoTouches) {
    Open();
    // Taken while the menu is uncovered, so the same point can be tried again with a screen over
    // it.
    const Vec2 place = Element("btn-story-mode").Position();
    const auto meets = [place](const Object& page) {
        const Object* met = Interface::Current().Under(place);
        return met && met->IsWithin(page);
    };
    EXPECT_TRUE(meets(*Menu().View()));
    Go("Letters");
    EXPECT_FALSE(meets(*Menu().View()));
    Object& below = MenuScreen::Uppermost()->GetObject();
    const Vec2 button = below.FindDescendant("go") ? below.FindDescendant("go")->Position() : Vec2();
    EXPECT_TRUE(Interface::Current().Under(button)->IsWithin(below));
    Go("Ships", {.tab = "details"});
    const Object* met = Interface::Current().Under(button);
    EXPECT_FALSE(met && met->IsWithin(below));
    // Ships was entered at its details: the first step leaves that view, the second closes the
    // screen and uncovers Letters.
    PressBack();
    PressBack();
    EXPECT_TRUE(Interface::Current().Under(button)->IsWithin(below));
    PressBack();
    EXPECT_TRUE(meets(*Menu().View()));
}

TEST_F(MenuScreenTest, ThereIsOneOfEachWhereverOneIsSentFrom) {
    Open();
    Go("Letters", {.tab = "new"});
    const MenuScreen* const first = MenuScreen::Uppermost();
    Go("Ships", {.tab = "details"});
    EXPECT_NE(MenuScreen::Uppermost(), first);
    EXPECT_EQ(MenuScreen::Uppermost()->View().name, "details");
    Go("Letters", {.tab = "old"});
    // The same object again, not a second one. One step back then leads home, so Ships did not
    // stay open beneath it.
    EXPECT_EQ(MenuScreen::Uppermost(), first);
    EXPECT_EQ(TestPlace::wanted, "new details old ");
    PressBack();
    EXPECT_TRUE(IsAtHome());
}

TEST_F(MenuScreenTest, OneStepLeadsOutOfAHouseWhateverItsRooms) {
    for (const char* path : {"test/place", "test/other"})
        Template::Define(path, R"(<template path="ui/place/place" name="place"><TestPlace house="hangar"/>
            <template path="ui/menu/ships/foot"/><object name="details" active="false"/></template>)");
    // Both paths now belong to one house. Changing rooms through the foot must not add a step,
    // which is why a single press is enough below.
    Open();
    Go("Letters");
    Object& foot = *MenuScreen::Uppermost()->GetObject().FindChild("foot");
    Tap(*foot.FindChild("ships"));
    EXPECT_FALSE(foot.IsWithin(MenuScreen::Uppermost()->GetObject()));
    EXPECT_FALSE(Menu().IsVisible());
    PressBack();
    EXPECT_TRUE(IsAtHome());
}

TEST_F(MenuScreenTest, WhoGoesHomeLeavesNothingOpen) {
    Open();
    Go("Letters", {.tab = "details"});
    Go("Ships", {.tab = "details"});
    PressBackKeyController::Instance().NavigateToHomeScreen();
    Pass(3);
    EXPECT_TRUE(IsAtHome());

    Player().level = 20;
    Menu().GoTo("Tower");
    Pass(1);
    // The tower is shown by the home panel and is not a full screen, so going home has to close it
    // separately.
    EXPECT_TRUE(HomePanelController::Instance()->battleController->IsShown());
    PressBackKeyController::Instance().NavigateToHomeScreen();
    Pass(3);
    EXPECT_FALSE(HomePanelController::Instance()->battleController->IsShown());
    EXPECT_TRUE(IsAtHome());
}

TEST_F(MenuScreenTest, TheShipsOpenOverTheResultOfARun) {
    // A result waiting in the session is shown when the menu opens, and the five seconds give it
    // time to come up.
    const auto record = Session::Current().dataSubmitScore = std::make_shared<DataSubmitScore>();
    record->isWin = true;
    record->mode = GamePlayMode::StoryMode;
    Open(5);
    Tap(*World::Current().Scene().FindDescendant("story result")->FindDescendant("upgrade"));
    ASSERT_TRUE(MenuScreen::Uppermost());
    const Object& screen = MenuScreen::Uppermost()->GetObject();
    const Object* const met = Interface::Current().Under(screen.FindDescendant("go")->Position());
    EXPECT_TRUE(met && met->IsWithin(screen));
    PressBack();
    EXPECT_FALSE(IsAtHome()) << "back to the road, where the run was begun";
    PressBackKeyController::Instance().NavigateToHomeScreen();
    Pass(3);
    EXPECT_TRUE(IsAtHome());

    // Marked as not shown and put back into the session, so that the next opening brings the
    // result up again.
    record->isShown = false;
    Session::Current().dataSubmitScore = record;
    Open(5);
    PressBackKeyController::Instance().NavigateToHomeScreen();
    Pass(4);
    EXPECT_TRUE(IsAtHome()) << "a result needs more than one step";
    EXPECT_EQ(World::Current().Scene().FindDescendant("story result"), nullptr);
}

class TestShop final : public MenuPage {
    COMPONENT(TestShop, MenuPage)

  public:
    static inline std::string wanted;
    void GoTo(const Destination& to) override { wanted += to.tab + " "; }
};
DESCRIBE(TestShop) {}

TEST_F(MenuScreenTest, WhoNeedsMoreIsLedToTheShelfOfIt) {
    Template::Define("test/shop", R"(<object name="shop"><Box/><TestShop/></object>)");
    // Has to exist before the menu opens for the tab bar to include it, and lasts until the end of
    // the test.
    const Place page("Shop", {.opens = "test/shop", .icon = "icons/shop", .term = "Home/Events", .tab = -1});
    TestShop::wanted.clear();
    Open();
    Tap(*Element("gold").FindDescendant("more"));
    EXPECT_EQ(Menu().tabBar->CurrentPage(), Menu().Page("Shop"));
    Go("Letters");
    Menu().GoTo("EggShop");
    Pass(1);
    EXPECT_EQ(MenuScreen::Uppermost(), nullptr) << "it would lie over the shop";
    Go("Letters");
    MainMenuScreenController::OpenCashShop(ResourceType::Diamond);
    EXPECT_EQ(PopupManager::Instance().PopupsActive().size(), 1u) << "nobody loses their place for it";
    // The two ways to the shop page each left their tab. Opening the cash shop added nothing, as
    // it came as a popup over Letters.
    EXPECT_EQ(TestShop::wanted, "Gold Gacha ");
}

// Each step takes a while, and nobody waits for the end of any.
TEST_F(MenuScreenTest, WhoTurnsRoundOnTheWayIsWhereTheyWantedToBe) {
    Open();
    Menu().StartRoutine(game::Go("Letters"));
    Pass(0.1);
    // Turns back after a tenth of a second, while the screen is still coming in, and then goes
    // there again before it has left.
    MenuScreen::Uppermost()->GoBack();
    Pass(0.1);
    Menu().StartRoutine(game::Go("Letters"));
    // No time passes after the routine starts, so the screen must be uppermost as soon as it is
    // called.
    auto& screen = static_cast<TestPlace&>(*MenuScreen::Uppermost());
    screen.Enter(*screen.details);
    Pass(0.05);
    screen.GoBack();
    Pass(1);
    Object& go = *screen.GetObject().FindDescendant("go");
    EXPECT_TRUE(go.IsActive());
    // Transitions that were cut short must not leave the button displaced, so its offset is
    // compared with that of the untouched template.
    EXPECT_EQ(go.Get<Box>().Offset(), Template::Load("ui/place/go")->Find<Box>()->Offset());
    const Object* const met = Interface::Current().Under(go.Position());
    EXPECT_TRUE(met && met->IsWithin(go)) << "the sky lies behind it";
    screen.Close();
    Pass(1);
    EXPECT_TRUE(IsAtHome());
}

TEST_F(MenuScreenTest, ManyChangesInOneFrameAreShownOnce) {
    Open();
    Go("Letters");
    // Opening the screen may have refreshed it already, so counting starts here.
    TestPlace::refreshed = 0;
    for (int i = 0; i < 5; ++i) EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
    Pass(0.1);
    EXPECT_EQ(TestPlace::refreshed, 1);
}

TEST_F(MenuScreenTest, ATabThatStaysInViewLeadsOut) {
    const Place page(
        "Shop", {.opens = "playground/tab-page", .icon = "icons/shop", .term = "Home/Events", .tab = -1});
    Template::Define("test/other",
                     R"(<template path="ui/place/place" name="place"><TestPlace keepsTabBar="true"/>
        <object name="details" active="false"/></template>)");
    Open();
    ASSERT_GE(Menu().tabBar->tabItems.size(), 2u);
    // Shop was placed before Home with tab -1, so the first tab is not the one the menu starts
    // with.
    EXPECT_EQ(Menu().tabBar->CurrentPage(), Menu().Page("Home")) << "whatever stands before it";
    Object& bar = Element("bar");
    Go("Ships");
    // While such a screen is open the bar is taken out of the menu's view, which is covered. It
    // has to return there once a tab was chosen.
    EXPECT_FALSE(bar.IsWithin(*Menu().View()));
    Tap(Menu().tabBar->tabButtons[0]->GetObject());
    EXPECT_EQ(MenuScreen::Uppermost(), nullptr);
    EXPECT_EQ(Menu().tabBar->CurrentPage(), Menu().Page("Shop"));
    EXPECT_TRUE(bar.IsWithin(*Menu().View()));
}

}  // namespace
}  // namespace game
