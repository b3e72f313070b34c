/*
 * Tests what the shop sells and gives away: daily packs, soul stones, eggs, chests, the lucky
 * wheel and the gift boxes of endless runs. Most rules are shown on small shops written in the
 * test, where weights of 0 and 1 force the outcome of a draw. Others run on the real tables,
 * repeated often enough that chance hardly matters. Tests that need a player change the save the
 * fixture provides and then call the game's own entry points, which are expected to repair or
 * advance that save in place.
 */
#include <algorithm>
#include <map>
#include <set>

#include "engine/base/Log.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/shop/LuckyWheelInfo.h"
#include "game/catalogue/shop/ShopInfo.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/rewards/CreateReward.h"
#include "game/player/progress/rewards/DailyBattleGiftBox.h"
#include "game/player/progress/shop/DailyShopInfo.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using Profile = DailyShopOptionalRandom::Type;

// Short builders keep the tables in the tests readable. One kind of row names its item; the other
// leaves it open and names a profile, from which the item is made at the draw.
class ShopTest : public ProfileTest {
  protected:
    static ItemDailyShopPackInfoElement Row(ItemID item, int quantity, float weight = 1, int price = 1) {
        return {{weight}, item, Profile::none, quantity, {}, {.price = price}};
    }
    static ItemDailyShopPackInfoElement Row(Profile profile, int quantity) {
        return {{1}, ItemID::none, profile, quantity, {}, {.price = 1}};
    }
    // What everything of a pack has: its items, as they are in the first of them.
    static std::vector<WSRewardData> Draw(const DailyShopInfo& shop) {
        // Looks at the first row of the shop only, so a shop passed in here should have a single
        // row. A shop that generates nothing gives an empty list instead of a read past the end.
        const auto packs = shop.GenerateListDailyItemData();
        return packs.empty() ? std::vector<WSRewardData>() : packs[0].listItems;
    }
};

TEST_F(ShopTest, TheFirstPackOfARowChoosesTheOthers) {
    const ItemID a{10}, b{11}, c{12};
    // Only c can be drawn from the first pool, which fixes index 2 for the row. The second pool
    // then gives its own index 2 at price 8, although that weighs 0. The third pool ends at index
    // 1, so it draws by its own weights and gives b at price 9.
    const DailyShopInfo shop{.listDailyItemInfos = {{{{Row(a, 1, 0), Row(b, 1, 0), Row(c, 1, 1, 7)},
                                                      {Row(a, 2), Row(b, 2), Row(c, 2, 0, 8)},
                                                      {Row(a, 3, 0), Row(b, 3, 1, 9)}}}}};
    const auto packs = shop.GenerateListDailyItemData();
    ASSERT_EQ(packs.size(), 1u);
    EXPECT_EQ(packs[0].numberOfPacks, 3);
    EXPECT_EQ(packs[0].maxPacks, 3);
    const std::pair<ItemID, int> expected[] = {{c, 7}, {c, 8}, {b, 9}};  // the last pool has no third row
    for (size_t i = 0; i < 3; ++i) {
        EXPECT_EQ(packs[0].listItems[i].item->infoId, expected[i].first) << i;
        EXPECT_EQ(packs[0].listItems[i].item->quantity, static_cast<int>(i) + 1);
        EXPECT_EQ(packs[0].listPrices[i].price, expected[i].second);
    }
}

TEST_F(ShopTest, PacksGrowWithTheStoryAndFollowItAtOnce) {
    DailyShopInfo shop{.listDailyItemInfos = {{{{Row(ItemID::gold, 100)}}}}};
    // The same shop is drawn from for every map, so growth has to be worked out at the draw and
    // not when the shop is made. To the basic 100, map 7 adds one step of 10 and map 10 adds two,
    // while map 12 lies beyond the growth and gets the plain 100.
    shop.listDailyItemInfos[0].randomPools[0][0].growth = {{{1, 10, 10}}, 5};
    const std::pair<int, int> amounts[] = {{7, 110}, {12, 100}, {10, 120}};
    for (const auto& [map, amount] : amounts) {
        Save().storyModeData->currentMap = map;
        EXPECT_EQ(Draw(shop)[0].item->quantity, amount) << map;
    }
}

TEST_F(ShopTest, WhatARowLeavesOpenIsDrawnWithTheRow) {
    // Stones 10 and 15 weigh the same and 16 weighs nothing, so only the first two may ever turn
    // up. Each pool has a single row, which leaves the profile as the only thing to be drawn.
    DailyShopInfo shop{.myPoolSoulStone = {{{1}, ItemID{10}}, {{1}, ItemID{15}}, {{0}, ItemID{16}}},
                       .listDailyItemInfos = {{{{Row(Profile::SoulStoneX20, 20)},
                                                {Row(Profile::SoulStoneX5, 5)},
                                                {Row(Profile::Sorvick4Star, 2)},
                                                {Row(Profile::Equipment3Star, 1)},
                                                {Row(Profile::RarePetEgg, 3)}}}}};
    std::set<ItemID> stones;
    // With even chances, 40 draws miss one of the two stones about twice in a million million
    // runs, so the set can be compared exactly at the end.
    for (int i = 0; i < 40; ++i) {
        const auto items = Draw(shop);
        ASSERT_EQ(items.size(), 5u);
        stones.insert(items[0].item->infoId);
        EXPECT_EQ(items[0].item->quantity, 20);
        EXPECT_EQ(items[1].item->infoId, items[0].item->infoId) << "one chance for the whole row";
        EXPECT_EQ(items[2].pet->petType, PetType::PetFoodExp);
        EXPECT_EQ(items[2].pet->level, 40);
        EXPECT_EQ(items[2].petCount, 2);
        EXPECT_EQ(items[3].equipment->rarity, Rarity::Magical);
        EXPECT_EQ(items[3].equipment->substats.size(), 2u);
        EXPECT_EQ(items[4].item->infoId, ItemID::petEgg2);
    }
    EXPECT_EQ(stones, (std::set{ItemID{10}, ItemID{15}}));

    LogCapture log;
    // Without stones to choose from, the two soul stone packs have nothing in them and are left
    // out; the other three of the five remain.
    shop.myPoolSoulStone.clear();
    EXPECT_EQ(Draw(shop).size(), 3u) << "a pack without anything is not sold";
}

TEST_F(ShopTest, APoolIsReadAtOnePlace) {
    // The share is stretched over the total weight of 4. A share of 0.24 reaches 0.96 and stays on
    // item 11, while 0.25 reaches exactly 1 and already belongs to item 12. Item 10 covers no
    // stretch, so even a share of 0 passes it by.
    const std::vector<ItemDailyShopInfo> pool{{{0}, ItemID{10}}, {{1}, ItemID{11}}, {{3}, ItemID{12}}};
    const std::pair<double, int> places[] = {{0, 11}, {0.24, 11}, {0.25, 12}, {0.999, 12}};
    for (const auto& [share, item] : places)
        EXPECT_EQ(DailyShopInfo::GetItemFromPool(pool, share), ItemID(item)) << share;
    // When no weight is left in the pool there is nothing to choose, and the answer is none
    // instead of the first item.
    EXPECT_EQ(DailyShopInfo::GetItemFromPool({{{0}, ItemID{10}}}, 0), ItemID::none);
}

TEST_F(ShopTest, EachSoulStoneOfAShipIsDearer) {
    const SoulstoneShopInfo shop{10, {{{MountType::Tamblet_00}, {{.price = 1}, {.price = 2}, {.price = 3}}}}};
    // The number already sold picks the price: with 10 in stock and 9 left, one is gone and the
    // second price applies. Past the end of the list the last price stays, as with 5 left. More
    // left than the stock holds, as 11, counts as none sold.
    const std::pair<int, int> prices[] = {{10, 1}, {9, 2}, {5, 3}, {0, 3}, {11, 1}};
    for (const auto& [left, price] : prices)
        EXPECT_EQ(shop.GetPriceInfo(ItemID{10}, left).price, price) << left;
    // A stone without a row of its own has price 0, so a caller has to tell that apart from a real
    // price.
    EXPECT_EQ(shop.GetPriceInfo(ItemID{15}, 10).price, 0);
}

TEST_F(ShopTest, PremiumEggsCostWhatIsSetFromOutsideUnlessThatIsNonsense) {
    // Asks for the list anew at each call, which is what lets a changed remote value show. The egg
    // has to be on the list, because the search result is read without a check.
    const auto price = [](ItemID egg) {
        const auto eggs = ShopInfo::Instance().EggInfos();
        return std::ranges::find(eggs, egg, &EggInShopInfo::itemId)->priceInfo.price;
    };
    LogCapture log;
    EXPECT_EQ(price(ItemID::petEgg2), 100);
    EXPECT_EQ(price(ItemID::equipmentEgg2), 80);
    RemoteConfig::Current().Set("pricePremiumDrone", "70");
    EXPECT_EQ(price(ItemID::petEgg2), 70);
    // Remote values arrive as text. One that is no number and one below zero both lead back to the
    // built-in 100, not to the 70 that was set before.
    for (const char* nonsense : {"free", "-5"}) {
        RemoteConfig::Current().Set("pricePremiumDrone", nonsense);
        EXPECT_EQ(price(ItemID::petEgg2), 100) << nonsense;
    }
}

// The rule of assets/tables/README.md: what a diamond buys elsewhere, the daily shop has cheaper, and less so
// with each pack.
TEST_F(ShopTest, TheDailyShopIsCheaperThanTheShelves) {
    // Holds the price in diamonds of a single piece. For gold and stamina it is worked out from
    // the first pack on the shelf, with 1.0 as a factor so that the division keeps its fraction.
    std::map<ItemID, double> usual{{ItemID::ConsumableSpecialSkill, 5}, {ItemID::ConsumableX2Exp, 10}};
    const WSCashShopInfo& shelves = WSCashShopInfo::Instance();
    usual[ItemID::gold] = shelves.goldPacks[0].diamond * 1.0 / shelves.goldPacks[0].Gold();
    usual[ItemID::stamina] = shelves.wingPacks[0].diamond * 1.0 / shelves.wingPacks[0].wing;
    for (const EggInShopInfo& egg : ShopInfo::Instance().EggInfos()) usual[egg.itemId] = egg.priceInfo.price;
    usual[ItemID::petEgg1] = ShopInfo::Instance().priceInfoCommonChestDrone.price;
    usual[ItemID::equipmentEgg1] = ShopInfo::Instance().priceInfoCommonChestEquipment.price;
    int compared = 0;
    // Rows are drawn by chance, so twenty shops are generated to meet many of them. The clock is
    // not moved; day only counts the rounds.
    for (int day = 0; day < 20; ++day)
        for (const DailyShopItemData& row : DailyShopInfo::Instance().GenerateListDailyItemData())
            for (size_t i = 0; i < row.listItems.size(); ++i) {
                const PriceInfo& price = row.listPrices[i];
                const auto& item = row.listItems[i].item;
                // Left out are prices in another currency, rewards that are not stackable items,
                // and items without a usual price to compare with.
                if (price.currency != PriceInfo::Currency::diamond || !item || !usual.contains(item->infoId))
                    continue;
                const double full = usual[item->infoId] * item->quantity;
                // The first pack costs 70% of the usual price, the second 80%, the third 90%.
                // Something worth 20 diamonds is therefore sold for 14, 16 and 18. The margin of
                // 0.51 leaves room for rounding to whole diamonds.
                EXPECT_NEAR(price.price, full * (0.7 + 0.1 * static_cast<double>(i)), 0.51)
                    << NameOf(item->infoId) << " " << i;
                ++compared;
            }
    // Guards against a test that passes because every row was skipped.
    EXPECT_GT(compared, 100);
}

TEST_F(ShopTest, ANewPlayerFindsAFullShopAndAnOldOneTheirs) {
    // The first call fills a save that has no shop yet. The later calls meet an existing one and
    // may mend only what is wrong in it.
    WebserviceHelper::GetShopData();
    ShopData& shop = *Save().shopData;
    // Compared for equality with times set by the call before it, so the game's clock must not
    // advance during the test.
    const DateTime now = DateTimeHelper::GetTimeNow();
    EXPECT_EQ(shop.dailyShopV2->items.size(), DailyShopInfo::Instance().listDailyItemInfos.size());
    EXPECT_EQ(shop.nextFreeDroneChest, now);
    EXPECT_EQ(shop.nextFreePremiumDroneChest, now + TimeSpan::Days(5)) << "this one has to be waited for";

    shop.dailyShopV2->items[0].numberOfPacks = 0;
    shop.nextFreeDroneChest = now + TimeSpan::Hours(7);
    // No chest takes 700 days, so such a time is taken as invalid and the chest is free now, while
    // a wait of seven hours is believed and kept.
    shop.nextFreeEquipmentChest = now + TimeSpan::Days(700);  // the clock was wrong
    WebserviceHelper::GetShopData();
    EXPECT_EQ(shop.dailyShopV2->items[0].numberOfPacks, 0) << "what is sold out stays so";
    EXPECT_EQ(shop.nextFreeDroneChest, now + TimeSpan::Hours(7));
    EXPECT_EQ(shop.nextFreeEquipmentChest, now);

    // Used across the next calls, so GetShopData has to mend this very list and must not put
    // another shop object in its place.
    std::vector<DailyShopItemData>& rows = shop.dailyShopV2->items;
    const size_t all = rows.size();
    // Three kinds of damage: fewer prices than items, an item that is nothing, and more packs left
    // than the row has. The first two rows are removed, so the old row 3 moves up to index 1,
    // where its count is cut down to the number of its items.
    rows[1].listPrices.pop_back();
    rows[2].listItems[0] = {};
    rows[3].numberOfPacks = 99;
    WebserviceHelper::GetShopData();
    ASSERT_EQ(rows.size(), all - 2) << "damaged rows would sell for nothing, or nothing";
    EXPECT_EQ(rows[1].numberOfPacks, static_cast<int>(rows[1].listItems.size()));

    // An empty list counts as no shop at all and is filled again.
    rows.clear();
    WebserviceHelper::GetShopData();
    EXPECT_EQ(rows.size(), all);
}

TEST_F(ShopTest, TheWheelHasRareSlotsByTurns) {
    const LuckyWheelInfo& wheel = LuckyWheelInfo::Instance();
    int rareFirst = 0;
    for (int i = 0; i < 200; ++i) {
        const auto order = wheel.GetListSlotIndex();
        // No slot may come twice: the order has as many different indices as the wheel has slots.
        ASSERT_EQ(std::set(order.begin(), order.end()).size(), wheel.listSlot.size());
        // The kind of the first slot settles the rest: if it is rare, rare slots stand at 0, 2, 4
        // and so on, otherwise at 1, 3, 5.
        const bool isRare = wheel.listSlot[order[0]].isRare;
        rareFirst += isRare;
        for (size_t at = 0; at < order.size(); ++at)
            EXPECT_EQ(wheel.listSlot[order[at]].isRare, isRare == (at % 2 == 0));
        for (const StackableItemData& prize : wheel.GetListItemInfo(order)) {
            EXPECT_TRUE(DOListItem::GetItemInfo(prize.infoId)) << NameOf(prize.infoId);
            EXPECT_GT(prize.quantity, 0);
        }
    }
    // Either kind should come first about half the time. The usual spread over 200 rounds is about
    // 7, so a margin of 40 practically never fails by bad luck.
    EXPECT_NEAR(rareFirst, 100, 40);
}

TEST_F(ShopTest, ANewDayBringsTurnsOfTheWheelThatCostNothing) {
    LuckyWheelData& wheel = *Save().luckyWheelData;
    const int turns = LuckyWheelInfo::Instance().numberOfFreeRollPerDay;
    EXPECT_EQ(wheel.numberOfFreeRoll, turns);
    const DateTime today = DateTimeHelper::GetTimeNow().Date();
    // Makes today the last known day first. Otherwise the second call could itself count as a new
    // day and hand out turns.
    ServerDay::ApplyNewServerDate(today);
    wheel.numberOfFreeRoll = 0;
    wheel.numberOfAdsWatched = 3;
    // A copy, because the wheel it is compared with is changed in place by the new day.
    const std::vector<int> order = wheel.listSlotIndex;
    ServerDay::ApplyNewServerDate(today);
    EXPECT_EQ(wheel.numberOfFreeRoll, 0) << "the same day again";
    ServerDay::ApplyNewServerDate(today + TimeSpan::Days(1));
    EXPECT_EQ(wheel.numberOfFreeRoll, turns);
    EXPECT_EQ(wheel.numberOfAdsWatched, 0);
    EXPECT_EQ(wheel.listSlotIndex, order) << "the wheel itself stays";
}

TEST_F(ShopTest, AWheelHasShardsOfDifferentPets) {
    // A copy of the pool, from which each draw takes the shard it returns. That is why five draws
    // give five different ones and leave 38 of 43.
    auto left = LuckyWheelInfo::Instance().GetMyPoolPetShardInfo();
    EXPECT_EQ(left.size(), 43u);
    std::set<ItemID> drawn;
    for (int i = 0; i < 5; ++i) drawn.insert(LuckyWheelInfo::GetPetShardIdFromPool(left));
    EXPECT_EQ(drawn.size(), 5u);
    EXPECT_EQ(left.size(), 38u);
    left.clear();
    EXPECT_EQ(LuckyWheelInfo::GetPetShardIdFromPool(left), ItemID::none);
}

// ---- gift boxes of endless runs

TEST_F(ShopTest, AGiftBoxHasWhatCanBeMade) {
    // The weights of 0 and 1 force equipment over soul stones, and the diamond range is left
    // unset, so the box holds gold and one piece of equipment.
    DailyBattleGiftBoxInfo box{.goldRange = {5, 7},
                               .soulstoneRange = 3,
                               .soulstoneWeight = 0,
                               .equipmentWeight = 1,
                               .equipmentRarities = {{{1}, Rarity::Rare}},
                               .poolRewardEquipment = {{ItemID{100}}}};
    auto rewards = GenerateRewards(box);
    ASSERT_EQ(rewards.size(), 2u) << "no diamonds";
    EXPECT_NEAR(rewards[0].item->quantity, 6, 1);
    EXPECT_EQ(rewards[1].equipment->substats.size(), 3u);
    {
        LogCapture log;
        // There is no equipment with this id, so that reward is dropped and the gold remains
        // alone.
        box.poolRewardEquipment = {{ItemID{199}}};
        EXPECT_EQ(GenerateRewards(box).size(), 1u) << "nobody has made that one";
    }
    // Now the weights force soul stones, and a range for diamonds is set as well: gold, diamonds
    // and stones make three, with the stones last.
    box.diamondRange = 2;
    box.soulstoneWeight = 1;
    box.equipmentWeight = 0;
    rewards = GenerateRewards(box);
    ASSERT_EQ(rewards.size(), 3u);
    EXPECT_EQ(ItemTypeForId(rewards[2].item->infoId), ItemType::MountSoulStone);
}

TEST_F(ShopTest, EnemiesOfEndlessRunsFillSoManyBoxesADay) {
    const DailyBattleGiftBoxInfo& box = GameInformation::Instance().endlessModeInfo.dailyBattleGiftBoxInfo;
    EndlessModeRewardData& saved = *Save().endlessModeRewardData;
    const int gold = Player().gold;
    EXPECT_TRUE(saved.Count(box.limitPoint - 20).rewards.empty());
    EXPECT_EQ(Player().gold, gold);
    // Only 20 of these 30 points are needed to fill the box. The result shows it going from 20
    // below the limit to full, and the other 10 do not count towards the next one.
    const auto shown = saved.Count(30);
    EXPECT_EQ(shown.lastPoint, box.limitPoint - 20);
    EXPECT_EQ(shown.currentPoint, box.limitPoint);
    EXPECT_FALSE(shown.rewards.empty());
    EXPECT_EQ(shown.rewardAvailableTimeLeft, 12 * 60 * 60);
    EXPECT_GT(Player().gold, gold) << "it is given at once";
    EXPECT_EQ(saved.currentPoint, 0) << "what is beyond the limit is lost";
    // Begins at 1 because one box has been filled already. After the loop the daily number is used
    // up, so one more full count gives no reward and leaves no points behind.
    for (int i = 1; i < box.max; ++i) saved.Count(box.limitPoint);
    EXPECT_FALSE(saved.Count(box.limitPoint).canGetCurrentReward);
    EXPECT_EQ(saved.receivedRewardToday, box.max);
    EXPECT_EQ(saved.currentPoint, 0);
}

}  // namespace
}  // namespace game
