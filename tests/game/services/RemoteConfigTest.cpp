/*
 * Feeds settings to RemoteConfig and checks what its typed readers return. Hear writes an answer
 * to a file in a temporary data folder, has it fetched and lets two frames pass, after which the
 * tests read values, numbers and records by key. The banner test skips the fetch and sets its keys
 * directly.
 */
#include "game/services/RemoteConfig.h"

#include <gtest/gtest.h>

#include "engine/files/DataFolder.h"
#include "game/services/RotatingBanners.h"

namespace game {
namespace {

// Read from a setting whose value is itself JSON text, so the field must be named like the key in
// that text.
struct Version {
    std::string newestVersion;
    FIELDS(Version, newestVersion)
};

class RemoteConfigTest : public testing::Test {
  protected:
    RemoteConfigTest() { DataFolder::Use(testing::TempDir() + "remote"); }
    // The file would otherwise still lie in the shared folder when the next test expects defaults.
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
    // A key may have an empty default, and a blank at the end of a key is part of it.
    EXPECT_EQ(RemoteConfig::Value("ValueMetaEvent21"), "");
    EXPECT_EQ(RemoteConfig::Value("interstitialCountToPopupMonthlyCard "), "0");  // with a blank
    EXPECT_FALSE(RemoteConfig::Record<Version>("version_android"));

    int loaded = 0;
    RemoteConfig::Current().onLoaded.Add([&] { ++loaded; });
    // Keys that the answer doesn't mention keep their defaults, so the gold multiplier is still
    // 1.2 afterwards.
    Hear(R"({"ReviveCountdownTime": "9", "version_android": "{\"newestVersion\":\"41\"}"})");
    EXPECT_EQ(RemoteConfig::Int("ReviveCountdownTime"), 9);
    EXPECT_EQ(RemoteConfig::Record<Version>("version_android")->newestVersion, "41");
    EXPECT_EQ(RemoteConfig::Float("gold_drop_multiplier"), 1.2f);
    EXPECT_EQ(loaded, 1);
}

TEST_F(RemoteConfigTest, NonsenseCountsAsTheDefault) {
    // A value that can't be read as a number gives the default 7 and a log entry naming the key.
    // Broken JSON inside a value gives no record.
    Hear(R"({"ReviveCountdownTime": "soon", "version_android": "[1"})");
    EXPECT_EQ(RemoteConfig::Int("ReviveCountdownTime"), 7);
    EXPECT_FALSE(RemoteConfig::Record<Version>("version_android"));
    EXPECT_TRUE(log.Has("ReviveCountdownTime"));
    Hear("not even JSON");
    // An answer that can't be read still ends the loading.
    EXPECT_TRUE(RemoteConfig::Current().IsLoaded());
    EXPECT_EQ(RemoteConfig::Int("ReviveCountdownTime"), 7);
}

TEST_F(RemoteConfigTest, BannersSellPetsForAWhile) {
    auto& remote = RemoteConfig::Current();
    remote.Set("Rotating_Banner_02",
               R"({"bannerId": "b2", "timeStart": "2026-12-20 08:00:00", "expiredDays": 7,
        "priceX10": 900, "droprate5": 1.5, "listDrones": [{"drone_id": 3, "custom_weight": 2, "rarity": 5,
        "show_on_banner": true}, {"drone_id": 1}]})");
    // This one can't be parsed and is left out, so slots 02 and 07 become banners 0 and 1.
    remote.Set("Rotating_Banner_04", "{broken");
    remote.Set("Rotating_Banner_07", R"({"bannerId": "b7", "timeStart": "soon"})");
    const auto banners = ReadRotatingBanners();
    ASSERT_EQ(banners.size(), 2u);
    EXPECT_EQ(banners[0].startTime, DateTime(2026, 12, 20, 8, 0, 0));
    EXPECT_EQ(banners[0].priceX10, 900);
    EXPECT_EQ(banners[0].rateRarity5, 1.5f);
    // Both pets belong to the banner, but the one without show_on_banner isn't among those
    // displayed.
    EXPECT_EQ(banners[0].listDronesBanner.size(), 2u);
    ASSERT_EQ(banners[0].listDronesBannerWillShow.size(), 1u);
    EXPECT_EQ(banners[0].listDronesBannerWillShow[0].droneId, PetType{3});
    // A start time that can't be read doesn't cost the banner its place; it gets the default date.
    EXPECT_EQ(banners[1].startTime, DateTime());
}

}  // namespace
}  // namespace game
