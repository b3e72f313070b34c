/*
 * Checks what surrounds a fight: the scrolling sky, the mapping of positions to the screen, and
 * the camera's shake. The sky tests install a background first and then run the world frame by
 * frame, because the sky only moves and changes while frames pass. The mapping test needs no sky;
 * it builds its own world, window and renderer for each screen size. The shake test runs with the
 * world's time scale at zero, so a shake has to advance by something other than game time.
 */
#include "engine/draw/Renderer.h"
#include "engine/input/Window.h"
#include "game/fight/combat/FightArea.h"
#include "game/fight/combat/sky/BackgroundManager.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

// Members are initialised in the order they stand, so sky has to stay above layer, which is looked
// up inside it. The lookup is dereferenced at once and needs an object of that name in the
// template.
struct Scenery : GunRange {
    BackgroundManager& sky = Make<BackgroundManager>(R"(<template path="backgrounds/sky" name="sky"/>)");
    Object& layer = *sky.GetObject().FindDescendant("near clouds");
};

TEST_F(Scenery, PassesForEver) {
    sky.Install(sky.Draw(BackgroundManager::TypeBackground::Begin));
    for (const float speed : {0.0f, 1.5f}) {
        // The first round leaves the speed as Install set it; only the second, with 1.5, changes
        // it.
        if (speed > 0) sky.SetSpeedWhenAfterFightBoss(speed);
        for (int i = 0; i < 300; ++i) {
            world.Frame(false);
            // Both start beyond where a tile is expected, so the first tile replaces them.
            float highest = -99, lowest = 99;
            for (size_t tile = 0; tile < layer.ChildCount(); ++tile) {
                highest = std::max(highest, layer.Child(tile).Position().y);
                lowest = std::min(lowest, layer.Child(tile).Position().y);
            }
            ASSERT_GT(highest, BattleArea().max.y - 1.5f);
            // Tiles lie 2.9 units apart, so n of them span n - 1 gaps: four tiles give 8.7. A tile
            // moved to the top too early or too late changes the span by more than the 0.3
            // allowed.
            ASSERT_NEAR(highest - lowest, 2.9f * static_cast<float>(layer.ChildCount() - 1), 0.3f) << "a gap";
        }
    }
    EXPECT_EQ(sky.GetObject().FindDescendant("tiles")->Get<BackgroundController>().currentSpeed, 10);
    // Far more than the layer can shift. Half of 6.6 - 5.76 is 0.42, the offset at which the edge
    // of something 6.6 wide meets the edge of a view 5.76 wide.
    sky.SetSpeedAtHorizontalAgain(-500);
    const Object& tiles = *sky.GetObject().FindDescendant("tiles");
    EXPECT_NEAR(tiles.Position().x, (6.6f - 5.76f) / 2, 0.001f) << "its edge stays at that of the view";
}

TEST_F(Scenery, ChangesOnceForTheLastOfTwoRequests) {
    sky.Install(sky.Draw(BackgroundManager::TypeBackground::Begin));
    std::string heard;
    const auto hear = [&](const char* what) {
        // This is no coroutine: it writes as soon as it is called and hands back an empty Routine,
        // so heard shows when the sky made the call.
        return [&heard, what]() -> Routine {
            heard += what;
            return {};
        };
    };
    sky.SetUpChangeBackground(sky.Draw(BackgroundManager::TypeBackground::Advance), hear("first "));
    Pass(1);
    // Comes while the first change is still under way and replaces it, which is why "first " never
    // appears in heard.
    const Routine change = sky.SetUpChangeBackground(sky.Draw(BackgroundManager::TypeBackground::Hell),
                                                     hear("covered "), hear("seen "));
    Pass(2.2);
    EXPECT_EQ(heard, "covered ");
    Pass(2.2);
    EXPECT_EQ(heard, "covered seen ");
    EXPECT_FALSE(change);
    EXPECT_FALSE(sky.GetObject().FindDescendant("clouds")->IsActive());
}

// What is written for one screen is right on all.
TEST(FightAreaTest, FitsEveryScreen) {
    for (const auto& [width, height] : {std::pair(144, 256), {120, 260}, {192, 256}, {400, 200}}) {
        const World world;
        Window window{{.width = width, .height = height, .waitsForDisplay = false}};
        // Not used by name, but built with its window before the areas are read, and anew for each
        // size.
        const Renderer renderer{window};
        const Rect view = BattleArea(), fight = FightArea();
        EXPECT_LT(fight.max.y, view.max.y);
        const Vec2 highest = OnThisScreen({2, 3.6f});
        EXPECT_NEAR(highest.y, fight.max.y - 1, 0.01f) << width;
        EXPECT_TRUE(fight.Contains(highest)) << width;
        // One point beyond each side of the view. They must stay outside on narrow and wide
        // screens alike, or things meant to wait unseen would show.
        for (const Vec2 outside : {Vec2(-3.4f, 2), Vec2(3.4f, 2), Vec2(0, 5.6f), Vec2(1, -5.6f)})
            EXPECT_FALSE(view.Contains(OnThisScreen(outside)))
                << width << ": " << outside.x << "," << outside.y;
        EXPECT_EQ(OnThisScreen({}), Vec2());
    }
}

TEST_F(Scenery, AShakeEndsAlsoWhereNothingMayShake) {
    for (const bool canShake : {true, false}) {
        auto& camera = Object::Create("camera").Add<ShakeController>();
        camera.canShake = canShake;
        world.time.scale = 0;
        camera.SetUpShakeWorldPoint(0.5f, 0.2f);
        // The first argument is how long, the second how strong. Had this one been taken, the
        // shake would still be running after the twelve frames below.
        camera.SetUpShakeWorldPoint(9, 0.1f);  // weaker: ignored
        bool hasMoved = false;
        const auto frames = [&](int count) {
            // The position is looked at in the loop's step, so after each frame. It has to be
            // remembered, since the camera is back at zero when the shake ends.
            for (int i = 0; i < count; ++i, hasMoved |= !(camera.Position() == Vec2())) world.Frame(false);
        };
        frames(8);
        EXPECT_TRUE(camera.IsShaking());
        frames(4);
        EXPECT_FALSE(camera.IsShaking());
        EXPECT_EQ(hasMoved, canShake);
        EXPECT_EQ(camera.Position(), Vec2());
        camera.SetUpShakeWorldPoint(ShakeController::forever, 0.2f);
        frames(200);
        EXPECT_TRUE(camera.IsShaking());
        camera.SetUpStopShake();
        frames(10);
        EXPECT_FALSE(camera.IsShaking());
    }
}

}  // namespace game
