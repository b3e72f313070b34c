#include "engine/base/Random.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace engine {
namespace {

TEST(RandomTest, SharesReachBothEndsAndWholeNumbersStayBelowTheirs) {
    Random random(1);
    float lowest = 1, highest = 0;
    uint32_t count[3] = {};
    for (int i = 0; i < 100'000'000 && (lowest > 0 || highest < 1); ++i) {
        const float share = random.Share();
        lowest = std::min(lowest, share);
        highest = std::max(highest, share);
    }
    EXPECT_EQ(lowest, 0);
    EXPECT_EQ(highest, 1);
    for (int i = 0; i < 3000; ++i) ++count[random.Below(3)];
    EXPECT_GT(std::ranges::min(count), 900u);
    EXPECT_EQ(random.Below(0), 0u);
    EXPECT_EQ(random.Between(0.1f, 0.1f), 0.1f);
}

}  // namespace
}  // namespace engine
