/*
 * Checks how long a premium card lasts and which diamond packs count double. The first test buys
 * the same card twice and moves the clock to either side of its end, validating after each step
 * because that is when an expired card and its daily job go. The second looks at the
 * first-purchase event, absent and present.
 */
#include "game/player/progress/shop/offers/DiamondPacks.h"
#include "game/player/progress/shop/offers/PremiumCards.h"

#include "game/core/Names.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/inventory/InventoryData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using PremiumCardsTest = ProfileTest;

TEST_F(PremiumCardsTest, ACardLastsFromItsLastPurchase) {
    const auto buy = [&] {
        BeginPremiumCard(PremiumCard::super);
        return GetPremiumCardData(PremiumCard::super)->expiredDate;
    };
    EXPECT_FALSE(ShouldRemoveAllRV());
    const DateTime firstEnd = buy();
    Clock::Set(firstEnd - TimeSpan::Days(1));
    const DateTime end = buy();
    EXPECT_EQ(end, firstEnd + TimeSpan::Days(30)) << "its days follow those that were left";
    EXPECT_EQ(Save().premiumCardData->purchasedCards.size(), 1u);
    EXPECT_EQ(Save().listCronJobs.size(), 1u) << "its diamonds come once a day";
    EXPECT_EQ(Save().listCronJobs[0].expiredDate, end);

    // The end is told in the time of GetTimeNow and the clock is set in UTC, so the clock moves by
    // the difference between the two. It stops one second before the end, when the card still
    // counts.
    Clock::Set(Clock::Utc() + (end - DateTimeHelper::GetTimeNow()) - TimeSpan::Seconds(1));
    ValidatePremiumCardData();
    EXPECT_TRUE(ShouldRemoveAllRV());
    Clock::Set(Clock::Utc() + TimeSpan::Seconds(1));
    ValidatePremiumCardData();
    EXPECT_FALSE(ShouldRemoveAllRV());
    EXPECT_TRUE(Save().listCronJobs.empty());

    // An unknown card must leave no entry behind.
    PurchasePremiumCard("nobody's");
    EXPECT_TRUE(Save().premiumCardData->purchasedCards.empty());
}

TEST_F(PremiumCardsTest, DiamondsCountDoubleOnceForEachPack) {
    EXPECT_FALSE(DoubleFirstBuyDiamond("small"));
    auto& event = Save().firstDiamondsEvent;
    event = std::make_shared<FirstDiamondsEvent>();
    event->boughtPack = {"small"};
    EXPECT_FALSE(DoubleFirstBuyDiamond("small"));
    EXPECT_TRUE(DoubleFirstBuyDiamond("large")) << "until another event takes its place";
}

}  // namespace
}  // namespace game
