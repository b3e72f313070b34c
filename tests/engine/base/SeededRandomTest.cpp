/*
 * Pins the numbers that the seed hash and the generator give, then checks the limits of Between
 * and what IsSound says about the state. Sound states come from drawing, broken ones from
 * overwriting a single number inside a fresh generator.
 */
#include "engine/base/SeededRandom.h"

#include <gtest/gtest.h>

#include <limits>

namespace engine {
namespace {

TEST(SeededRandomTest, HashesSeedsAsAgreed) {
    EXPECT_EQ(SeedHash(""), 371857150);
    EXPECT_EQ(SeedHash("a"), 372029373);
    EXPECT_EQ(SeedHash("ShopEgg"), 802821469);
}

TEST(SeededRandomTest, DrawsTheAgreedNumbers) {
    // The first numbers of two seeds: saved games rely on them.
    SeededRandom zero(0), one(1), smallest(std::numeric_limits<int32_t>::min()),
        largest(std::numeric_limits<int32_t>::max());
    EXPECT_NEAR(zero.Share(), 0.7262432699679598, 1e-15);
    EXPECT_NEAR(one.Share(), 0.24866858415709278, 1e-15);
    // The smallest int32 has no positive counterpart in its type: the negative of -2147483648 does
    // not fit. Both ends of the range have to start with the same draw.
    EXPECT_EQ(smallest.Share(), largest.Share());
}

TEST(SeededRandomTest, KeepsWithinItsBounds) {
    SeededRandom random(7);
    for (int i = 0; i < 2000; ++i) {
        // The bounds are given the wrong way round on purpose; the result still lies from 2 up to
        // but not including 5.
        const float f = random.Between(5.0f, 2.0f);
        EXPECT_GE(f, 2);
        EXPECT_LT(f, 5);
        const int n = random.Between(-3, 3);
        EXPECT_GE(n, -3);
        EXPECT_LT(n, 3);
    }
    EXPECT_EQ(random.Between(3, 3), 3);
}

TEST(SeededRandomTest, TellsABrokenStateFromASoundOne) {
    SeededRandom random(42);
    for (int i = 0; i < 300; ++i) {
        EXPECT_TRUE(random.IsSound()) << i;
        random.Share();
    }
    // Reaches a member by the offset in the field table and writes over it as int32 numbers, so
    // index 30 lies 120 bytes behind the member's start. Each call spoils a generator of its own.
    const auto spoil = [](const char* field, size_t index, int32_t number) {
        SeededRandom spoilt(42);
        const auto found = SeededRandom::FieldTable().Find(field);
        auto* at = reinterpret_cast<int32_t*>(reinterpret_cast<char*>(&spoilt) + found.offset);
        at[index] = number;
        return spoilt.IsSound();
    };
    EXPECT_FALSE(spoil("_inext", 0, 99));
    EXPECT_FALSE(spoil("_inextp", 0, 0));
    EXPECT_FALSE(spoil("_inextp", 0, 22));
    EXPECT_FALSE(spoil("_seedArray", 30, -1));
}

}  // namespace
}  // namespace engine
