// What the shop's records do by themselves: the week's prizes, free eggs, packs of chapters, banners, the
// wheel.

#include <set>

#include "engine/base/Json.h"
#include "game/catalogue/offers/ChapterPackInfo.h"
#include "game/catalogue/shop/LuckyWheelInfo.h"
#include "game/catalogue/shop/ShopSuperBonusInfo.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// The tests work on the records of a freshly loaded profile and move the clock by hand, without
// going through the shop's operations.
class ShopRecordsTest : public ProfileTest {
  protected:
    ShopData& Shop() { return *Save().shopData; }
    SuperBonusData& Bonus() { return *Shop().superBonusData; }
    void Wait(TimeSpan time) { Clock::Set(Clock::Utc() + time); }
};

TEST_F(ShopRecordsTest, EachWeekHasItsPrizes) {
    const ShopSuperBonusInfo& info = ShopSuperBonusInfo::Instance();
    // There is one prize for each entry of the catalogue; the checks on the taken prizes below
    // rely on this count.
    ASSERT_EQ(Bonus().rewards.size(), info.rewardInfos.size());
    for (const SuperBonusRewardData& reward : Bonus().rewards) {
        ASSERT_TRUE(reward.rewardData);
        if (reward.rewardType == ShopSuperBonusRewardType::Pet5Star)
            EXPECT_EQ(reward.rewardData->pet->levelEvolution, 5);
        if (reward.rewardType == ShopSuperBonusRewardType::Equipment5Star)
            EXPECT_EQ(reward.rewardData->equipment->rarity, Rarity::Legendary);
    }
    EXPECT_EQ(Bonus().refreshTime, DateTime(2026, 6, 22)) << "it is a Monday";

    EXPECT_FALSE(Bonus().Take()) << "there are no tickets";
    std::set<ShopSuperBonusRewardType> taken;
    for (const int price : info.ticketRequiredForRolling) {
        // The player gets exactly the tickets that this draw costs, so zero afterwards shows that
        // the prices are followed in the order of the list.
        Bonus().ticket = price;
        const auto* prize = Bonus().Take();
        ASSERT_TRUE(prize);
        EXPECT_EQ(Bonus().ticket, 0);
        // The types are gathered in a set, where a repeated prize would leave the size too small.
        taken.insert(prize->rewardType);
    }
    EXPECT_EQ(taken.size(), info.rewardInfos.size()) << "each once";
    // There are tickets enough, but every prize is gone. The price stays at the last entry and
    // does not read beyond the list.
    Bonus().ticket = 1000;
    EXPECT_FALSE(Bonus().Take());
    EXPECT_EQ(Bonus().TicketRequired(), info.ticketRequiredForRolling.back());

    // A second check within the same week must not draw the prizes again.
    const std::string before = ToJson(Bonus().rewards);
    Bonus().CheckAndRefreshRewardForNewWeek();
    EXPECT_EQ(ToJson(Bonus().rewards), before);
    // After seven days the count of collected prizes starts at zero and the next refresh moves by
    // a week, from 22 to 29 June.
    Wait(TimeSpan::Days(7));
    Bonus().CheckAndRefreshRewardForNewWeek();
    EXPECT_EQ(Bonus().numberOfRewardCollected, 0);
    EXPECT_EQ(Bonus().ticket, 1000) << "tickets stay";
    EXPECT_EQ(Bonus().refreshTime, DateTime(2026, 6, 29));
    // A date this far ahead would keep the same prizes for decades, so it is brought back to the
    // next Monday.
    Bonus().refreshTime = DateTime(2099, 1, 1);
    Bonus().CheckAndFixDateTimeBug();
    EXPECT_EQ(Bonus().refreshTime, DateTime(2026, 6, 29));
}

TEST_F(ShopRecordsTest, WhatWasBoughtIsCountedByItsKind) {
    DailyShopData& daily = *Shop().dailyShopV2;
    // Two purchases of the same kind share one entry, 5 + 5 = 10, and a kind that was never bought
    // counts as 0.
    for (int i = 0; i < 2; ++i) daily.LogBuyMountSoulstoneHistory(MountType::Tamblet_01, 5);
    daily.LogBuyPetShardHistory(PetType::Pet_00, 3);
    EXPECT_EQ(daily.buyMountSoulstoneHistories.size(), 1u);
    EXPECT_EQ(daily.BoughtSoulstones(MountType::Tamblet_01), 10);
    EXPECT_EQ(daily.BoughtSoulstones(MountType::Tamblet_02), 0);
    EXPECT_EQ(daily.BoughtPetShards(PetType::Pet_00), 3);

    DailyShopItemData row{.numberOfPacks = 3, .maxPacks = 3};
    // With three packs left the next is index 0, with two it is 1 and with one it is 2. With none
    // left it stays at 2, so the index never leaves the list.
    for (const size_t next : {0, 1, 2, 2}) {
        EXPECT_EQ(row.NextPack(), next);
        --row.numberOfPacks;
    }
}

TEST_F(ShopRecordsTest, TheNextFreeEggIsAnotherOne) {
    const DateTime in8Hours = DateTimeHelper::GetTimeNow() + TimeSpan::Hours(8);
    // The next egg is drawn at random, so one round would prove little.
    for (int i = 0; i < 30; ++i) {
        const ItemID before = Shop().currentFreeEggId;
        // Both times are emptied first. Afterwards only the kind of egg that was taken may have a
        // new time, eight hours from now, and the other must still be empty.
        Shop().nextFreeDroneChest = Shop().nextFreeEquipmentChest = {};
        Shop().ResetFreeEgg(before);
        EXPECT_NE(Shop().currentFreeEggId, before);
        // Whatever is drawn, the two stored ids must not change their kinds: one is never an
        // equipment egg, the other always is.
        EXPECT_FALSE(IsItemAnEquipmentEgg(Shop().freeDroneId));
        EXPECT_TRUE(IsItemAnEquipmentEgg(Shop().freeEquipmentId));
        EXPECT_EQ(Shop().nextFreeDroneChest == in8Hours, !IsItemAnEquipmentEgg(before));
        EXPECT_EQ(Shop().nextFreeEquipmentChest == in8Hours, IsItemAnEquipmentEgg(before));
        EXPECT_EQ(Shop().nextFreeChestTime, in8Hours);
    }
}

TEST_F(ShopRecordsTest, ChaptersBringTheirPacks) {
    // Stage 2 brings the packs of chapters 1 and 2. Once the first is bought only chapter 2 is
    // offered, and buying it twice leaves one entry.
    Save().storyModeData->currentStage = 2;
    ASSERT_EQ(Shop().GetCurrentChapterPacks().size(), 2u);
    Shop().AddBoughtChapterPack(1);
    Shop().AddBoughtChapterPack(1);
    EXPECT_EQ(Shop().boughtChapterPack.size(), 1u);
    ASSERT_EQ(Shop().GetCurrentChapterPacks().size(), 1u);
    EXPECT_EQ(Shop().GetCurrentChapterPacks()[0].chapter, 2);
    std::set<int> defeats;
    // If the three counts are equally likely, sixty draws leave hardly a chance that one is
    // missing. Any count outside 3 to 5 fails the test as well.
    for (int i = 0; i < 60; ++i) {
        Shop().RefreshLoseBattleToShowChapterPack();
        defeats.insert(Shop().loseBattleCountToShowChapterPack);
    }
    EXPECT_EQ(defeats, (std::set{3, 4, 5}));
}

TEST_F(ShopRecordsTest, FramesThatCameWithAnAccountAreThePlayers) {
    Shop().frameData = std::make_unique<FrameData>();
    Shop().frameData->selectedFrame = FrameId::Ice;
    Shop().frameData->frames = {{.id = FrameId::Ice, .availableState = FrameAvailableState::Owned}};
    // Validation moves the frames and the selected one from the shop's record to the save's own,
    // then drops the shop's copy so that they are not held in two places.
    Shop().ValidateData();
    EXPECT_TRUE(Save().frameData->Has(FrameId::Ice));
    EXPECT_EQ(Save().frameData->selectedFrame, FrameId::Ice);
    EXPECT_FALSE(Shop().frameData);
}

// ---- banners

TEST_F(ShopRecordsTest, DrawsInVainCountForTheNextTimeThatABannerIsTold) {
    DateTimeHelper::Instance().send = [](const HttpRequest&) {  // the device's clock is ten days ahead
        return HttpReply{
            .outcome = HttpReply::Outcome::Answered, .status = 200, .date = DateTime(2026, 6, 15, 16)};
    };
    const auto told = [](std::vector<BannerData> banners) { GachaData::GachaDataInit(std::move(banners)); };
    Wait(TimeSpan::Days(10));
    // By the answered date foxes is running and otters is still to come. By the device's clock,
    // ten days ahead, foxes would be over already.
    const BannerData sold{.bannerId = "foxes", .startTime = DateTime(2026, 6, 15), .expiredDays = 2},
        toCome{.bannerId = "otters", .startTime = DateTime(2026, 7, 1), .expiredDays = 2};
    GachaData& gacha = *Save().gachaData;
    told({sold, toCome});
    ASSERT_EQ(gacha.listAllBanner.size(), 2u);
    EXPECT_EQ(gacha.GetListActivatingBanner().size(), 1u);
    // Points are only accepted for a banner that is running: otters has not begun and nobody is
    // unknown.
    EXPECT_TRUE(gacha.UpdatePlayerPityPointForBanner("foxes", 7));
    EXPECT_FALSE(gacha.UpdatePlayerPityPointForBanner("otters", 7));
    EXPECT_FALSE(gacha.UpdatePlayerPityPointForBanner("nobody", 7));
    // An empty list drops otters, which has no points, but keeps foxes with its 7.
    told({});
    ASSERT_EQ(gacha.listAllBanner.size(), 1u) << "what was paid for isn't lost without a connection";
    // The banner is told again in another order, and its points are found by its id.
    told({toCome, sold});
    EXPECT_EQ(gacha.GetPlayerPityPointForBanner("foxes"), 7);
    EXPECT_TRUE(gacha.ResetPlayerPityPointForBanner("foxes"));
    EXPECT_EQ(gacha.GetPlayerPityPointForBanner("foxes"), 0);

    // The answered time was 16:00 on 15 June. After 31 hours it is 23:00 on the 16th, an hour
    // before the two days end; two hours later it is 1:00 on the 17th.
    Wait(TimeSpan::Hours(31));  // noon in the game is four hours later in Greenwich
    EXPECT_TRUE(gacha.GetBannerDataByID("foxes")->IsActive());
    Wait(TimeSpan::Hours(2));
    EXPECT_FALSE(gacha.GetBannerDataByID("foxes")->IsActive());
    EXPECT_TRUE(gacha.GetListActivatingBanner().empty());
    // Now foxes is over and its points are back at zero, so nothing keeps it in the list.
    told({});
    EXPECT_TRUE(gacha.listAllBanner.empty());
}

TEST_F(ShopRecordsTest, ABannerFromAnEarlierRunOfTheGameEndsInItsTime) {
    // Here the answered time follows the test's clock, so both agree at every call.
    DateTimeHelper::Instance().send = [](const HttpRequest&) {
        return HttpReply{.outcome = HttpReply::Outcome::Answered, .status = 200, .date = Clock::Utc()};
    };
    const BannerData foxes{.bannerId = "foxes", .startTime = Clock::Utc(), .expiredDays = 2},
        otters{.bannerId = "otters", .startTime = Clock::Utc() + TimeSpan::Days(2), .expiredDays = 2};
    GachaData& gacha = *Save().gachaData;
    GachaData::GachaDataInit({foxes});
    ASSERT_TRUE(gacha.UpdatePlayerPityPointForBanner("foxes", 7));
    // This value belongs to the earlier run and must not shift the banner's end in the present
    // one.
    gacha.listAllBanner[0].logInSecond = 1e6f;  // that run was a long one
    // Three days later foxes, which lasted two, is over, and otters, which began on the second
    // day, is running. Foxes is not in the new list but stays because of its points.
    Wait(TimeSpan::Days(3));
    GachaData::GachaDataInit({otters});
    ASSERT_EQ(gacha.GetListActivatingBanner().size(), 1u);
    EXPECT_EQ(gacha.GetListActivatingBanner()[0]->bannerId, "otters");
    EXPECT_EQ(gacha.GetBannerDataByID("foxes")->currentPityPoint, 7) << "it may come back";
}

// ---- the wheel

TEST_F(ShopRecordsTest, AWheelThatNoLongerFitsIsLaidOutAnew) {
    LuckyWheelData& wheel = *Save().luckyWheelData;
    EXPECT_TRUE(wheel.IsRefreshFree());
    // The free roll is taken away first, so that a repair which gave it back would be noticed.
    wheel.numberOfFreeRoll = 0;
    // A sound wheel must pass validation without any change; otherwise each start of the game
    // would lay it out anew.
    const std::string before = ToJson(wheel);
    wheel.ValidateData();
    EXPECT_EQ(ToJson(wheel), before);

    const size_t slots = LuckyWheelInfo::Instance().listSlot.size();
    // An empty list, places beyond either end, a place listed twice, and one entry too few or too
    // many. Each is applied to the wheel that the repair before it left.
    const std::function<void()> damages[] = {
        [&] { wheel.listSlotIndex.clear(); }, [&] { wheel.listSlotIndex[3] = 99; },
        [&] { wheel.listSlotIndex[3] = -1; }, [&] { wheel.listSlotIndex[3] = wheel.listSlotIndex[4]; },
        [&] { wheel.rewards.pop_back(); },    [&] { wheel.listSlotIndex.push_back(0); }};
    for (const auto& damage : damages) {
        damage();
        wheel.ValidateData();
        EXPECT_EQ(std::set(wheel.listSlotIndex.begin(), wheel.listSlotIndex.end()).size(), slots);
        EXPECT_EQ(wheel.rewards.size(), slots);
        EXPECT_EQ(wheel.numberOfFreeRoll, 0) << "a new wheel is no new day";
    }
    const DateTime now = DateTimeHelper::GetTimeNow();
    // Both times lie too far ahead. The refresh is cut to the eight hours that a wait may last,
    // and the last video, which cannot lie in the future, is set to now.
    wheel.refreshTime = wheel.lastWatchAdsTime = now + TimeSpan::Hours(12);
    wheel.ValidateData();
    EXPECT_EQ(wheel.refreshTime, now + TimeSpan::Hours(8));
    EXPECT_EQ(wheel.lastWatchAdsTime, now);
}

}  // namespace
}  // namespace game
