/*
 * Turns the pages of a small book, by GoToPage or by a finger that presses, drags and lifts, and
 * looks at what is switched on and how far the view has come. Passing is the place between the
 * pages, with fractions while they slide; Page is the one the view has settled for. Things move
 * only while Play runs frames, so a test has to grant a slide enough of them before it checks the
 * end.
 */
#include "engine/ui/PageView.h"

#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "engine/ui/Interface.h"

namespace engine {
namespace {

// Four pages, a list on the second of them.
constexpr const char* book = R"(
<object name="book"><Canvas/><Box/>
  <object name="view"><Box anchors="fill" size="0,0"/><PageView content="pages"/>
    <object name="pages"><Box size="0,0"/>
      <object name="0"><Box size="0,0"/></object>
      <object name="1"><Box size="0,0"/>
        <object name="list"><Box anchors="fill" size="0,0"/><ScrollView content="rows"/>
          <object name="rows"><Box anchors="fill top" pivot="0.5,1" size="0,4000"/></object></object></object>
      <object name="2"><Box size="0,0"/></object>
      <object name="3"><Box size="0,0"/></object>
    </object>
  </object>
</object>)";

class PageViewTest : public testing::Test {
  protected:
    World world;
    Interface& ui = world.Get<Interface>();
    Object& root = Template::Define("tests/book", book).Create();
    PageView& view = root.FindDescendant("view")->Get<PageView>();
    ScrollView& list = root.FindDescendant("list")->Get<ScrollView>();
    Vec2 finger;

    PageViewTest() { Play(2); }
    void Play(int frames) {
        for (int i = 0; i < frames; ++i) world.Frame(false);
    }
    // Joins the names of the active pages in their order, so "01" means that the first two are on
    // together.
    std::string InSight() const {
        std::string names;
        const Object& pages = *root.FindDescendant("pages");
        for (size_t i = 0; i < pages.ChildCount(); ++i)
            if (pages.Child(i).IsActive()) names += pages.Child(i).name;
        return names;
    }
    void Press() { ui.touches.Press(0, finger = {}); }
    // The way is in design pixels and shared out over the frames, so fewer frames make a faster
    // finger: -90 in 4 is 22.5 a frame. The finger's place is kept, and a second Drag goes on from
    // there.
    void Drag(Vec2 by, int frames = 10) {
        for (int i = 0; i < frames; ++i) {
            finger += by * Canvas::pixel / static_cast<float>(frames);
            ui.touches.Move(0, finger);
            Play(1);
        }
    }
    void Lift() { ui.touches.Release(0, finger); }
};

TEST_F(PageViewTest, APageFillsTheViewAndTheOthersAreOff) {
    EXPECT_EQ(InSight(), "0");
    const Object& first = root.FindDescendant("pages")->Child(0);
    // The pages are written with a size of 0,0, so this holds only if the view has sized them.
    EXPECT_EQ(first.Get<Box>().AreaIn(view.GetObject()), view.GetObject().Get<Box>().Area());
    view.GoToPage(1);
    Play(2);
    EXPECT_EQ(InSight(), "01");
    EXPECT_FALSE(view.IsThere());
    Play(30);
    EXPECT_TRUE(view.IsThere()) << "within half a second";
    Play(60);
    EXPECT_EQ(InSight(), "1");

    ui.SetScreen(Rect::Around({}, {1024, 1365}), Rect::Around({}, {1024, 1365}));
    Play(1);
    const Object& second = root.FindDescendant("pages")->Child(1);
    EXPECT_EQ(second.Get<Box>().AreaIn(view.GetObject()), view.GetObject().Get<Box>().Area());
}

TEST_F(PageViewTest, ALongWayLeavesOutThePagesBetween) {
    view.GoToPage(3);
    // Runs until the view has arrived, and every frame has to bring it nearer. Pages 1 and 2 must
    // stay off all the way; page 0 goes off shortly before the end, beyond 2.97.
    for (float before = 0; view.Passing() < 3; before = view.Passing()) {
        Play(1);
        EXPECT_EQ(InSight(), view.Passing() > 2.97f ? "3" : "03");
        EXPECT_GT(view.Passing(), before);
    }
    EXPECT_EQ(InSight(), "3");
    view.GoToPage(0, false);
    Play(1);
    EXPECT_EQ(InSight(), "0");
    EXPECT_TRUE(view.IsThere());
}

TEST_F(PageViewTest, AFingerPullsThrowsOrThinksBetterOfIt) {
    struct Case {
        const char* what;
        float by;
        int frames, rest;  // it lies still before it is lifted
        int page;
    };
    std::vector<int> turned;
    view.turned.Add([&](int page) { turned.push_back(page); });
    // All cases use the same view, and each begins on the page where the one before ended, so
    // their order matters. A negative way leads to the next page.
    for (const Case& c : {Case{"not far enough", -300, 20, 20, 0}, Case{"past the middle", -450, 20, 20, 1},
                          Case{"thrown", -90, 4, 0, 2}, Case{"never two at once", -1500, 6, 0, 3},
                          Case{"there is no fifth", -700, 6, 0, 3}, Case{"thrown back", 90, 4, 0, 2}}) {
        SCOPED_TRACE(c.what);
        Press();
        Drag({c.by, 0}, c.frames);
        // Resting lets the distance alone decide. Without it the speed counts as well, which is
        // how 90 turns a page although 300 did not.
        Play(c.rest);
        Lift();
        EXPECT_EQ(view.Page(), c.page);
        Play(90);
        EXPECT_EQ(view.Passing(), static_cast<float>(c.page));
    }
    // The first and the fifth case end on the page they began with, and that is not told.
    EXPECT_EQ(turned, (std::vector{1, 2, 3, 2}));
}

TEST_F(PageViewTest, AListOnAPageSharesTheFinger) {
    struct Case {
        const char* what;
        Vec2 first, then;
        bool turns, scrolls;
    };
    for (const Case& c : {Case{"both, as long as it may mean either", {-40, 40}, {}, true, true},
                          Case{"the page to its end", {-60, 0}, {0, 300}, true, false},
                          Case{"the list to its end", {0, 60}, {-300, 0}, false, true},
                          Case{"aslant is across", {-80, 80}, {0, 200}, true, false}}) {
        SCOPED_TRACE(c.what);
        // The case before may have left both the page and the list elsewhere.
        view.GoToPage(1, false);
        list.Scroll({0, 1000});
        Play(1);
        Press();
        // This first stretch, made in a single frame, decides who gets the finger. At 40 each way
        // it is still open and both move; at 80 each way it has gone to the pages, and the 200
        // upwards that follow no longer scroll the list.
        Drag(c.first, 1);
        Drag(c.then);
        EXPECT_EQ(view.Passing() > 1.02f, c.turns) << view.Passing();
        EXPECT_EQ(list.Scrolled().y > 1010, c.scrolls) << list.Scrolled().y;
        Lift();
        Play(90);
        EXPECT_EQ(view.Passing(), std::round(view.Passing())) << "it never stays askew";
    }
}

TEST_F(PageViewTest, AListThatGoesAwayUnderTheFingerLetsThePagesGo) {
    view.GoToPage(1, false);
    Play(1);
    Press();
    Drag({-40, 0}, 2);
    list.GetObject().Destroy();
    // The finger is still down here. The page has to slide back without waiting for Lift, which
    // then comes for a touch whose list is gone.
    Play(90);
    EXPECT_EQ(view.Passing(), 1);
    Lift();
}

}  // namespace
}  // namespace engine
