/*
 * Checks cards that run out, the doubling of diamonds for packs not yet bought, and two short text
 * formats by calling static DataHelper functions. The card and diamond tests use the fixture's
 * save and move the clock or fill the save before asking again. The tests of prices and stage
 * offsets need no fixture, since they pass text in and compare what comes out.
 */
#include "game/save/DataHelper.h"

#include "game/core/Names.h"
#include "game/progress/events/PiggyBanks.h"
#include "game/progress/shop/StoreOffers.h"
#include "game/save/inventory/InventoryData.h"
#include "tests/game/save/ProfileTest.h"

namespace game {
namespace {

using DataHelperTest = ProfileTest;

TEST_F(DataHelperTest, ACardLastsFromItsLastPurchase) {
    // Ties the 40 daily diamonds to the end date just read from the save, so the card must be
    // bought before the item is added.
    const auto buy = [&] {
        DataHelper::PurchasePremiumCard(PremiumCard::super);
        const DateTime end = DataHelper::GetPremiumCardData(PremiumCard::super)->expiredDate;
        InventoryData::AddStackableItem(ItemID::DailyDiamond, 40, {end, PremiumCard::super});
        return end;
    };
    EXPECT_FALSE(DataHelper::ShouldRemoveAllRV());
    const DateTime firstEnd = buy();
    // One day before the end the card still runs. Buying it again must move its end and keep one
    // card and one cron job, not add a second of either.
    Clock::Set(firstEnd - TimeSpan::Days(1));
    const DateTime end = buy();
    EXPECT_GT(end, firstEnd);
    EXPECT_EQ(Save().premiumCardData->purchasedCards.size(), 1u);
    EXPECT_EQ(Save().listCronJobs.size(), 1u) << "its diamonds come once a day";

    // The end is measured against GetTimeNow, so the remaining span is added to Utc. That lands
    // one second before the end even if the two clocks differ.
    Clock::Set(Clock::Utc() + (end - DateTimeHelper::GetTimeNow()) - TimeSpan::Seconds(1));
    DataHelper::ValidatePremiumCardData();
    EXPECT_TRUE(DataHelper::ShouldRemoveAllRV());
    // The end itself no longer belongs to the card: at that second validation takes away both the
    // card and its cron job.
    Clock::Set(Clock::Utc() + TimeSpan::Seconds(1));
    DataHelper::ValidatePremiumCardData();
    EXPECT_FALSE(DataHelper::ShouldRemoveAllRV());
    EXPECT_TRUE(Save().listCronJobs.empty());

    DataHelper::PurchasePremiumCard("nobody's");
    EXPECT_TRUE(Save().premiumCardData->purchasedCards.empty());
}

TEST_F(DataHelperTest, DiamondsCountDoubleOnceForEachPack) {
    EXPECT_FALSE(DataHelper::DoubleFirstBuyDiamond("small"));
    auto& event = Save().metaEvent_DoubleFirstBuyDiamond;
    event = std::make_shared<MetaEvent_DoubleFirstBuyDiamond>();
    event->boughtPack = {"small"};
    // Without an event nothing doubles. With one, a pack listed in boughtPack is refused and
    // another is still granted.
    EXPECT_FALSE(DataHelper::DoubleFirstBuyDiamond("small"));
    EXPECT_TRUE(DataHelper::DoubleFirstBuyDiamond("large")) << "until another event takes its place";
}

TEST(PriceTexts, AreReadAsFarAsTheyMakeSense) {
    const LogCapture log;
    const auto read = [](std::string_view text) {
        std::string prices;
        for (const PriceInfo& price : DataHelper::Convert(text))
            prices +=
                std::to_string(static_cast<int>(price.currency)) + ":" + std::to_string(price.price) + " ";
        return prices;
    };
    EXPECT_EQ(read("gold:500/DIAMOND:20"), "0:500 1:20 ");
    // A part without a price and an unknown currency are dropped, but a price that is no number
    // keeps its currency and reads as 0.
    EXPECT_EQ(read("gold/pearls:3/socialPoint:many"), "2:0 ");
    EXPECT_EQ(read(""), "");
}

TEST(StageOffsets, AreThoseOfTheFirstRangeThatHoldsTheStage) {
    // Both ends of a range belong to it. Stage 10 lies in 1:10 and in 10:30 and takes 0.5 from the
    // first; 31 has an incomplete entry and gets 0.
    for (const auto& [stage, offset] : {std::pair{1, 0.5f}, {10, 0.5f}, {11, 1.5f}, {30, 1.5f}, {31, 0.0f}})
        EXPECT_EQ(DataHelper::OffsetAtStage("1:10:0.5,10:30:1.5,31", stage), offset) << stage;
    EXPECT_EQ(DataHelper::OffsetAtStage("", 0), 0);
}

}  // namespace
}  // namespace game
