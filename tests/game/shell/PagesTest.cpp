// Pages that lie over each other, a stack of them, the tab bar, and the panels that open above.

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"
#include "engine/ui/PageView.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/panels/PanelNavigationController.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/panels/UIBasePanelAnimatorController.h"

namespace game {
namespace {

// Gathers what pages report in one string, so that a single comparison catches a wrong order as
// well as a missing or repeated call. Pages are made below screen, which is created after world
// and so belongs to it.
class PagesTest : public testing::Test {
  protected:
    World world;
    Object& screen =
        Template::Define("tests/screen", R"(<object name="screen"><Canvas/><Box/></object>)").Create();
    std::string told;  // "+a" page a will appear, "a!" it did, "-a" it will disappear, "a." it did

    // Stops at the first frame that reaches the end, so it may run over by part of a frame.
    void Play(double seconds) {
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    // Empties the record as well; a bare call throws away what the preparation reported.
    std::string Told() { return std::exchange(told, {}); }
    // The name is captured by value, so the listeners keep reporting it even if the object is
    // renamed later.
    PanelController& Listen(PanelController& page, const std::string& name) {
        page.GetObject().name = name;
        page.onPanelWillAppear.Add([this, name] { told += "+" + name + " "; });
        page.onPanelDidAppear.Add([this, name] { told += name + "! "; });
        page.onPanelWillDissappear.Add([this, name] { told += "-" + name + " "; });
        page.onPanelDidDissappear.Add([this, name] { told += name + ". "; });
        return page;
    }
    template <class T = PanelController>
    T& Make(const std::string& name, Object* parent = nullptr) {
        Object& object = Object::Create(name, parent ? parent : &screen);
        object.Add<Box>();
        T& page = object.Add<T>();
        Listen(page, name);
        return page;
    }
    // Writes to the same record as the pages, which shows where a callback falls among their
    // events.
    PanelController::Finished Tells(const std::string& what) {
        return [this, what] { told += what + " "; };
    }
    static float Opacity(const PanelController& page) { return page.GetObject().Get<Group>().opacity; }
};

// ---- one page over another

TEST_F(PagesTest, APageLaysAnotherOverItselfAndTakesItAway) {
    PanelController &home = Make("home"), &chat = Make("chat");
    // The lower page isn't told anything, as it stays in place beneath. The new one becomes its
    // child and starts at an opacity of 0.1.
    home.PresentPanel(chat, true, Tells("open"));
    EXPECT_EQ(Told(), "+chat ");
    EXPECT_EQ(Opacity(chat), 0.1f);
    EXPECT_EQ(chat.GetObject().Parent(), &home.GetObject());
    Play(0.6);
    EXPECT_EQ(Told(), "chat! open ");
    // Being covered is passed on to the presented page first and then reported by the page itself.
    home.PanelWillDisappear();  // something covers them both
    EXPECT_EQ(Told(), "-chat -home ");
    EXPECT_FALSE(chat.IsVisible());

    home.DismissPanel(true, Tells("closed"));
    EXPECT_EQ(Told(), "+home -chat ");
    // While it fades out the page must not take taps. This has to be undone at the end, or it
    // would come back unusable the next time.
    EXPECT_FALSE(chat.GetObject().Get<Group>().usable);
    Play(0.6);
    EXPECT_EQ(Told(), "chat. home! closed ");
    EXPECT_FALSE(chat.GetObject().IsActive() || chat.IsVisible());
    EXPECT_TRUE(chat.GetObject().Get<Group>().usable);
    EXPECT_EQ(home.PresentedPanel(), nullptr);
}

TEST_F(PagesTest, AnotherPageTakesItsPlaceAtOnce) {
    PanelController &home = Make("home"), &chat = Make("chat"), &news = Make("news");
    home.PresentPanel(chat, false);
    Told();
    // The old page is dismissed completely before the new one is told that it will appear, so
    // their events don't mix.
    home.PresentPanel(news, false);
    EXPECT_EQ(Told(), "+home -chat home! chat. +news news! ");
    // Here the page that was replaced stays active, whereas the animated dismissal in the test
    // before ended with an inactive object.
    EXPECT_TRUE(chat.GetObject().IsActive());
    news.Hide(false);
    EXPECT_EQ(Told(), "-news news. ");
    EXPECT_EQ(home.PresentedPanel(), nullptr);
}

TEST_F(PagesTest, APageThatIsLeavingLeavesOnce) {
    PanelController &home = Make("home"), &chat = Make("chat");
    home.PresentPanel(chat, false);
    chat.Hide();
    Told();
    // The page is already on its way out, so it isn't told a second time that it will disappear.
    // The callback joins the running departure and is still called.
    home.DismissPanel(true, Tells("closed"));
    Play(0.6);
    EXPECT_EQ(Told(), "chat. closed ");
}

TEST_F(PagesTest, WhoIsInAHurryStrandsNothing) {
    PanelController &home = Make("home"), &chat = Make("chat");
    home.PresentPanel(chat, true, Tells("open"));
    Play(0.1);
    // The opening is finished at once, including its callback, before the closing begins. So
    // whoever waits for the opening isn't left waiting.
    chat.Hide(true, Tells("closed"));
    EXPECT_EQ(Told(), "+chat chat! open -chat ");
    // The parent is switched off halfway through the fade, and yet the closing must be reported as
    // finished.
    home.GetObject().SetActive(false);  // covered meanwhile
    Play(0.6);
    EXPECT_EQ(Told(), "chat. closed ");
    home.GetObject().SetActive(true);
    chat.ShowOnPanel(home.GetObject());
    Play(0.6);
    // Nothing of the interrupted fades may remain: the page is opaque again and takes taps.
    EXPECT_EQ(Opacity(chat), 1);
    EXPECT_TRUE(chat.GetObject().Get<Group>().usable);
}

// ---- a stack of pages

struct NavigationTest : PagesTest {
    PanelNavigationController& stack = Make<PanelNavigationController>("stack");
    PanelController *a = &Make("a"), *b = &Make("b"), *c = &Make("c"), *d = &Make("d");
    // The stack has no initial page, which it logs once it has started; hence the short Play
    // before the check. Afterwards a, b and c lie on it with c on top, and d is left for the
    // tests.
    NavigationTest() {
        LogCapture log;
        Play(0.05);
        EXPECT_TRUE(log.Has("initialPanel"));
        for (PanelController* page : {a, b, c}) stack.pushPanelController(*page, false);
        Told();
    }
};

TEST_F(NavigationTest, PagesSlideInAndOutAgain) {
    const Object& mask = *stack.GetObject().FindChild("TransparentMask");
    // The page that comes is told first, then the one that goes, and the same holds when they
    // arrive. The callback comes last, when the mask is off again.
    stack.pushPanelController(*d, true, Tells("there"));
    EXPECT_EQ(Told(), "+d -c ");
    EXPECT_TRUE(mask.IsActive());
    Play(0.6);
    EXPECT_EQ(Told(), "d! c. there ");
    EXPECT_FALSE(mask.IsActive() || c->GetObject().IsActive());
    stack.pushPanelController(*d);
    EXPECT_EQ(Told(), "") << "it is there already";

    stack.PopPanelController();
    EXPECT_EQ(Told(), "-d +c ");
    // The first return is still sliding. It is completed at once, and only then does the second
    // begin, so b and not c ends on top and two pages remain.
    stack.PopPanelController();  // finishes the first
    EXPECT_EQ(Told(), "d. c! -c +b ");
    Play(0.6);
    EXPECT_EQ(Told(), "c. b! ");
    EXPECT_EQ(Opacity(*b), 1);
    EXPECT_FALSE(mask.IsActive());
    EXPECT_EQ(stack.Count(), 2);
}

TEST_F(NavigationTest, GoesBackOverSeveralAtOnce) {
    stack.pushPanelController(*d, false);
    Told();
    // A Ref turns false when its object is destroyed, which shows that a page in between is
    // removed and not just hidden.
    const Ref<PanelController> between = b;
    stack.PopToPanelController(d);
    EXPECT_EQ(stack.Count(), 4) << "it is there already";
    stack.PopToPanelController(a, false);
    // Pages that are passed over hear nothing; only the top one and the target do. The short Play
    // afterwards gives the destruction time to happen.
    EXPECT_EQ(Told(), "-d +a d. a! ");
    Play(0.05);
    EXPECT_FALSE(between);
    EXPECT_EQ(stack.TopPanel(), a);

    LogCapture log;
    // The last page can't be popped, and a page that isn't on the stack can't be returned to. Both
    // are logged and leave the pages undisturbed.
    stack.PopPanelController();
    EXPECT_TRUE(log.Has("This is the roor Panel"));
    PanelController& stranger = Make("stranger");
    stack.PopToPanelController(&stranger);
    EXPECT_TRUE(log.Has("I do not contain this panel"));
    EXPECT_EQ(Told(), "");
}

TEST_F(NavigationTest, APageFurtherDownComesToTheTop) {
    // A page already on the stack is moved, not added twice: a, b, c becomes b, c, a, so the count
    // stays 3 and b is the new root.
    stack.pushPanelController(*a, false);
    EXPECT_EQ(Told(), "+a -c a! c. ");
    EXPECT_EQ(stack.Count(), 3);
    EXPECT_EQ(stack.RootPanel(), b);
    EXPECT_EQ(Opacity(*a), 1);
}

// ---- tabs

struct TabbarTest : PagesTest {
    // Must come before pages, which is looked up below it. Build needs screen, which the base
    // class has created by then.
    TabbarPanelController& bar = Build();
    PageView& pages = *bar.GetObject().FindBelow<PageView>();

    // The layout is defined once for the whole run and a new bar is created from it for each test.
    // Listeners are attached before the first frame, so the events of the start tab 1 are heard
    // too.
    TabbarPanelController& Build() {
        static const Template& layout = Template::Define("tests/tabs", R"(
<template path="ui/tabbar" name="tabs"><TabbarPanelController startTab="1"/>
  <object name="pages"><object name="row">
    <object name="0"><Box anchors="fill" size="0,0"/><PanelController/></object>
    <object name="1"><Box anchors="fill" size="0,0"/><PanelController/></object>
    <object name="2"><Box anchors="fill" size="0,0"/><PanelController/></object>
    <object name="3"><Box anchors="fill" size="0,0"/><PanelController/></object>
  </object></object>
  <object name="bar"><object name="tabs">
    <template path="ui/tabbar-button"/><template path="ui/tabbar-button"/><template path="ui/tabbar-button"/><template path="ui/tabbar-button"/>
  </object></object>
</template>)");
        auto& tabbar = layout.Create(&screen).Get<TabbarPanelController>();
        for (const auto& page : tabbar.tabItems) Listen(*page, page->GetObject().name);
        Listen(tabbar, "bar");
        return tabbar;
    }
    void Tap(size_t tab) { bar.tabButtons[tab]->Tap(); }
    // Gives the area in the bar's own coordinates, so places of different objects can be compared.
    Rect Place(const char* name) const {
        return bar.GetObject().FindDescendant(name)->Get<Box>().AreaIn(bar.GetObject());
    }
};

TEST_F(TabbarTest, PagesHearInOrderThatTheyGoAndCome) {
    bar.PanelWillAppear();
    EXPECT_EQ(Told(), "+bar ") << "no page has been chosen yet";
    bar.Init();
    // A second start must not announce the first page again.
    bar.Init();
    Play(0.5);
    EXPECT_EQ(Told(), "+1 1! ") << "once, however many have begun it";
    bar.OnTabIndexActived.Add([this](int tab) { told += "on" + std::to_string(tab) + " "; });
    bar.OnTabIndexDeactived.Add([this](int tab) { told += "off" + std::to_string(tab) + " "; });
    bar.didMoveToTabEvent.Add([this](int tab) { told += "at" + std::to_string(tab) + " "; });
    Tap(1);
    Play(0.5);
    EXPECT_EQ(Told(), "");
    // The old page hears of its leaving early, the new one is announced between 0.1 and 0.25 s,
    // and the rest follows by 0.5 s. The events of the bar come right after those of the page
    // concerned.
    Tap(0);
    Play(0.1);
    EXPECT_EQ(Told(), "-1 ");
    Play(0.15);
    EXPECT_EQ(Told(), "+0 on0 ");
    Play(0.25);
    EXPECT_EQ(Told(), "1. off1 0! at0 ") << "all within half a second";
}

TEST_F(TabbarTest, ASecondChangeFinishesTheFirst) {
    Play(0.5);
    Told();
    Tap(2);
    // No frame has run since the last tap, yet the first change is completed here in full. The
    // second begins in the next frames, as the record shows.
    Tap(3);
    EXPECT_EQ(Told(), "-1 +2 1. 2! ");
    Play(0.1);
    // The change to tab 3 is completed first, so that tab 3 counts as the visible page and is told
    // that it disappears too.
    bar.PanelWillDisappear();  // and so does a popup that covers them
    EXPECT_EQ(Told(), "-2 -bar +3 2. 3! -3 ");
    bar.GetObject().SetActive(false);
    // An inactive bar can't animate, so the whole change is done within the call.
    bar.SelectTab(0);
    EXPECT_EQ(Told(), "-3 +0 3. 0! ") << "nobody sees it";
    // There are tabs 0 to 3; another number is ignored and the current one stays.
    bar.SelectTab(7);
    EXPECT_EQ(bar.CurrentTab(), 0);
}

TEST_F(TabbarTest, APageThatFailsOrChoosesAnotherTabStopsNothing) {
    Play(0.5);
    Told();
    LogCapture log;
    // The error is logged and the change goes on to its end, so the bar isn't stuck between two
    // tabs.
    bar.tabItems[2]->onPanelWillAppear.Add([] { throw std::runtime_error("no egg"); });
    // Choosing a tab from inside the arrival starts another change after this one: 2 is told that
    // it arrived, then leaves, and 3 comes.
    bar.tabItems[2]->onPanelDidAppear.Add([this] { bar.SelectTab(3); });
    Tap(2);
    Play(2);
    EXPECT_EQ(Told(), "-1 +2 1. 2! -2 +3 2. 3! ");
    EXPECT_TRUE(log.Has("no egg"));
}

// One whose own step fails, not somebody who listens to it.
class EmptyShop final : public PanelController {
    COMPONENT(EmptyShop, PanelController)
  public:
    // Throws without calling the base method, so onPanelWillAppear isn't raised. That is why
    // "+shop" is missing from the record while "shop!" is there.
    void PanelWillAppear() override { throw std::runtime_error("no shelves"); }
};
DESCRIBE(EmptyShop) {}

TEST_F(TabbarTest, APageWhoseStepFailsArrivesAllTheSame) {
    Play(0.5);
    Told();
    LogCapture log;
    PanelController& shop = bar.tabItems[2]->GetObject().Add<EmptyShop>();
    // Puts the new component in place of the page the bar knew and listens to it. Both sit on the
    // same object, which is renamed by this.
    bar.tabItems[2] = &Listen(shop, "shop");
    Tap(2);
    Play(2);
    EXPECT_EQ(Told(), "-1 1. shop! ");
    EXPECT_TRUE(log.Has("no shelves"));
}

TEST_F(TabbarTest, TheMenuComesBackAsItWasLeft) {
    // The vertical scale of the icon tells how far a button is raised; 1 is the state at rest.
    const auto height = [this](size_t tab) {
        return bar.tabButtons[tab]->GetObject().FindDescendant("icon")->LocalScale().y;
    };
    Play(1);
    Tap(2);
    Play(1);
    const float raised = height(2);
    EXPECT_GT(raised, height(1));
    // Switching off interrupts animations. After 0.05 s the chosen icon must have exactly its
    // former height, without rising anew.
    screen.SetActive(false);
    Play(0.1);
    screen.SetActive(true);
    Play(0.05);
    EXPECT_EQ(height(2), raised);
    EXPECT_EQ(height(1), 1);

    screen.SetActive(false);
    // The choice is made while nothing can animate, so the buttons have to take their new heights
    // when the menu returns.
    bar.SelectTab(0);
    screen.SetActive(true);
    Play(0.5);
    EXPECT_EQ(height(0), raised);
    EXPECT_EQ(height(2), 1);
}

TEST_F(TabbarTest, TheChosenTabIsWiderAndStandsOut) {
    Play(1);
    Tap(2);
    Play(1.5);
    const Rect all = Place("bar"), mark = Place("tab-highlighter");
    // The chosen tab is 270/200 = 1.35 times as wide as the other three, which makes 4.35 units in
    // all. In a bar 435 wide a unit is 100: the mark begins after two tabs at 201.5 and is 132
    // wide, leaving 1.5 free on either side.
    const float unit = all.Size().x / (270.0f / 200 + 3);
    EXPECT_NEAR(mark.min.x, all.min.x + 2 * unit + 1.5f, 0.1f);
    EXPECT_NEAR(mark.Size().x, unit * 270 / 200 - 3, 0.1f);
    const Rect button = bar.tabButtons[2]->GetObject().Get<Box>().AreaIn(bar.GetObject());
    EXPECT_NEAR(button.Centre().x, mark.Centre().x, 0.1f);
    EXPECT_EQ(bar.tabButtons[2]->State(), TabbarButtonController::TabBarButtonState::Highlighted);
    EXPECT_EQ(bar.tabButtons[1]->State(), TabbarButtonController::TabBarButtonState::Normal);
}

// ---- what opens above a page

struct OverlayTest : PagesTest {
    // Visible while a panel opens or closes. If it stayed up after an interrupted animation it
    // would remain over the screen, so the tests check it after each way of ending one.
    ScreenOverlayCanvasManager& transition = ScreenOverlayCanvasManager::Instance();
    UIBasePanelAnimatorController& panel =
        Template::Load("playground/furniture/panel")->Create(&screen).Get<UIBasePanelAnimatorController>();
    Object& contents = *panel.GetObject().FindDescendant("window");
    const ImageView& shade = panel.GetObject().FindDescendant("shade")->Get<ImageView>();
};

TEST_F(OverlayTest, APanelUnfoldsForOneShowing) {
    panel.onFinishClosing = Tells("closed");
    panel.OnNeedShowPanel();
    // The first state is set within the call, before a frame runs: the contents are almost flat
    // and the shade is clear, so the panel doesn't flash up at full size.
    EXPECT_TRUE(transition.IsVisible());
    EXPECT_EQ(contents.LocalScale().y, 0.01f);
    EXPECT_EQ(shade.color.a, 0);
    Play(0.4);
    EXPECT_EQ(contents.LocalScale(), Vec2(1, 1));
    EXPECT_EQ(shade.color.a, CommonTweenFunction::usualDarkness);
    EXPECT_FALSE(transition.IsVisible());

    const Ref<UIBasePanelAnimatorController> kept = &panel;
    // The back key and the button both ask for closing. The panel gives up its place with the back
    // key at once, reports one closing and is destroyed.
    PressBackKeyController::Instance().Press();
    panel.ButtonCloseOnClick();
    EXPECT_EQ(PressBackKeyController::Instance().Count(), 0u);
    Play(0.4);
    EXPECT_EQ(Told(), "closed ");
    EXPECT_FALSE(kept);
}

TEST_F(OverlayTest, WhatEndsAnAnimationLowersItsShield) {
    panel.OnNeedShowPanel();
    Play(0.05);
    panel.GetObject().SetActive(false);
    EXPECT_FALSE(transition.IsVisible());
    // A panel that was switched off while opening can be shown again and then opens to the end.
    panel.OnNeedShowPanel();
    Play(0.4);
    panel.onFinishClosing = Tells("closed");
    panel.ButtonCloseOnClick();
    Play(0.05);
    // Switched off during the closing, the panel completes it immediately and calls its callback.
    screen.SetActive(false);
    EXPECT_EQ(Told(), "closed ") << "it does not come back half closed";
    EXPECT_FALSE(transition.IsVisible());
}

TEST_F(OverlayTest, WhatIsCoveredComesBackWholeOrNotAtAll) {
    panel.OnNeedShowPanel();
    // No frame has run, so the contents still have the scale of 0.01. On their return they must be
    // whole, with the shade at its usual darkness.
    screen.SetActive(false);  // before it has unfolded at all
    screen.SetActive(true);
    Play(0.1);
    EXPECT_EQ(contents.LocalScale(), Vec2(1, 1));
    EXPECT_EQ(shade.color.a, CommonTweenFunction::usualDarkness);

    const Ref<UIBasePanelAnimatorController> kept = &panel;
    panel.onFinishClosing = Tells("closed");
    screen.SetActive(false);
    // The back key works on a covered panel as well. With no animation to wait for, it is closed
    // and destroyed within a few frames.
    PressBackKeyController::Instance().Press();
    Play(0.05);
    EXPECT_EQ(Told(), "closed ");
    EXPECT_FALSE(kept);
}

TEST_F(OverlayTest, ContentsCanJumpOutInstead) {
    contents.SetActive(false);
    // The routine activates the contents itself, grows them to about 1.4 and settles at 1.
    panel.StartRoutine(CommonTweenFunction::ShowInZoom({&contents, {}, {}}, Tells("open")));
    float largest = 0;
    // Small steps are needed to catch the peak; the tolerance of 0.05 allows for one that falls
    // between two frames.
    for (int i = 0; i < 30; ++i) {
        Play(0.01);
        largest = std::max(largest, contents.LocalScale().y);
    }
    EXPECT_NEAR(largest, 1.4f, 0.05f);
    EXPECT_EQ(contents.LocalScale(), Vec2(1, 1));
    EXPECT_TRUE(contents.IsActive());
    EXPECT_EQ(Told(), "open ");
}

TEST_F(OverlayTest, OnlyAnIndependentOneOpensInAPausedGame) {
    world.time.scale = 0;
    for (const bool independent : {false, true}) {
        // Ends the routine that stands still in paused time, so that it can't add its own "open"
        // to the next round.
        panel.StopRoutines();
        panel.StartRoutine(CommonTweenFunction::Show({&contents, {}, {}}, Tells("open"), independent));
        Play(0.4);
        EXPECT_EQ(Told(), independent ? "open " : "");
    }
    // With nothing to animate the callback comes almost at once, even in a paused game and without
    // asking for independence.
    panel.StartRoutine(CommonTweenFunction::Show({}, Tells("nothing")));
    Play(0.05);
    EXPECT_EQ(Told(), "nothing ");
}

}  // namespace
}  // namespace game
