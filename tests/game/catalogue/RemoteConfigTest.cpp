/*
 * Checks how values from outside replace the built-in ones. They arrive through Hear, as a fetched
 * file, or through Set, one key at a time, and RemoteConfig::Get then builds a typed config from
 * them. What can't be read or is out of bounds gives the default instead, and for numbers the log
 * names the key.
 */
#include "game/catalogue/remote/RemoteConfig.h"

#include <gtest/gtest.h>

#include "engine/files/DataFolder.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/remote/AdsConfig.h"
#include "game/catalogue/remote/ApplicationConfig.h"
#include "game/catalogue/remote/BattleConfig.h"
#include "game/catalogue/remote/RunConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/catalogue/remote/VideoConfig.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/RotatingBanners.h"

namespace game {
namespace {

class RemoteConfigTest : public testing::Test {
  protected:
    // The file lives in a folder for tests and is removed after each one, so that nothing heard in
    // one test reaches the next.
    RemoteConfigTest() { DataFolder::Use(testing::TempDir() + "remote"); }
    ~RemoteConfigTest() override { DataFolder::Remove("remoteConfig.json"); }
    // Plays the part of the server: writes the answer, starts fetching, and runs two frames so
    // that it can arrive before the test reads any value.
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
    const auto videos = &RemoteConfig::Get<VideoConfig>;
    const auto version = [] { return RemoteConfig::Get<ApplicationConfig>().version; };
    EXPECT_EQ(videos().secondsToRevive, 7);
    EXPECT_TRUE(videos().canRevive);
    EXPECT_FALSE(version());

    int loaded = 0;
    RemoteConfig::Current().onLoaded.Add([&] { ++loaded; });
    // Numbers and switches come as strings, and version_android is JSON packed into a string, so
    // it is parsed a second time.
    Hear(
        R"({"ReviveCountdownTime": "9.5", "view_ads_revive": "0", "interstitialCountToPopupMonthlyCard ": "4",
        "version_android": "{\"newestVersion\":\"41\"}"})");
    EXPECT_EQ(videos().secondsToRevive, 9.5f);
    EXPECT_FALSE(videos().canRevive);
    EXPECT_EQ(version()->newestVersion, "41");
    EXPECT_EQ(RemoteConfig::Get<AdsConfig>().placeOfCardOffer, 4) << "with a blank in its name";
    // Wasn't in the answer, so its default stays although other values of the same config changed.
    EXPECT_EQ(videos().delayGold, 120);
    EXPECT_TRUE(RemoteConfig::Get<BattleConfig>().IsDisableHPBar(11));
    RemoteConfig::Current().Set("enemyDisableHPBar", "");
    EXPECT_FALSE(RemoteConfig::Get<BattleConfig>().IsDisableHPBar(11)) << "a list may be empty";
    // Only the fetch reports that it loaded; setting a single key doesn't.
    EXPECT_EQ(loaded, 1);
}

TEST_F(RemoteConfigTest, NonsenseCountsAsTheDefault) {
    // An empty string is no answer for a switch, unlike for the list of health bars. In the ship
    // data the second entry has a number where a name belongs, and that discards the first one
    // too.
    Hear(R"({"ReviveCountdownTime": "soon", "view_ads_revive": "", "version_android": "[1",
        "customShipShardData": "[{\"shipId\": \"Tamblet_01\"}, {\"shipId\": 5}]"})");
    EXPECT_EQ(RemoteConfig::Get<VideoConfig>().secondsToRevive, 7);
    EXPECT_TRUE(RemoteConfig::Get<VideoConfig>().canRevive);
    EXPECT_FALSE(RemoteConfig::Get<ApplicationConfig>().version);
    EXPECT_TRUE(RemoteConfig::Get<ShopConfig>().shipShards.empty()) << "half a list is none";
    EXPECT_TRUE(log.Has("ReviveCountdownTime"));
    Hear("not even JSON");
    // An unreadable answer doesn't undo having loaded.
    EXPECT_TRUE(RemoteConfig::Current().IsLoaded());
}

TEST_F(RemoteConfigTest, ValuesBeyondTheirBoundsCountAsTheDefault) {
    Hear(R"({"gold_drop_multiplier": "5000", "maxTimeSpeedUpPatrol": "-1", "coinDropStoryModeMultiplier": "5",
        "numStackSpecialSkill": "99", "customShipShardData": "[{\"shipId\": \"Tamblet_01\", \"shardNeedToUnlock\": 0}]"})");
    // A value out of bounds isn't moved to the nearest bound: 5000 gives the usual 1.2, just as 99
    // gives 4 below.
    EXPECT_EQ(RemoteConfig::Get<RunConfig>().goldDropMultiplier, 1.2f);
    EXPECT_TRUE(log.Has("gold_drop_multiplier"));
    EXPECT_EQ(RemoteConfig::Get<VideoConfig>().maxPatrols, 3);
    EXPECT_EQ(RemoteConfig::Get<VideoConfig>().goldBonusMultiplier, 5);
    EXPECT_EQ(RemoteConfig::Int("numStackSpecialSkill"), 4);
    EXPECT_TRUE(RemoteConfig::Get<ShopConfig>().shipShards.empty());

    const int usual = MountData::NumShardNeedToUnlock(MountType::Tamblet_01, 3);
    // The entry sets only what evolving costs, so the price of unlocking has to stay as it was and
    // not become 0.
    RemoteConfig::Current().Set("customShipShardData",
                                R"([{"shipId": "Tamblet_01", "shardNeedToEvolve": [7]}])");
    EXPECT_EQ(MountData::NumShardNeedToUnlock(MountType::Tamblet_01, 3), usual) << "no ship is a gift";
    EXPECT_EQ(MountData::NumSoulStonesNeedToEvolve(MountType::Tamblet_01, 0), 7);
}

TEST_F(RemoteConfigTest, TemplatesNameValuesByTheirKeys) {
    // Switches that are on by default read as 1 here.
    EXPECT_EQ(RemoteConfig::Int("view_ads_revive"), 1);
    EXPECT_EQ(RemoteConfig::Int("neverSleepScreen"), 1);
    EXPECT_EQ(RemoteConfig::Int("limit_offer_layout"), 0);
    RemoteConfig::Current().Set("limit_offer_layout", "2");
    EXPECT_EQ(RemoteConfig::Int("limit_offer_layout"), 2);
    // A key nobody knows gives an empty text.
    EXPECT_EQ(RemoteConfig::Value("nobody's"), "");
}

TEST_F(RemoteConfigTest, BannersSellPetsForAWhile) {
    auto& remote = RemoteConfig::Current();
    remote.Set("Rotating_Banner_02",
               R"({"bannerId": "b2", "timeStart": "2026-12-20 08:00:00", "expiredDays": 7,
        "priceX10": 900, "droprate5": 1.5, "listDrones": [{"drone_id": 3, "custom_weight": 2, "rarity": 5,
        "show_on_banner": true}, {"drone_id": 1}]})");
    // Can't be parsed and is left out, without taking the banners around it along.
    remote.Set("Rotating_Banner_04", "{broken");
    // The JSON is fine but the time isn't, so this banner stays, with an empty start time.
    remote.Set("Rotating_Banner_07", R"({"bannerId": "b7", "timeStart": "soon"})");
    const auto banners = RemoteConfig::Get<RotatingBanners>().All();
    ASSERT_EQ(banners.size(), 2u);
    EXPECT_EQ(banners[0].startTime, DateTime(2026, 12, 20, 8, 0, 0));
    EXPECT_EQ(banners[0].priceX10, 900);
    EXPECT_EQ(banners[0].rateRarity5, 1.5f);
    EXPECT_EQ(banners[0].listDronesBanner.size(), 2u);
    // The second drone doesn't ask to be shown, so it is only in the full list.
    ASSERT_EQ(banners[0].listDronesBannerWillShow.size(), 1u);
    EXPECT_EQ(banners[0].listDronesBannerWillShow[0].droneId, PetType{4}) << "outside they begin with 0";
    // The rarity comes from the pet's own data, not from the 5 in the banner.
    EXPECT_EQ(banners[0].listDronesBannerWillShow[0].rarity, DOListPet::GetPetInfo(PetType{4})->rarityValue);
    EXPECT_EQ(banners[1].startTime, DateTime());
}

}  // namespace
}  // namespace game
