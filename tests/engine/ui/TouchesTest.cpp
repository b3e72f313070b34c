/*
 * Sends a finger's presses, moves and releases to the Interface and checks which element answers:
 * buttons, toggles, sliders and scrolling lists. Places are given in design pixels from the centre
 * of the screen and converted by At. Swipe and Tap run frames between the touches, because
 * holding, shrinking and scrolling take time; tests that need an exact moment call touches
 * themselves. The last test leaves the finger aside and fits a canvas to the screen.
 */
#include "engine/ui/Touches.h"

#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"

namespace engine {
namespace {

// In height, play spans 250 to 350, volume 180 to 220 and the list -100 to 100. Unscrolled, "row"
// lies at 0 to 100 and "hidden row" at -300 to -200, below the list's clip. The content is 1000
// high in a window of 200, so the list scrolls as far as 800.
constexpr const char* screen = R"(
<object name="screen">
  <Canvas/><Box/>
  <object name="play"><Box size="200,100" offset="0,300"/><Button/></object>
  <object name="volume"><Box size="200,40" offset="0,200"/><Slider highest="10" whole="true"/></object>
  <object name="list">
    <Box size="300,200"/><ScrollView/><ClipArea/>
    <object name="content">
      <Box anchors="top" pivot="0.5,1" size="300,1000"/>
      <object name="row"><Box anchors="top" pivot="0.5,1" size="300,100"/><Button/></object>
      <object name="hidden row"><Box anchors="top" pivot="0.5,1" offset="0,-300" size="300,100"/><Button/></object>
    </object>
  </object>
</object>)";

class TouchesTest : public testing::Test {
  protected:
    World world;
    Interface& ui = world.Get<Interface>();
    Object& root = Template::Define("tests/touches", screen).Create();
    int taps = 0;

    void SetUp() override { world.Frame(); }

    template <class T>
    T& Get(const char* name) {
        return root.FindDescendant(name)->Get<T>();
    }
    static Vec2 At(float x, float y) { return Vec2(x, y) * Canvas::pixel; }  // design pixels from the centre
    // Goes in ten steps with a frame after each and lifts without a rest, so a list may still be
    // moving afterwards.
    void Swipe(Vec2 from, Vec2 to) {
        ui.touches.Press(0, from);
        for (int i = 1; i <= 10; ++i) {
            ui.touches.Move(0, Lerp(from, to, static_cast<float>(i) / 10));
            world.Frame();
        }
        ui.touches.Release(0, to);
    }
    void Tap(Vec2 place) {
        ui.touches.Press(0, place);
        world.Frame();
        ui.touches.Release(0, place);
    }
};

TEST_F(TouchesTest, ATapIsTheFingerUpWhereItWentDown) {
    Get<Button>("play").tapped.Add([&] { ++taps; });
    Tap(At(0, 300));
    EXPECT_EQ(taps, 1);
    EXPECT_FALSE(ui.touches.Press(0, At(0, 420)));  // beside it: the game's own finger
    // Coming up over the button is not enough if the finger went down elsewhere, and neither is
    // the reverse below.
    ui.touches.Release(0, At(0, 300));
    ui.touches.Press(0, At(0, 300));
    ui.touches.Release(0, At(0, 420));
    EXPECT_EQ(taps, 1);
}

TEST_F(TouchesTest, AnUnusableButtonTellsItsTapApart) {
    int refused = 0;
    Get<Button>("play").tapped.Add([&] { ++taps; });
    Get<Button>("play").tappedUnusable.Add([&] { ++refused; });
    // Set on the root, above the button: being unusable is handed down.
    root.Add<Group>().usable = false;
    Tap(At(0, 300));
    EXPECT_EQ(taps, 0);
    EXPECT_EQ(refused, 1);
}

TEST_F(TouchesTest, OfSeveralTogglesOneIsOn) {
    Object& row = Template::Define("tests/toggles", R"(
        <object name="row"><Box/><ToggleGroup/>
          <object name="a"><Box/><Toggle on="true"/></object><object name="b"><Box/><Toggle/></object></object>)")
                      .Create(&root);
    auto &a = Get<Toggle>("a"), &b = Get<Toggle>("b");
    std::string told;
    a.changed.Add([&](bool on) { told += on ? "A" : "a"; });
    b.changed.Add([&](bool on) { told += on ? "B" : "b"; });
    b.Tap();
    // The one that goes off is told before the one that comes on.
    EXPECT_EQ(told, "aB");
    b.Tap();  // one has to be
    EXPECT_EQ(row.Get<ToggleGroup>().Current(), &b);
    // Silent means that no listener is called; the group still switches the other one off.
    a.SetSilently(true);
    EXPECT_EQ(told, "aB");
    EXPECT_FALSE(b.IsOn());
    row.Get<ToggleGroup>().canBeNone = true;
    a.Tap();
    EXPECT_EQ(row.Get<ToggleGroup>().Current(), nullptr);
}

TEST_F(TouchesTest, AButtonGivesWayWithinAFrameAndSpringsBack) {
    Object& button = *root.FindDescendant("play");
    ui.touches.Press(0, At(0, 300));
    world.Frame();
    EXPECT_LT(button.LocalScale().x, 0.98f);
    ui.touches.Release(0, At(0, 300));
    for (int i = 0; i < 60; ++i) world.Frame();
    EXPECT_EQ(button.LocalScale(), Vec2(1, 1));

    // The button is caught at a tenth of its size and set to full size after the release.
    // Springing back must end at 1, not at the scale it had when it was pressed.
    button.SetLocalScale(0.1f);  // it is just coming, and what the tap does ends that
    ui.touches.Press(0, At(0, 300));
    world.Frame();
    ui.touches.Release(0, At(0, 300));
    button.SetLocalScale(1);
    for (int i = 0; i < 60; ++i) world.Frame();
    EXPECT_EQ(button.LocalScale(), Vec2(1, 1));
}

TEST_F(TouchesTest, AListScrollsFromAButtonInItWithoutTappingIt) {
    Get<Button>("row").tapped.Add([&] { ++taps; });
    ScrollView& list = Get<ScrollView>("list");
    Tap(At(0, 60));
    EXPECT_EQ(taps, 1);
    Swipe(At(0, 60), At(0, 210));
    EXPECT_EQ(taps, 1);
    // Less than the 150 of the swipe is asked for, as the list need not follow from the first
    // pixel.
    EXPECT_GT(list.Scrolled().y, 100);
    list.SetNormalised({0, 0});
    EXPECT_EQ(list.Scrolled().y, 800);
    // The swipe may have left the list with some speed. Having been put somewhere by code, it must
    // not drift on.
    for (int i = 0; i < 200; ++i) world.Frame();
    EXPECT_EQ(list.Scrolled().y, 800);
}

TEST_F(TouchesTest, WhatOnlyShowsSomethingLetsAListScroll) {
    ScrollView& list = Get<ScrollView>("list");
    Object& bar = Template::Define("tests/bar", "<object name='bar'><Box/><Slider usable='false'/></object>")
                      .Create(root.FindDescendant("row"));
    world.Frame();
    // The finger goes down on the unusable slider, which lets it through to the list and keeps its
    // value.
    Swipe(At(0, 60), At(0, 210));
    EXPECT_GT(list.Scrolled().y, 100);
    EXPECT_EQ(bar.Get<Slider>().Value(), 0);
    list.Scroll({});
    list.usable = false;
    Swipe(At(0, 60), At(0, 210));
    EXPECT_EQ(list.Scrolled().y, 0) << "it is moved by code only";
}

TEST_F(TouchesTest, WhatIsHeldForLongDoesNotScrollItsList) {
    int held = 0;
    Get<Button>("row").longPressed.Add([&] { ++held; });
    ui.touches.Press(0, At(0, 60));
    for (int i = 0; i < 40; ++i) world.Frame();
    EXPECT_EQ(held, 1);
    // The 140 upwards would scroll the list, had the long press not claimed the finger.
    ui.touches.Move(0, At(0, 200));
    EXPECT_EQ(Get<ScrollView>("list").Scrolled().y, 0);
    ui.touches.Release(0, At(0, 200));
}

TEST_F(TouchesTest, AButtonIsTappedAtItsVeryEdge) {
    Get<Button>("play").tapped.Add([&] { ++taps; });
    ui.touches.Press(0, At(99, 300));
    // Pressed, the button is below 0.98 of its size, so its edge has come in from 100 to less than
    // 98 and the finger at 99 is outside what is drawn. It still has to count as a tap.
    for (int i = 0; i < 10; ++i) world.Frame();  // it shrinks under the finger
    ui.touches.Release(0, At(99, 300));
    EXPECT_EQ(taps, 1);
}

TEST_F(TouchesTest, AListCanShowOneOfItsRows) {
    ScrollView& list = Get<ScrollView>("list");
    list.ShowAtTop(Get<Box>("hidden row"), 10);
    // The row begins 300 below the top of the content, and 10 are left free above it. For the
    // first row that would be -10, which is held at 0.
    EXPECT_EQ(list.Scrolled().y, 290);
    list.ShowAtTop(Get<Box>("row"), 10);
    EXPECT_EQ(list.Scrolled().y, 0) << "there is nothing above the first";
}

TEST_F(TouchesTest, AListPulledPastItsEndSpringsBackAndSaysSo) {
    Vec2 pulled;
    Get<ScrollView>("list").pulledPastEnd.Add([&](Vec2 by) { pulled = by; });
    Swipe(At(0, 60), At(0, -90));
    // At the top already, the list is pulled 150 further down. The listener keeps the last
    // distance it was told, negative for downwards.
    EXPECT_LT(pulled.y, -40);
    for (int i = 0; i < 120; ++i) world.Frame();
    EXPECT_EQ(Get<ScrollView>("list").Scrolled().y, 0);
}

TEST_F(TouchesTest, WhatIsClippedAwayIsNotTouched) {
    EXPECT_EQ(ui.Under(At(0, 60)), root.FindDescendant("row"));
    EXPECT_EQ(ui.Under(At(0, -250)), nullptr);  // where the hidden row would be
}

TEST_F(TouchesTest, WhatIsScaledToNothingIsNotTouched) {
    Get<Button>("play").tapped.Add([&] { ++taps; });
    Object& above =
        Template::Define("tests/ribbon", "<object name='ribbon'><Box/><ImageView/></object>").Create(&root);
    world.Frame();
    // Full size comes first: the ribbon must swallow that tap, so the count is still 0 when the
    // scale of nothing lets the second one through.
    for (const float scale : {1.0f, 0.0f}) {
        above.SetLocalScale(scale);
        above.Get<Box>().SetOffset({0, 300});
        world.Frame();
        Tap(At(0, 300));
        EXPECT_EQ(taps, scale > 0 ? 0 : 1);
    }
}

TEST_F(TouchesTest, ASliderFollowsTheFinger) {
    Slider& volume = Get<Slider>("volume");
    std::vector<float> told;
    volume.changed.Add([&](float value) { told.push_back(value); });
    // The middle of the slider is the middle of its range from 0 to 10.
    Tap(At(0, 200));
    volume.SetSilently(2);
    EXPECT_EQ(told, (std::vector<float>{5}));
    // Ends 300 beyond the slider's right edge, so the value has to stop at the highest.
    Swipe(At(0, 200), At(400, 200));
    EXPECT_EQ(volume.Value(), 10);
}

TEST_F(TouchesTest, ElementsMayGoAwayWhileTheyAreTouched) {
    Button& play = Get<Button>("play");
    play.tapped.Add([&] { ++taps; });
    ui.touches.Press(0, At(0, 300));
    // Move and Release arrive for a finger whose button no longer exists; they must neither reach
    // it nor count as a tap.
    play.GetObject().Destroy();
    world.Frame();
    ui.touches.Move(0, At(0, 310));
    ui.touches.Release(0, At(0, 310));
    EXPECT_EQ(taps, 0);
}

TEST_F(TouchesTest, AFingerIsFreeAgainOnceWhatItTouchedHasGone) {
    ui.touches.Press(0, At(0, 300));
    EXPECT_TRUE(ui.IsTaken(0));
    Get<Button>("play").GetObject().SetActive(false);
    // Checked without a frame in between: the finger is free at once.
    EXPECT_FALSE(ui.IsTaken(0));
}

TEST_F(TouchesTest, CanvasesFitTheSafeArea) {
    ui.SetScreen({{-384, -825}, {384, 875}}, {{-384, -775}, {384, 775}});
    world.Frame();
    const Box& box = root.Get<Box>();
    EXPECT_EQ(box.Size(), Vec2(768, 1550));
    EXPECT_EQ(box.GetObject().Position(), Vec2());
    root.Get<Canvas>().UpdateTopBottomAnchor(0, 136.5f);  // a banner takes a tenth of the screen
    // The banner takes 170, a tenth of the 1700 between -825 and 875. Taken off at the bottom, it
    // moves the middle up by half of that, 85.
    EXPECT_NEAR(box.Extra().y, 1550 - 170, 0.01f);
    EXPECT_NEAR(box.GetObject().Position().y, 85 * Canvas::pixel, 1e-4);
    root.Get<Canvas>().UpdateTopBottomAnchor(0, 0);
    root.Get<Canvas>().wholeScreen = true;
    ui.SetScreen({{-384, -825}, {384, 876}}, {{-384, -775}, {384, 775}});
    // The whole screen now counts and not the safe area, and its middle is (876 - 825) / 2. No
    // frame is run, so SetScreen has to take effect directly.
    EXPECT_NEAR(box.GetObject().Position().y, 25.5 * Canvas::pixel, 1e-5);
}

}  // namespace
}  // namespace engine
