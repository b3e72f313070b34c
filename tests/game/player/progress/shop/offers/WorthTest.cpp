/*
 * Checks that gold, prices and sales are all valued by the diamond prices of the shop itself.
 */
#include "game/player/progress/shop/offers/Worth.h"

#include "game/catalogue/offers/ChapterPackInfo.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {

using WorthTest = ProfileTest;

TEST_F(WorthTest, IsMeasuredByTheShopsOwnPrices) {
    EXPECT_FLOAT_EQ(WorthOf(ItemID::gold, 2000), 20) << "as the shop trades it";
    EXPECT_FLOAT_EQ(DiamondsForPriceOf(50), 880) << "a pack of that price";
    EXPECT_FLOAT_EQ(DiamondsForPriceOf(10), 160) << "two of the smallest";
    const auto sale = [](int diamonds) {
        return SalePercentOf({{ItemID::diamond, diamonds}, {ItemID::vipPoint, 50}});
    };
    // The 50 points set the pack against 880 diamonds: 880 of 1760 is 50 percent off, while 500
    // gives 0 and not a negative sale.
    EXPECT_EQ(sale(880), 0);
    EXPECT_EQ(sale(500), 0);
    EXPECT_EQ(sale(1760), 50);
}

}  // namespace game
