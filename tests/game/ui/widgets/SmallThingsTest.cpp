// What moves, turns and goes by itself.

#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"
#include "game/ui/widgets/clocks/ClockController.h"
#include "game/ui/widgets/motion/LoopAnimation.h"
#include "game/waiting/widgets/AutoDisable.h"
#include "game/waiting/widgets/SpriteLocalize.h"
#include "game/waiting/widgets/UICanvasDragObject.h"
#include "tests/game/ui/widgets/WidgetTest.h"

namespace game {
namespace {

using SmallThingsTest = WidgetTest;

TEST_F(SmallThingsTest, AnIconHopsNowAndThenUntilItIsStopped) {
    Object& icon = MakeFrom(R"(
<object name="icon"><Animator clips="ui/hop"/><LoopAnimation animator="/" LoopInterval="2"/><object name="look"/></object>)");
    const Object& look = icon.Child(0);
    std::string seen;  // for each quarter of a second whether it is off the ground
    // Twenty looks a quarter of a second apart cover five seconds. The icon is up at 0.5 and 0.75,
    // then at 2.5 and 2.75, then at 4.5 and 4.75, which is the interval of 2 from LoopInterval.
    for (int i = 0; i < 20; ++i) {
        Play(0.25);
        seen += look.LocalPosition().y > 1 ? '^' : '_';
    }
    EXPECT_EQ(seen, "_^^______^^______^^_") << "every two seconds";
    // Brings the time to 6.6 seconds, which is 0.6 into the hop that begins at 6, so the icon is
    // stopped in the air.
    Play(1.6);
    EXPECT_GT(look.LocalPosition().y, 1);
    icon.Get<LoopAnimation>().ForceStop();
    // The first round runs before any further frame, so ForceStop itself has to put place and size
    // back. The rounds go on for three seconds, longer than the interval of two, so another hop
    // would be noticed.
    for (int i = 0; i < 30; ++i) {
        EXPECT_EQ(look.LocalPosition(), Vec2());
        EXPECT_EQ(look.LocalScale(), Vec2(1, 1));
        Play(0.1);
    }
}

TEST_F(SmallThingsTest, AHintGoesByItselfOnlyOnce) {
    Object& hint = MakeFrom("<object name='hint'><AutoDisable time='0.5'/></object>");
    Play(0.4);
    EXPECT_TRUE(hint.IsActive());
    Play(0.2);
    EXPECT_FALSE(hint.IsActive());
    // Once the time has run out it is used up: switched on again by hand, the hint stays for two
    // seconds, four times its own limit.
    hint.SetActive(true);
    Play(2);
    EXPECT_TRUE(hint.IsActive());
}

TEST_F(SmallThingsTest, ABubbleComesUpWithinItsArea) {
    Object& bubble = MakeFrom(R"(
<object name="bubble"><RandomBubblePosition leftBotPosition="-3,1" rightTopPosition="-1,2" delayRandom="0.2" randomLifeTime="0.4"/></object>)");
    std::vector<Vec2> places;
    for (int i = 0; i < 600; ++i) {
        world.Frame(false);
        // Frames in which the bubble is at half its size or less are passed over, so only places
        // where it can be seen well are judged.
        if (bubble.LocalScale().x <= 0.5f) continue;
        const Vec2 place = bubble.LocalPosition();
        EXPECT_TRUE((Rect{{-3, 1}, {-1, 2}}).Contains(place));
        // A bubble that stays where it is adds its place once, so the list counts moves and not
        // frames.
        if (places.empty() || places.back() != place) places.push_back(place);
    }
    EXPECT_GE(places.size(), 8u);
}

TEST_F(SmallThingsTest, ABarStaysLevelAndSparksFollowAGun) {
    Object& root = MakeFrom(R"(
<object name="ship">
  <object name="bar"><MaintainGlobalRotation/></object>
  <object name="sparks"><MaintainGlobalRotation targetTransform="/gun" angle="90"/></object>
  <object name="gun" angle="-30"/>
</object>)");
    // Turning the ship by 50 must leave the bar at 0. The gun, at -30 within the ship, then points
    // to 20 in the world, and the sparks add their own 90 to that, which makes 110.
    root.SetLocalAngle(50);
    world.Frame(false);
    EXPECT_NEAR(root.Child(0).Angle(), 0, 1e-3f);
    EXPECT_NEAR(root.Child(1).Angle(), 110, 1e-3f);
}

TEST_F(SmallThingsTest, AClocksHandComesRoundInEightTicks) {
    auto& clock = Make<ClockController>("ui/widgets/clock");
    const Object& needle = *clock.GetObject().FindChild("needle");
    clock.Tick();
    Play(0.5);
    EXPECT_NEAR(needle.LocalAngle(), -45, 0.01f);
    // With the first tick this makes eight of 45 degrees each. No frame runs in between, so every
    // tick has to add to where the hand is going and not to where it has got.
    for (int i = 0; i < 7; ++i) clock.Tick();  // faster than it can turn
    Play(0.5);
    // The remainder accepts a full turn whether the angle is kept as -360 or as 0.
    EXPECT_NEAR(std::remainder(needle.LocalAngle(), 360.0f), 0, 0.01f);
}

TEST_F(SmallThingsTest, WhatIsCarriedIsDroppedWithItsScreen) {
    auto& layer = Make<UICanvasDragObject>("waiting/widgets/drag-surface");
    const auto& item =
        MakeFrom(R"(<object name="item"><Box/><ImageView picture="items/gem"/></object>)").Get<ImageView>();
    const Object& carried = *layer.GetObject().FindChild("picture");
    // The finger goes down on the item and is never lifted, so the picture can only vanish because
    // its layer was switched off.
    world.Get<Input>().Down(0, item.Position());
    Play(0.05);
    UICanvasDragObject::PickUp(item);
    EXPECT_TRUE(carried.IsActive());
    layer.GetObject().SetActive(false);
    // The layer is switched on again before the check, since what was carried must not come back
    // with it.
    layer.GetObject().SetActive(true);
    Play(0.05);
    EXPECT_FALSE(carried.IsActive());
}

TEST_F(SmallThingsTest, APictureWithWordsFollowsTheLanguage) {
    const auto& shown = MakeFrom(R"(
<object name="sign"><Box/><ImageView/><SpriteLocalize spriteEnglish="items/star" spriteVietnamese="items/heart"/></object>)")
                            .Get<ImageView>();
    // Vietnamese has a picture of its own, while Japanese has none here and has to fall back to
    // the English one. No frame is played after the switch, so the picture must change within
    // SetLanguage.
    for (const auto& [language, name] : {std::pair("vi", "items/heart"), {"ja", "items/star"}}) {
        Texts::SetLanguage(language);
        EXPECT_EQ(shown.Shown()->name, name);
    }
    // The language is set for the whole program and not for this world, so it is put back for the
    // tests that follow.
    Texts::SetLanguage("en");
}

}  // namespace
}  // namespace game
