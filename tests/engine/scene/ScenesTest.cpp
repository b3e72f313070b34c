/*
 * Checks how one scene takes the place of another, whether it comes from a file or from code. The
 * fixture writes its scene and template into an asset folder, asks for a scene by name, and runs
 * frames until loading is over. Components log their creation and end into a shared list, which
 * shows that the old scene is gone before the new one is built.
 */
#include "engine/scene/Scenes.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "tests/engine/AssetFolder.h"

namespace engine {
namespace {

std::vector<std::string> calls;

class Herald : public Component {
    COMPONENT(Herald, Component)
  public:
    // Filled from the object's child of that name; the log line shows that references are bound
    // before OnCreated runs.
    Ref<Object> crown;
    void OnCreated() override {
        calls.push_back(GetObject().name + (crown ? " created with its crown" : " created"));
    }
    void OnDestroyed() override { calls.push_back(GetObject().name + " destroyed"); }
};
DESCRIBE(Herald) { AUTHORED(crown); }

SCENE(ScenesTestInCode) { Object::Create("made", &scene).Add<Herald>(); }

class ScenesTest : public testing::Test {
  protected:
    World world;
    Scenes& scenes = Scenes::Current();
    AssetFolder assets{{
        {"templates/scenestest/king.xml", R"(<object name="king"><Herald/></object>)"},
        {"scenes/throne.xml", R"(
            <object name="throne">
              <template path="scenestest/king"><object name="crown"/></template>
              <object name="queen"><Herald/></object>
            </object>)"},
    }};

    void SetUp() override { calls.clear(); }
    // Progress may stand still but not fall, and it ends at 1 even for a scene that does not
    // exist. The limit of 100 frames keeps a stuck load from hanging the test.
    int FramesUntilLoaded(std::string name) {
        scenes.Load(std::move(name));
        int frames = 0;
        for (float last = 0; scenes.IsLoading() && frames < 100; ++frames) {
            EXPECT_GE(scenes.Progress(), last);
            last = scenes.Progress();
            world.Frame();
        }
        EXPECT_EQ(scenes.Progress(), 1);
        return frames;
    }
};

TEST_F(ScenesTest, TheOldOneIsGoneBeforeTheNewOneIsCreated) {
    Object::Create("jester").Add<Herald>();
    Object::Create("fool", &world.Lasting()).Add<Herald>();
    const int frames = FramesUntilLoaded("throne");
    using List = std::vector<std::string>;
    // The fool is missing among the destroyed because it lives under Lasting, outside the scene.
    EXPECT_EQ(calls, (List{"jester created", "fool created", "jester destroyed",
                           "king created with its crown", "queen created"}));
    EXPECT_EQ(scenes.Name(), "throne");
    EXPECT_EQ(world.Scene().name, "throne");
    EXPECT_EQ(FramesUntilLoaded("throne"), frames);  // whatever the disk does

    calls.clear();
    FramesUntilLoaded("ScenesTestInCode");
    EXPECT_EQ(calls, (List{"king destroyed", "queen destroyed", "made created"}));
}

TEST_F(ScenesTest, AnUnknownOneLeavesTheOldOneAndALaterOneTakesThePlaceOfTheFirst) {
    LogCapture log;
    Object::Create("jester").Add<Herald>();
    FramesUntilLoaded("nowhere");
    EXPECT_TRUE(log.Has("there is no scene nowhere"));
    EXPECT_TRUE(world.Scene().FindChild("jester"));
    scenes.Load("throne");
    FramesUntilLoaded("ScenesTestInCode");
    // Gives the replaced load of "throne" time to turn up late, which it must not.
    for (int i = 0; i < 9; ++i) world.Frame();
    EXPECT_EQ(scenes.Name(), "ScenesTestInCode");
    EXPECT_TRUE(world.Scene().FindChild("made"));
}

}  // namespace
}  // namespace engine
