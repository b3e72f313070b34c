/*
 * Checks what is sold and given away: VIP levels, packs, cards, level rewards, leagues and prices.
 * Small hand-made lists show the rules with easy numbers, while the real catalogue is asked where
 * products, items and packs must find each other. Some values can be replaced through
 * RemoteConfig, and those tests read the usual value first, set another and then set broken JSON
 * to see the usual one return. Only the test of shop packages installs a DataManager, because
 * ships already owned change what is in a package.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/offers/ChapterPackInfo.h"
#include "game/catalogue/offers/PremiumCardInfo.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/offers/SpecialOffers.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/rewards/ShipShardGuarantee.h"
#include "game/core/Names.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/offers/StorePackages.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/ships/MountData.h"
#include "platform/Store.h"

namespace game {
namespace {

class OffersTest : public testing::Test {
  protected:
    static int Quantity(const PremiumCardInfo& card, ItemID item) {
        for (const WSItemNum& reward : card.rewards)
            if (reward.itemId == item) return reward.quantity;
        // Not 0, so that a card without the item differs from one that gives none of it.
        return -1;
    }
    World world;
    LogCapture log;
};

TEST_F(OffersTest, VipLevelsThatBringMoreAreFound) {
    VipInfo vip;
    vip.levels.resize(5);
    // The five levels give 0, 0, 1, 1 and 2 revives. From level 2 the search passes over level 3,
    // which gives no more, and stops at 4.
    for (const auto& [level, revives] : std::initializer_list<std::pair<int, int>>{{2, 1}, {3, 1}, {4, 2}})
        vip.levels[level].freeReviveBonus = revives;
    EXPECT_EQ(vip.FindNextVipLevelInfoWithMore(&VipLevelInfo::freeReviveBonus, 0), 2);
    EXPECT_EQ(vip.FindNextVipLevelInfoWithMore(&VipLevelInfo::freeReviveBonus, 2), 4);
    EXPECT_EQ(vip.FindNextVipLevelInfoWithMore(&VipLevelInfo::freeReviveBonus, 4), -1);
    // Level 5 is past the end of the list and has to give -1 as well.
    EXPECT_EQ(vip.FindNextVipLevelInfoWithMore(&VipLevelInfo::freeReviveBonus, 5), -1);
    EXPECT_EQ(vip.FindFirstVipLevelWithHatchEggBonus(), -1);
    EXPECT_EQ(vip.GetVipInfoForLevel(5), nullptr);
    EXPECT_TRUE(vip.IsVipLevelMaxed(4));
    EXPECT_FALSE(vip.IsVipLevelMaxed(3));
}

TEST_F(OffersTest, WhatTheShopSellsIsFoundByItsProduct) {
    const auto& offers = SpecialOfferPackInfos::Instance();
    ASSERT_TRUE(offers.GetItem(ProductId("weeklyoffer3")));
    EXPECT_EQ(offers.GetItem(ProductId("weeklyoffer3"))->packageId, "weeklyoffer3");
    // Offers are found by the full product id; the short name alone finds nothing.
    EXPECT_EQ(offers.GetItem("weeklyoffer3"), nullptr);
    for (const auto& [name, type] : NamesOf(SpecialOfferPackType{}).entries)
        EXPECT_TRUE(offers.GetPack(static_cast<SpecialOfferPackType>(type))) << name;
}

TEST_F(OffersTest, WhoIsFurtherInTheStoryGetsMore) {
    StageGrowth growth{{{0, 9, 10}, {10, 20, 2.5f}}, 3};
    // The map number is divided by 3 without remainder and multiplied by the growth of its range:
    // map 9 gives 3 * 10, so 1030. Map 10 gives 3 * 2.5 = 7.5, and the half is cut off, so 1007.
    // Map 2 has no full step yet, and map 21 is in no range.
    const std::pair<int, int> amounts[] = {{2, 1000}, {9, 1030}, {10, 1007}, {21, 1000}};
    for (const auto& [map, amount] : amounts) EXPECT_EQ(growth.GrownAt(map, 1000), amount) << map;
    // A ratio of 0 means no growth and must not be divided by.
    growth.stageRatio = 0;
    EXPECT_EQ(growth.GrownAt(9, 1000), 1000);
    growth.stageRatio = -1;  // less and less
    // 9 / -1 gives -9 steps of 10, so 90 are taken away.
    EXPECT_EQ(growth.GrownAt(9, 1000), 910);
}

TEST_F(OffersTest, APackageOfTheShopIsKnownByItsItem) {
    DataManager::Install(std::make_unique<DataManager>());
    // Gives an empty item for a package without rewards, so that the checks needn't look at the
    // size first.
    const auto first = [](int package) {
        const auto rewards = GetListRewardIAPPackage(ItemID(package));
        return rewards.empty() ? StackableItemData() : *rewards[0].item;
    };
    EXPECT_EQ(ProductOfPackage(ItemID(20008)), ProductId("dailyoffer8"));
    EXPECT_EQ(ProductOfPackage(ItemID(20018)), ProductId("piggybank"));
    // A number without a product gives an empty id, and its description below falls back to a
    // general text.
    EXPECT_EQ(ProductOfPackage(ItemID(20030)), "");
    platform::Store::Current().products[ProductId("dailyoffer8")] = {"Eight gems"};
    EXPECT_EQ(GetDescriptionIAPPackage(ItemID(20008)), "Eight gems");
    EXPECT_EQ(GetDescriptionIAPPackage(ItemID(20030)), Texts::Of("UI/MailPerson"));
    EXPECT_EQ(first(20012).quantity, WSCashShopInfo::Instance().diamondPacks[0].rewards[0].item->quantity);
    EXPECT_EQ(first(20040).infoId,
              SpecialOfferPackInfos::Instance().GetItem(ProductId("weeklyoffer8"))->rewards[0].item->infoId);
    EXPECT_EQ(first(20030).infoId, ItemID::none);  // nothing is in it
    EXPECT_EQ(first(1).infoId, ItemID::none);

    // A ship comes once; whoever has it gets its hearts instead.
    MountData& ships = *DataManager::Instance().mountData;
    // The same package is asked twice, so its content has to be worked out from the ship's state
    // at each call.
    ships.GetMountDetail(MountType::Tamblet_06)->hasSummoned = false;
    EXPECT_EQ(first(20029).infoId, ItemID::SHIP_06_01_STAR);
    ships.GetMountDetail(MountType::Tamblet_06)->hasSummoned = true;
    EXPECT_EQ(first(20029).infoId, ItemIdFromMountType(MountType::Tamblet_06));
    EXPECT_EQ(first(20029).quantity, 50);
    // Has to come last, because ships refers into the manager that is taken away here. The checks
    // above don't leave the test when they fail, so it is reached anyway.
    DataManager::Install(nullptr);
}

TEST_F(OffersTest, EachChapterHasAsMuchMoreInItsPack) {
    // Pack n holds n times the first one: 7 diamonds become 21 in the third. The list counts from
    // 0 but the ids from 1, so packs[2] is chapterpack3, and a fourth is no pack of these three
    // chapters.
    ChapterPackInfoList list{.chapters = 3};
    list.firstPack.rewards = {{ItemID::gold, 100}, {ItemID::diamond, 7}};
    const auto packs = list.ChapterPackInfos();
    ASSERT_EQ(packs.size(), 3u);
    EXPECT_EQ(packs[0].rewards[0].item->quantity, 100);
    EXPECT_EQ(packs[2].rewards[0].item->quantity, 300);
    EXPECT_EQ(packs[2].rewards[1].item->quantity, 21);
    EXPECT_EQ(packs[2].FullPackId(), "co.quorvane.vantaril.chapterpack3");
    EXPECT_TRUE(list.IsChapterPack("co.quorvane.vantaril.chapterpack3"));
    EXPECT_FALSE(list.IsChapterPack("co.quorvane.vantaril.chapterpack4"));
}

TEST_F(OffersTest, DiamondsOfACardCanBeSetFromOutside) {
    const auto before = DOPremiumCardInfo::GetCardInfo(PremiumCard::normal);
    ASSERT_TRUE(before);
    RemoteConfig::Current().Set(
        "premiumMonthlyCardDiamondConfig",
        R"([{"CardId": "monthly.premium.card", "dailyDiamond": 7, "instantDiamond": 9},
                                    {"CardId": "nobody's", "dailyDiamond": 1, "instantDiamond": 1}])");
    const auto card = DOPremiumCardInfo::GetCardInfo(PremiumCard::normal);
    // The instant diamonds replace the quantity of the diamond reward, the daily ones that of
    // DailyDiamond.
    EXPECT_EQ(Quantity(*card, ItemID::diamond), 9);
    EXPECT_EQ(Quantity(*card, ItemID::DailyDiamond), 7);
    // Broken JSON must not leave the 9 from before in place, nor take the diamonds off the card.
    RemoteConfig::Current().Set("premiumMonthlyCardDiamondConfig", "[{]");
    EXPECT_EQ(Quantity(*DOPremiumCardInfo::GetCardInfo(PremiumCard::normal), ItemID::diamond),
              Quantity(*before, ItemID::diamond));
    EXPECT_FALSE(DOPremiumCardInfo::GetCardInfo("nobody's"));
}

TEST_F(OffersTest, LevelsCostMoreAndMoreAndGiveSomething) {
    const LevelUpInfo& levels = LevelUpInfo::Instance();
    EXPECT_EQ(levels.GetExpForLevel(0), 0);
    EXPECT_EQ(levels.GetExpForLevel(1), levels.levelInfos[0].expNeededToNextLevel);
    // Levels past the end cost as much as the last one listed.
    EXPECT_EQ(levels.GetExpForLevel(1000), levels.levelInfos.back().expNeededToNextLevel);
    // Each entry leads from one level to the next, so there is one level more than entries.
    EXPECT_EQ(levels.MaxLevel(), static_cast<int>(levels.levelInfos.size()) + 1);
    EXPECT_TRUE(levels.IsLevelMaxed(levels.MaxLevel()));

    // The single entry leads from level 1 to 2, so only reaching 2 is rewarded. Both items are
    // placeholders: the first becomes the item of the ship passed in, the second that of some ship
    // by chance, with the quantity kept.
    const LevelUpInfo few{
        .levelInfos = {{10, {{ItemID::originalMountSoulStone, 3}, {ItemID::RandomSoultone, 4}}}}};
    const auto rewards = few.GenerateLevelUpReward(2, MountType::Tamblet_06);
    ASSERT_EQ(rewards.size(), 2u);
    EXPECT_EQ(rewards[0].infoId, ItemIdFromMountType(MountType::Tamblet_06));
    EXPECT_EQ(ItemTypeForId(rewards[1].infoId), ItemType::MountSoulStone);
    EXPECT_NE(rewards[1].infoId, ItemID::RandomSoultone);
    EXPECT_EQ(rewards[1].quantity, 4);
    EXPECT_TRUE(few.GenerateLevelUpReward(1, MountType::Tamblet_06).empty());
    EXPECT_TRUE(few.GenerateLevelUpReward(3, MountType::Tamblet_06).empty());
}

TEST_F(OffersTest, PacksOfWeeksFollowTheCatalogueAndKeepWhatWasPaid) {
    WSGetCashShopDataResponse shop{
        {{.packageId = "gone"}, {.packageId = "weeklypack2", .isSubscribed = true}}};
    // The list is matched to the catalogue: "gone" drops out, weeklypack2 moves up with its paid
    // flag, and packs not yet in the list are added.
    shop.InitSpecialPackIfNeeded();
    ASSERT_EQ(shop.specialPacks.size(), WSCashShopInfo::Instance().weeklyPacks.size());
    EXPECT_EQ(shop.specialPacks[0].packageId, "weeklypack2");
    EXPECT_TRUE(shop.specialPacks[0].isSubscribed);
    EXPECT_EQ(shop.specialPacks[1].Info()->DurationInDay(), 7);
}

TEST_F(OffersTest, AnOfferPopsUpUntilAllOfItWasBought) {
    WSSpecialOfferPack offer{.type = SpecialOfferPackType::WeeklyOffer, .canPopUp = true};
    offer.boughtPacksId = {"a"};
    // A bought id doesn't count while there are no packs to compare it with.
    EXPECT_TRUE(offer.CanPopup()) << "it sells nothing";
    offer.packs = {{.packageId = "a"}, {.packageId = "b"}};
    EXPECT_TRUE(offer.IsBoughtPack("a"));
    EXPECT_TRUE(offer.CanPopup());
    offer.boughtPacksId.push_back("b");
    EXPECT_FALSE(offer.CanPopup());
    EXPECT_STREQ(offer.GetSpecialOfferName(), "Weekly Offer");
}

TEST_F(OffersTest, AScoreReachesTheHighestLeagueItIsEnoughFor) {
    const SeasonV2PrizeInfos& leagues = LeagueInfo::Instance().seasonV2PrizeInfos;
    EXPECT_EQ(leagues.Reached(0)->id, LeagueV2::Noob);
    EXPECT_EQ(leagues.Reached(leagues.prizes[3].minScore)->id, LeagueV2::Knights);
    // The minimum score itself is enough; one point less stays in the league below.
    EXPECT_EQ(leagues.Reached(leagues.prizes[3].minScore - 1)->id, LeagueV2::Hunters);
    EXPECT_EQ(leagues.Reached(std::numeric_limits<int>::max())->id, LeagueV2::Legends);
}

TEST_F(OffersTest, NewNamesGetDearer) {
    GameInformation game;
    // The number of changes picks the price and is held within the list: -1 counts as 0, and 7
    // takes the last price.
    const std::pair<int, int> prices[] = {{-1, 20}, {0, 20}, {1, 200}, {7, 200}};
    for (const auto& [changes, price] : prices) EXPECT_EQ(game.GetChangeNamePrice(changes), price);
    game.diamondChangeNames.clear();
    EXPECT_EQ(game.GetChangeNamePrice(0), 0);
}

TEST_F(OffersTest, TheGuaranteeOfAChestCanBeSetFromOutside) {
    // Keeps the function and not its result, so each call below reads the config as it is then.
    const auto current = &ChestShipShardGuaranteeData::Current;
    const int usual = current().guaranteeNum;
    EXPECT_GT(usual, 0);
    RemoteConfig::Current().Set(
        "chestShipShardGuarantee",
        R"({"shardShipIds": ["tamblet_03", "None", "no ship", "SHIP_Bluetooth"], "guaranteeNum": 5})");
    // Names are matched without regard to case, and those that belong to no ship are passed over
    // without spoiling the rest.
    EXPECT_EQ(current().GetShipShardList(), (std::vector{ItemID{13}, ItemID{20}}));
    RemoteConfig::Current().Set("chestShipShardGuarantee", "{");
    EXPECT_EQ(current().guaranteeNum, usual);
}

}  // namespace
}  // namespace game
