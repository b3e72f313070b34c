// Bars: what they say, and how they come to it.

#include "game/ui/widgets/bars/ProgressBarController.h"
#include "game/ui/widgets/bars/SliderBarController.h"
#include "game/ui/widgets/bars/UIProgressBarMilestone.h"
#include "tests/game/ui/widgets/WidgetTest.h"

namespace game {
namespace {

// Checks the text and the filling of three kinds of bar, which do not always move together. One
// counts its number up and reports when it is full, one shows the new numbers at once while the
// filling follows, and one lights marks along the way. Each test makes its bar from a template,
// gives it values and plays some time wherever an animation has to run.
class BarsTest : public WidgetTest {
  protected:
    // A bar without a label to be found gives an empty text, which is also what is expected where
    // the text is switched off.
    static std::string TextOn(const Component& bar) {
        const Label* label = bar.GetObject().FindBelow<Label>(false);
        return label ? label->Text() : "";
    }
};

TEST_F(BarsTest, ANumberCountsUpAndTheBarStopsWhereItIsFull) {
    auto& bar = Make<ProgressBarController>("ui/widgets/counter-bar");
    int reached = 0;
    bar.onReachMaxBar.Add([&] { ++reached; });
    bar.Init(0, 100);
    // The text drops the fraction and says 80, while the filling keeps it: 80.9 of 100 is 0.809.
    bar.UpdateValue(80.9f);
    EXPECT_EQ(TextOn(bar), "80/100");
    EXPECT_NEAR(bar.FillAmount(), 0.809f, 1e-3f);

    // The number runs on to 130, but the filling stops at 1. The callback waits for the animation
    // and then comes once.
    bar.SetValue(130, true);
    Play(0.05);
    EXPECT_LT(bar.FillAmount(), 1);
    EXPECT_EQ(reached, 0);
    Play(0.5);
    EXPECT_EQ(TextOn(bar), "130/100");
    EXPECT_EQ(bar.FillAmount(), 1);
    EXPECT_EQ(reached, 1);

    bar.SetValue(0, true);
    Play(0.1);
    // A direct value replaces the count towards 0 that is still running, which must not overwrite
    // it later.
    bar.UpdateValue(20);
    Play(0.5);
    EXPECT_EQ(TextOn(bar), "20/100") << "what is said later holds";
    // Start and end are the same, so there is no range to divide by, and the bar stays empty.
    bar.Init(500, 500);
    bar.UpdateValue(500);
    EXPECT_EQ(bar.FillAmount(), 0) << "nothing to go";
}

// A level that is reached begins the next one, from inside the call.
TEST_F(BarsTest, ReachingTheEndCanBeginANewBar) {
    auto& bar = Make<ProgressBarController>("ui/widgets/counter-bar");
    bar.Init(0, 10);
    // The handler changes the bar while it is still counting towards 40. That count must end
    // there, leaving the new range: (12 - 10) / (50 - 10) = 0.05.
    bar.onReachMaxBar.Add([&] {
        bar.Init(10, 50);
        bar.UpdateValue(12);
    });
    bar.SetValue(40, true);
    Play(1);
    EXPECT_EQ(TextOn(bar), "12/50");
    EXPECT_NEAR(bar.FillAmount(), 0.05f, 1e-3f);
}

TEST_F(BarsTest, TheNewNumbersStandAtOnceAndTheFillingFollows) {
    auto& bar = Make<SliderBarController>("ui/widgets/slider-bar");
    struct {
        float value, total, filled;
        // The text repeats the numbers as given, while the filling is kept between 0 and 1. A
        // total of 0 gives an empty bar, even for a value of 5.
        const char* text;
    } const cases[] = {
        {3, 10, 0.3f, "3 / 10"}, {12, 10, 1, "12 / 10"}, {0, 0, 0, "0 / 0"}, {5, 0, 0, "5 / 0"}};
    for (const auto& expected : cases) {
        bar.SetValue(expected.value, expected.total, true);
        EXPECT_EQ(TextOn(bar), expected.text);
        EXPECT_FLOAT_EQ(bar.FillAmount(), expected.filled) << expected.text;
    }
    // From 2 to 8 of 10 within one second: the text says 8 at once, and halfway through the
    // filling is near 0.5.
    bar.SetValueForAnimation(2, 8, 10, 1, true);
    EXPECT_EQ(TextOn(bar), "8 / 10");
    Play(0.5);
    EXPECT_NEAR(bar.FillAmount(), 0.5f, 0.03f);
    bar.SetValueForAnimation(10, 10, 0.2f, false);
    EXPECT_EQ(TextOn(bar), "");
    Play(0.3);
    EXPECT_EQ(bar.FillAmount(), 1);
    // As a float 0.29 is slightly less than 0.29, so cutting off the exact product with 100 would
    // give 28.
    bar.SetValuePercent(0.29f, true);
    EXPECT_EQ(TextOn(bar), "29 %");
}

// Its picture has round ends, which would be squeezed.
TEST_F(BarsTest, TheLeastThatABarShowsIsARoundDrop) {
    auto& bar = Make<SliderBarController>("ui/widgets/slider-bar");
    const Object& fill = *bar.GetObject().FindDescendant("fill");
    const Box& track = fill.Parent()->Parent()->Get<Box>();
    for (const float share : {0.001f, 0.05f, 1.0f}) {
        bar.SetFillAmount(share);
        // The sizes are read after a short play. Even a share of 0.001 must be at least as wide as
        // it is high, and a full bar must still end inside the track.
        Play(0.02);
        const Rect area = fill.Get<Box>().AreaIn(track.GetObject());
        EXPECT_GE(area.Size().x, area.Size().y) << share;
        EXPECT_TRUE(fill.IsActive());
        EXPECT_GT(area.min.x, track.Area().min.x);
        EXPECT_LT(area.max.x, track.Area().max.x);
    }
    // Zero is the exception to the least width: the filling is switched off altogether.
    bar.SetFillAmount(0);
    EXPECT_FALSE(fill.IsActive());
}

TEST_F(BarsTest, MilestonesLightUpAsTheyAreReached) {
    auto& bar = Make<UIProgressBarMilestone>("ui/widgets/milestones");
    const Object& marks = *bar.GetObject().FindDescendant("marks");
    int atEnd = 0;
    bar.OnReachEndPoint.Add([&] { ++atEnd; });
    const auto lit = [&] {
        std::string all;
        for (size_t i = 0; i < marks.ChildCount(); ++i)
            all += marks.Child(i).FindChild("lit")->IsSwitchedOn() ? '*' : '.';
        return all;
    };
    bar.SetProgress(5);
    bar.Install({10, 20, 40});
    // Marks stand at their share of the last milestone: 10 of 40 is 0.25, and 40 itself is at the
    // end.
    EXPECT_EQ(marks.Child(0).Get<Box>().GetAnchors(), Anchors::At(0.25f, 0.5f));
    EXPECT_EQ(marks.Child(2).Get<Box>().GetAnchors(), Anchors::At(1, 0.5f));
    bar.SetProgress(9.9f);
    EXPECT_EQ(lit(), "...");
    // A mark lights when its value is reached exactly, so 20 lights the first two.
    bar.SetProgress(20);
    EXPECT_EQ(lit(), "**.");
    EXPECT_EQ(atEnd, 0);
    bar.SetProgress(41);
    EXPECT_EQ(lit(), "***");
    EXPECT_EQ(atEnd, 1);
    // New milestones start unlit. The progress of 41 from before would have been enough for the
    // 30.
    bar.Install({30, 60});
    EXPECT_EQ(lit(), "..");
}

}  // namespace
}  // namespace game
