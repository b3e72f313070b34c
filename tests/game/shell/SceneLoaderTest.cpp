/*
 * Follows a scene change through the loader: the curtain closes, the scene is swapped behind it,
 * and the curtain opens again. A condition given to LoadLevel holds back the swap, while one
 * registered by the new scene holds back the opening. Two small scenes made here stand at either
 * end of a change.
 */
#include "game/shell/SceneLoader.h"

#include <gtest/gtest.h>

#include "engine/scene/Scenes.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"

namespace game {
namespace {

// Outside the fixture because the scene builds its component without access to it; the fixture's
// constructor resets it, or one test's value would reach the next.
bool canShow = false;

class Landing final : public Component {
    COMPONENT(Landing, Component)
  public:
    void OnCreated() override {
        SceneLoader::Instance().KeepCurtainUntil(this, [] { return canShow; });
    }
};
DESCRIBE(Landing) {}

SCENE(testField) {}
SCENE(testLanding) { Object::Create("root", &scene).Add<Landing>(); }

class SceneLoaderTest : public testing::Test {
  protected:
    SceneLoaderTest() { canShow = false; }
    void Play(double seconds) {
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    const std::string& Shown() { return Scenes::Current().Name(); }

    World world;
    SceneLoader& loader = SceneLoader::Instance();
};

TEST_F(SceneLoaderTest, TheCurtainHidesTheChange) {
    const Hold open = BackKey::Does([] {});
    PopupManager::Instance().CreatePopupMessage("a", "b");
    world.time.scale = 0;
    float took = 0;
    loader.onArrived.Add([&](float seconds) { took = seconds; });
    EXPECT_FALSE(loader.IsLoading());
    // Back key entries and popups go at once, before any frame runs, while the scene changes only
    // between 0.1 and 0.6 seconds later.
    loader.LoadLevel("testField");
    EXPECT_TRUE(loader.IsLoading());
    EXPECT_FALSE(open);
    EXPECT_TRUE(PopupManager::Instance().PopupsActive().empty());
    Play(0.1);
    EXPECT_EQ(Shown(), "") << "not before it is covered";
    Play(0.5);
    EXPECT_EQ(Shown(), "testField");
    EXPECT_TRUE(loader.IsLoading());
    EXPECT_FALSE(loader.GetObject().FindDescendant("tip")->Get<Label>().Text().empty());
    Play(1.5);
    EXPECT_FALSE(loader.IsLoading());
    EXPECT_NEAR(took, 1.7f, 0.2f);
}

TEST_F(SceneLoaderTest, ANewSceneCanKeepTheCurtain) {
    loader.LoadLevel("testLanding");
    // Far longer than the two seconds or so of a plain change, so only the component's condition
    // can still be keeping the curtain.
    Play(5);
    EXPECT_EQ(Shown(), "testLanding");
    EXPECT_TRUE(loader.IsLoading());
    canShow = true;
    Play(0.6);
    EXPECT_FALSE(loader.IsLoading());
}

TEST_F(SceneLoaderTest, ANewChangeGivesUpOneThatStillWaits) {
    loader.LoadLevel("testLanding", [] { return false; });
    Play(3);
    EXPECT_EQ(Shown(), "") << "the score has not been answered";
    loader.LoadLevel("testField");
    Play(3);
    EXPECT_EQ(Shown(), "testField");
    EXPECT_FALSE(loader.IsLoading());
    // Waits once more to show that the abandoned change does not come back.
    Play(3);
    EXPECT_EQ(Shown(), "testField");
}

TEST_F(SceneLoaderTest, AMissingSceneLeavesThePlayerWhereHeIs) {
    loader.LoadLevel("testField");
    Play(3);
    LogCapture log;
    loader.LoadLevel("testNowhere");
    Play(3);
    EXPECT_EQ(Shown(), "testField");
    EXPECT_FALSE(loader.IsLoading());
}

}  // namespace
}  // namespace game
