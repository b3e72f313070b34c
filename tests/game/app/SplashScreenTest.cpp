/*
 * Plays the splash scene once for a new player and once for a returning one, and checks which
 * scene follows and which objects outlive it. The first-session preference, set before the scene
 * loads, decides both the bar on the picture and the scene that comes next.
 */
#include "game/app/SplashScreen.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Scenes.h"
#include "game/core/Lasting.h"
#include "game/core/Names.h"

namespace game {
namespace {

TEST(SplashScreenTest, LeadsThroughTheLoginAndLeavesNothingButWhatLasts) {
    const std::string folder = testing::TempDir() + "splash";
    std::filesystem::remove_all(folder);
    DataFolder::Use(folder);
    for (const bool wasHereBefore : {false, true}) {
        World world;
        Preferences::Current().Set(Preference::firstSession, wasHereBefore ? 1 : 0);
        // Runs frames until realNow has moved on by the given seconds, so the number of frames
        // depends on the step of the clock.
        const auto play = [&](double seconds) {
            for (const double end = world.time.realNow + seconds; world.time.realNow < end;)
                world.Frame(false);
        };
        Scenes::Current().Load(SceneName::splash);
        play(0.3);
        const Ref<Object> picture = world.Scene().FindDescendant("picture");
        ASSERT_TRUE(picture);
        EXPECT_EQ(picture->FindDescendant("bar")->IsActive(), wasHereBefore);
        play(3);
        EXPECT_EQ(Scenes::Current().Name(), wasHereBefore ? SceneName::login : SceneName::gamePlayTutorial);
        // The Ref was taken before the scene changed and tests false once its object is gone.
        EXPECT_FALSE(picture) << "it still covers the login";
        for (const char* lasting : {"application", "ui/popups", "ui/scene-loader"})
            EXPECT_TRUE(LastingObjects::Find(lasting)) << lasting;
    }
}

}  // namespace
}  // namespace game
