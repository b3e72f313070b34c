// The dark with one opening, and the light that runs over what is done.

#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "game/ui/menu/guide/ForcedTutorialController.h"
#include "game/ui/widgets/motion/HighlighterController.h"

namespace game {
namespace {

// Lays the mask over a bare screen with a single button, in a world of its own without the menu.
// Show starts the mask's routine, Tap presses the opening and not the button itself, and tapped
// counts what gets through to the button.
class MaskTest : public testing::Test {
  protected:
    void Pass(double seconds) {
        // Runs frames until the world's real time has moved on by that much; it may overshoot by
        // part of a frame.
        for (const double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    void Show(ForcedTutorialController::Look look) {
        world.routines.Start(mask.ShowFocusOnRectTransform(&target, look));
    }
    void Tap() { mask.GetObject().FindDescendant("pointed-at")->Get<Button>().Tap(); }
    Vec2 Opening() const { return mask.GetObject().FindChild("focused-rect")->Position(); }

    World world;
    // The order of these members matters: the screen needs the world, the button is found in the
    // screen, and the mask is created inside the screen.
    Object& screen = Template::Define("test/mask",
                                      R"(<object name="screen"><Canvas/><Box/>
    <object name="target"><Box size="100,60" pivot="0,0" offset="-200,300"/><Button/></object></object>)")
                         .Create();
    Button& target = *screen.FindBelow<Button>();
    ForcedTutorialController& mask =
        Template::Load("ui/menu/guide/mask")->Create(&screen).Get<ForcedTutorialController>();
    int tapped = 0;

    void SetUp() override {
        target.tapped.Add(&target, [this] { ++tapped; });
        Pass(0.1);
    }
};

TEST_F(MaskTest, LeadsTapsToWhatItPointsAt) {
    Show({.animated = true});
    Pass(0.2);
    // At 0.2 seconds the tap is swallowed; after 0.7 the same tap reaches the button, and the
    // mask, which hides on a click by default, is gone.
    Tap();
    EXPECT_EQ(tapped, 0) << "it is still getting dark";
    Pass(0.5);
    Tap();
    EXPECT_EQ(tapped, 1);
    EXPECT_FALSE(mask.IsActive());

    Show({.hideOnClick = false});
    int acted = 0;
    // With a handler set, the opening calls it and leaves the button alone. Three taps raise acted
    // to 3, while tapped stays at the 1 from before.
    mask.onFocusOnRectClicked = [&acted] { ++acted; };
    for (int i = 0; i < 3; ++i) Tap();
    EXPECT_TRUE(mask.IsActive());
    EXPECT_EQ(std::pair(acted, tapped), std::pair(3, 1)) << "in place of what the button does";
}

TEST_F(MaskTest, FollowsItsTargetAndGoesWithIt) {
    Show({});
    for (const Vec2 place : {Vec2(-200, 300), {150, -40}}) {
        target.GetObject().Get<Box>().SetOffset(place);
        Pass(0.1);
        // The box has its pivot in a corner, so its offset is not its middle. The centre of its
        // area is carried through the object's place to compare it with the opening.
        const Vec2 middle = target.GetObject().Place() * target.GetObject().Get<Box>().Area().Centre();
        EXPECT_NEAR(Distance(Opening(), middle), 0, 0.01f);
    }
    target.GetObject().SetActive(false);
    Pass(0.1);
    EXPECT_FALSE(mask.IsActive()) << "nobody is held by what is gone";
}

TEST_F(MaskTest, LightRunsOnceOverWhatIsSeen) {
    Object& bar = target.GetObject();
    bar.SetActive(false);
    // Nothing is made for what can't be seen: the call on an inactive object adds no child.
    HighlighterController::StartSetVisible(bar, true);
    EXPECT_EQ(bar.ChildCount(), 0u);
    bar.SetActive(true);
    HighlighterController::StartSetVisible(bar, true);
    // A second call while the light is there must not add a second strip.
    HighlighterController::StartSetVisible(bar, true);
    EXPECT_EQ(bar.ChildCount(), 1u);
    const Object& strip = *bar.FindDescendant("strip");
    Pass(0.3);
    const float before = strip.Position().x;
    Pass(0.5);
    EXPECT_GT(strip.Position().x, before);
    HighlighterController::StartSetVisible(bar, false);
    // Switching off twice does no harm. The child is counted only after some frames have passed.
    HighlighterController::StartSetVisible(bar, false);
    Pass(0.1);
    EXPECT_EQ(bar.ChildCount(), 0u);
}

}  // namespace
}  // namespace game
