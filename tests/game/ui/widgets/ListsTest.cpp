// Lists that are pulled down to be loaded again.

#include "engine/ui/RowList.h"
#include "game/ui/widgets/ScrollRectDragToRefreshController.h"
#include "tests/game/ui/widgets/WidgetTest.h"

namespace game {
namespace {

class ListsTest : public WidgetTest {
  protected:
    Object& object = Make("ui/widgets/list");
    ScrollView& view = object.Get<ScrollView>();
    ScrollRectDragToRefreshController& refresh = object.Get<ScrollRectDragToRefreshController>();
    const Object& indicator = *object.FindChild("indicator");
    int triggered = 0;

    // Fills the list with 100 rows, each 80 high, and counts how often a refresh is asked for. The
    // short Play at the end lets the list run some frames before the first pull.
    ListsTest() {
        RowList& rows = *object.FindBelow<RowList>();
        rows.row = &Template::Define("tests/row",
                                     R"(<object name="row"><Box anchors="fill top" size="0,80"/></object>)");
        rows.Show(100, [](Object&, size_t) {});
        refresh.onRefreshTriggered.Add([this] { ++triggered; });
        Play(0.1);
    }
    // Down to where the list lies so far below its top, and let go.
    void Pull(float design) {
        // The loop watches how far the list has moved and not the finger, so a pull ends at the
        // wanted distance however the list answers to the finger. It gives up after 500 moves, so
        // a list that stops short cannot hang the test.
        Touches& touches = Interface::Current().touches;
        Vec2 finger;
        touches.Press(0, finger);
        for (int i = 0; i < 500 && view.Scrolled().y > -design; ++i)
            touches.Move(0, finger -= Vec2(0, 4 * Canvas::pixel));
        touches.Release(0, finger);
    }
};

TEST_F(ListsTest, LoadsAgainWhenItIsPulledFarEnough) {
    Pull(60);
    // 60 is a little over half of the 110 at which the list rests while it loads, so the sign has
    // to be about half grown.
    EXPECT_GT(indicator.LocalScale().x, 0.4f);
    EXPECT_LT(indicator.LocalScale().x, 0.6f);
    Play(1);
    EXPECT_EQ(triggered, 0);
    EXPECT_EQ(view.Scrolled().y, 0);

    Pull(118);
    // No frame is played between the pull and this check: letting go has to trigger the refresh at
    // once.
    EXPECT_EQ(triggered, 1);
    Play(1);
    EXPECT_EQ(view.Scrolled().y, -110) << "it waits with the sign in sight";
    EXPECT_EQ(indicator.LocalScale().x, 1);
    // This pull goes further than the one that triggered, yet it must not count until
    // FinishRefresh has been called.
    Pull(140);
    Play(1);
    EXPECT_EQ(triggered, 1) << "once is enough";
    refresh.FinishRefresh();
    Play(1);
    EXPECT_EQ(view.Scrolled().y, 0);
    EXPECT_EQ(indicator.LocalScale().x, 0);
    Pull(118);
    EXPECT_EQ(triggered, 2);
}

TEST_F(ListsTest, AListThatWasLeftWhileItLoadedCanBePulledAgain) {
    Pull(118);
    // Switching the object off has to end the refresh by itself, as FinishRefresh is not called
    // here. If the state survived, the second pull would be ignored like the one during loading in
    // the test above.
    object.SetActive(false);
    object.SetActive(true);
    Play(1);
    EXPECT_FALSE(refresh.IsRefreshing());
    EXPECT_EQ(view.Scrolled().y, 0);
    Pull(118);
    EXPECT_EQ(triggered, 2);
}

}  // namespace
}  // namespace game
