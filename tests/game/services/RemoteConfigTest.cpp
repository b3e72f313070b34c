#include "game/services/RemoteConfig.h"

#include <gtest/gtest.h>

#include "engine/files/DataFolder.h"

namespace game {
namespace {

struct Version {
    std::string newestVersion;
    FIELDS(Version, newestVersion)
};

class RemoteConfigTest : public testing::Test {
  protected:
    RemoteConfigTest() { DataFolder::Use(testing::TempDir() + "remote"); }
    ~RemoteConfigTest() override { DataFolder::Remove("remoteConfig.json"); }
    void Hear(const std::string& json) {
        DataFolder::Write("remoteConfig.json", json);
        RemoteConfig::Current().Fetch();
        world.Frame(false);
        world.Frame(false);
    }
    LogCapture log;
    World world;
};

TEST_F(RemoteConfigTest, DefaultsHoldUntilSomethingElseIsHeard) {
    EXPECT_EQ(RemoteConfig::Value("ReviveCountdownTime"), "7");
    EXPECT_EQ(RemoteConfig::Float("gold_drop_multiplier"), 1.2f);
    EXPECT_EQ(RemoteConfig::Value("ValueMetaEvent21"), "");
    EXPECT_EQ(RemoteConfig::Value("interstitialCountToPopupMonthlyCard "), "0");  // with a blank
    EXPECT_FALSE(RemoteConfig::Record<Version>("version_android"));

    int loaded = 0;
    RemoteConfig::Current().onLoaded.Add([&] { ++loaded; });
    Hear(R"({"ReviveCountdownTime": "9", "version_android": "{\"newestVersion\":\"41\"}"})");
    EXPECT_EQ(RemoteConfig::Int("ReviveCountdownTime"), 9);
    EXPECT_EQ(RemoteConfig::Record<Version>("version_android")->newestVersion, "41");
    EXPECT_EQ(RemoteConfig::Float("gold_drop_multiplier"), 1.2f);
    EXPECT_EQ(loaded, 1);
}

TEST_F(RemoteConfigTest, NonsenseCountsAsTheDefault) {
    Hear(R"({"ReviveCountdownTime": "soon", "version_android": "[1"})");
    EXPECT_EQ(RemoteConfig::Int("ReviveCountdownTime"), 7);
    EXPECT_FALSE(RemoteConfig::Record<Version>("version_android"));
    EXPECT_TRUE(log.Has("ReviveCountdownTime"));
    Hear("not even JSON");
    EXPECT_TRUE(RemoteConfig::Current().IsLoaded());
    EXPECT_EQ(RemoteConfig::Int("ReviveCountdownTime"), 7);
}

}  // namespace
}  // namespace game
