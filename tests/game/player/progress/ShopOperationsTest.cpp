// The daily shop and the lucky wheel: what is paid for arrives, and who is refused has lost nothing.

#include "game/catalogue/Terms.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/shop/LuckyWheelInfo.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/shop/DailyShop.h"
#include "game/player/progress/shop/DailyShopInfo.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/VideoReward.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/wheel/LuckyWheel.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Gives the tests a shop with a single known row, and Try, which runs a purchase and compares the
// save around it.
class ShopOperationsTest : public ProfileTest {
  protected:
    ShopOperationsTest() { Shop().items = {Row()}; }

    DailyShopData& Shop() { return *Save().shopData->dailyShopV2; }
    LuckyWheelData& Wheel() { return *Save().luckyWheelData; }
    // Packs and prices belong together by position: five soul stones for 10 diamonds first, then
    // two eggs for 30. Both packs are still to be sold.
    static DailyShopItemData Row() {
        return {.listItems = {{ItemID::SoulStone_Tamblet_00, 5}, {ItemID::petEgg2, 2}},
                .listPrices = {Price(10), Price(30)},
                .numberOfPacks = 2,
                .maxPacks = 2};
    }
    static PriceInfo Price(int diamonds) {
        return {.price = diamonds, .currency = PriceInfo::Currency::diamond};
    }
    // What `act` answers; a refusal leaves the whole save as it was.
    template <class Act>
    auto Try(Act act) {
        // The whole save is kept as text, so that a refusal which changed any stored field shows
        // up. The status type is taken from the answer, which lets the shop and the wheel share
        // this helper.
        const std::string before = Save().GenerateDataJsonString();
        const auto answer = act().TakeAnswer();
        using Status = decltype(answer.status);
        if (answer.status != Status::Successful)
            EXPECT_TRUE(Save().GenerateDataJsonString() == before) << static_cast<int>(answer.status);
        return answer;
    }
};

TEST_F(ShopOperationsTest, ARowSellsItsPacksOneAfterTheOther) {
    using enum DailyShop::Status;
    const auto buy = [this](size_t row) { return Try([row] { return DailyShop::Buy(row); }); };
    Player().diamond = 9;
    // Nine diamonds are one too few for the first pack. The second call names a row that does not
    // exist.
    EXPECT_EQ(buy(0).status, NotEnoughMoney);
    EXPECT_EQ(buy(1).status, NotThere);
    Player().diamond = 25;
    const int hearts = Save().mountData->GetMountDetail(MountType::Tamblet_00)->soulStone;
    EXPECT_EQ(buy(0).status, Successful);
    EXPECT_EQ(Player().diamond, 15);
    EXPECT_EQ(Save().mountData->GetMountDetail(MountType::Tamblet_00)->soulStone, hearts + 5);
    // The soul stones reach the ship and are also counted in the shop's own history of purchases.
    EXPECT_EQ(Shop().BoughtSoulstones(MountType::Tamblet_00), 5);

    const auto event = std::make_shared<LowerPricesEvent>();
    event->percentDecreaseDailyShop = 50;
    // The event has to end in the future to be running now; it halves the second price from 30 to
    // 15, exactly what is left.
    event->timeToInActive = Clock::Local() + TimeSpan::Days(1);
    Save().lowerPricesEvent = event;
    const auto eggs = buy(0);
    // A quantity of two eggs arrives as two separate rewards.
    ASSERT_EQ(eggs.rewards.size(), 2u);
    EXPECT_EQ(eggs.rewards[0].Kind(), WSRewardData::RewardType::pet);
    EXPECT_EQ(Player().diamond, 0) << "half of 30";
    // With no diamonds left, the answer is still SoldOut: an empty row is noticed before the price
    // is.
    EXPECT_EQ(buy(0).status, SoldOut);
}

TEST_F(ShopOperationsTest, NewRowsAreFreeEveryFewHours) {
    using enum DailyShop::RefreshPrice;
    const auto refresh = [this] { return Try(DailyShop::Refresh).status; };
    // The player owns the price of exactly one refresh, so it shows at once whether a refresh was
    // paid for.
    const int price = DailyShopInfo::Instance().refreshPrice.price;
    Player().diamond = price;
    Clock::Pass(9 * 3600);
    EXPECT_EQ(DailyShop::PriceOfRefresh(), Free);
    EXPECT_EQ(refresh(), DailyShop::Status::Successful);
    EXPECT_GT(Shop().items.size(), 1u);
    EXPECT_EQ(Player().diamond, price);
    // Only a free refresh sets the time of the next free one. The perk and the paid refresh below
    // must leave it alone.
    const DateTime next = Shop().refreshTime;

    Player().UnlockPerk(ItemID::FreeDailyShopRefreshPerk);
    // The perk has one use. It comes after the free refresh and before diamonds, so the price goes
    // from Free to Perk to Diamonds.
    Player().freeDailyRefreshUseCount = 1;
    EXPECT_EQ(DailyShop::PriceOfRefresh(), Perk);
    EXPECT_EQ(refresh(), DailyShop::Status::Successful);
    EXPECT_EQ(DailyShop::PriceOfRefresh(), Diamonds);
    EXPECT_EQ(refresh(), DailyShop::Status::Successful);
    EXPECT_EQ(Player().diamond, 0);
    EXPECT_EQ(refresh(), DailyShop::Status::NotEnoughMoney);
    EXPECT_EQ(Shop().refreshTime, next);
}

TEST_F(ShopOperationsTest, WhoStartsAgainGetsTheSameNewRows) {
    Player().diamond = 1'000;
    const std::string saved = Save().GenerateDataJsonString();
    std::string first;
    for (int start = 0; start < 2; ++start) {
        auto again = DataManager::Load(saved);
        again->ValidateDataAfterLoading();
        DataManager::Install(std::move(again));
        // The same save is loaded twice but Chance() is seeded differently. Equal rows show that
        // they depend on what is saved and not on this random source, so loading again cannot be
        // used to get better ones.
        Chance() = Random(static_cast<uint64_t>(start));
        ASSERT_EQ(DailyShop::Refresh().TakeAnswer().status, DailyShop::Status::Successful);
        std::string rows;
        // A row is represented by the item of its first pack. If that has none, its place is still
        // kept in the text.
        for (const DailyShopItemData& row : Shop().items)
            rows += NameOf(row.listItems[0].item ? row.listItems[0].item->infoId : ItemID::none) + " ";
        if (start == 0) first = rows;
        EXPECT_EQ(rows, first);
    }
}

TEST_F(ShopOperationsTest, ATurnOfTheWheelGivesWhatLiesWhereItStops) {
    using enum LuckyWheel::Status;
    using LuckyWheel::Turn;
    const auto spin = [this](Turn turn) { return Try([turn] { return LuckyWheel::Spin(turn); }); };
    Wheel().rewards.assign(Wheel().listSlotIndex.size(), {});  // nothing but at one place
    // Only this place holds a reward, so each successful turn has to stop at 3 and bring 70 gold.
    Wheel().rewards.at(3) = {ItemID::gold, 70};
    // Three turns are there: the free roll, one paid with diamonds and one for a video. A refusal
    // in between must not use one up.
    Wheel().spinLeft = 3;
    Wheel().numberOfFreeRoll = 1;
    Player().gold = 0;
    const int cost = LuckyWheelInfo::Instance().spinCost;
    Player().diamond = cost;
    for (int turn = 1; turn <= 2; ++turn) {
        const auto spun = spin(Turn::Diamonds);
        EXPECT_EQ(spun.status, Successful);
        EXPECT_EQ(spun.place, 3);
        EXPECT_EQ(Player().gold, 70 * turn);
        EXPECT_EQ(Player().diamond, turn == 1 ? cost : 0) << "the first is free";
    }
    EXPECT_EQ(spin(Turn::Diamonds).status, NotEnoughDiamond);
    EXPECT_EQ(spin(Turn::Video).status, Successful);
    EXPECT_EQ(Save().videoAdData->earnedLuckyWheelCount, 1) << "so many videos a day";
    EXPECT_FALSE(VideoReward::luckyWheel.CanWatch()) << "and not all the time";
    // The next video would have to wait as well, but missing turns are reported first.
    EXPECT_EQ(spin(Turn::Video).status, OutOfSpins);
    Save().freeDailyData->lists = {};
    EXPECT_EQ(spin(Turn::FreeDaily).status, NoneToday);
    Save().freeDailyData->lists = {{"LuckyWheel", 1}};
    EXPECT_EQ(spin(Turn::FreeDaily).status, Successful) << "it uses up no turn";
    EXPECT_EQ(spin(Turn::FreeDaily).status, NoneToday);
    // Four turns succeeded: the free roll, diamonds, the video and the daily one.
    EXPECT_EQ(Player().gold, 4 * 70);
    Wheel().rewards.clear();
    // A turn is there again but the wheel is empty. Try makes sure that the failed spin does not
    // cost that turn.
    Wheel().spinLeft = 1;
    EXPECT_EQ(spin(Turn::Video).status, Unknown) << "nothing lies there";
}

TEST_F(ShopOperationsTest, ANewWheelIsFreeNowAndThen) {
    using enum LuckyWheel::Status;
    const auto refresh = [this] { return Try(LuckyWheel::Refresh).status; };
    // The limit counts paid refreshes only: the free one succeeds, then one for diamonds, and the
    // third is refused although the player could still pay.
    RemoteConfig::Current().Set("limitRefreshLuckywheel", "1");
    Player().diamond = 2 * Wheel().refreshPrice;
    Wheel().spinLeft = 0;
    EXPECT_EQ(refresh(), Successful);
    EXPECT_EQ(Player().diamond, 2 * Wheel().refreshPrice) << "the first one was free";
    EXPECT_EQ(Wheel().spinLeft, LuckyWheelInfo::Instance().maxSpin);
    EXPECT_EQ(refresh(), Successful);
    EXPECT_EQ(Player().diamond, Wheel().refreshPrice);
    EXPECT_EQ(refresh(), NoneToday);
    // Nine hours later a refresh is free again, as the unchanged diamonds show.
    Clock::Pass(9 * 3600);
    EXPECT_EQ(refresh(), Successful);
    EXPECT_EQ(Player().diamond, Wheel().refreshPrice);
}

}  // namespace
}  // namespace game
