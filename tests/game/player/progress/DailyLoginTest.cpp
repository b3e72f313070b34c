/*
 * Walks through the daily login rewards day by day: a reward is looked up for today, taken once,
 * and the clock moved on until the table begins again. The number of rewards received is also the
 * index of the next one, which lets a test jump to the day it wants.
 */
#include "game/catalogue/offers/DailyLoginRewardInfo.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/save/Wallet.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

TEST_F(ProfileTest, EachDayBringsTheNextRewardOfTheTable) {
    DailyLoginRewardData& login = *Save().dailyLoginRewardData;
    const auto& table = DailyLoginRewardInfo::Instance().rewards;
    // Two days more than the table has, so that the wrap back to its first reward is seen.
    for (size_t day = 0; day < table.size() + 2; ++day) {
        login.BeginAgain();
        const auto reward = login.Today(false);
        ASSERT_EQ(reward.size(), 1u);
        EXPECT_EQ(reward[0].item->infoId, table[day % table.size()].item->infoId) << "on day " << day;
        EXPECT_TRUE(login.Take());
        EXPECT_FALSE(login.CanReceive());
        EXPECT_FALSE(login.Take()) << "only one a day";
        Clock::Set(Clock::Utc() + TimeSpan::Days(1));
    }
    // The count starts again with the table and doesn't grow on.
    EXPECT_EQ(login.numberOfRewardReceived, 2);
}

TEST_F(ProfileTest, AVideoDoublesWhatADayBrings) {
    DailyLoginRewardData& login = *Save().dailyLoginRewardData;
    const auto& table = DailyLoginRewardInfo::Instance().rewards;
    // Finds the place in the table of the reward with this item.
    const auto dayOf = [&](ItemID item) {
        return std::ranges::find(table, item, [](const auto& reward) { return reward.item->infoId; }) -
               table.begin();
    };
    login.numberOfRewardReceived = static_cast<int>(dayOf(ItemID::gold));
    const int gold = Player().gold, once = login.Today(false).at(0).item->quantity;
    ReceiveReward(login.Today(true), [&] { return login.Take(); });
    EXPECT_EQ(Player().gold, gold + 2 * once);
    // Take answers false now, so nothing is handed over.
    ReceiveReward(login.Today(true), [&] { return login.Take(); });
    EXPECT_EQ(Player().gold, gold + 2 * once) << "it was taken";

    login.numberOfRewardReceived = static_cast<int>(dayOf(ItemID::petEgg1));
    ASSERT_EQ(login.Today(true).size(), 2u) << "each egg is opened by itself";
    EXPECT_EQ(login.Today(true)[1].item->quantity, 1);
}

}  // namespace
}  // namespace game
