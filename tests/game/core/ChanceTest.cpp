/*
 * Tests the game's draws by chance: rows by weight, indices, shuffles and generators that are kept
 * in a save. RowAt turns a given number into a row and can be checked exactly, while the random
 * draws are checked by counting many of them. The last tests send a RandomProvider through JSON
 * and compare its next numbers with those of the original.
 */
#include "game/core/Chance.h"

#include <gtest/gtest.h>

#include "engine/base/Date.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/files/DataFolder.h"
#include "game/core/RandomProvider.h"

namespace game {
namespace {

struct Row : Weightable {
    char name = 0;
};
Row Weighing(float weight, char name) {
    Row row;
    row.weight = weight;
    row.name = name;
    return row;
}

class ChanceTest : public testing::Test {
  protected:
    // Files of these tests go to a temporary folder and not to a player's data.
    ChanceTest() { DataFolder::Use(testing::TempDir() + "chance"); }
    World world;
};

TEST_F(ChanceTest, ADrawFallsOnTheRowWhoseWeightItReaches) {
    // The weights add up to 1, 1 and 4. A draw of 0.5 falls within the first, 2 and even the full
    // 4 within the last, and the row of weight 0 covers nothing.
    const std::vector<Row> rows = {Weighing(1, 'a'), Weighing(0, 'b'), Weighing(3, 'c')};
    EXPECT_EQ(RowAt(rows, 0)->name, 'a');
    EXPECT_EQ(RowAt(rows, 0.5f)->name, 'a');
    EXPECT_EQ(RowAt(rows, 2)->name, 'c');
    EXPECT_EQ(RowAt(rows, 4)->name, 'c');

    // 0.1f is not exact, so the sum gathers rounding errors. A draw equal to the whole sum must
    // still find the last row and not run off the end.
    std::vector<Row> tenths;
    float total = 0;
    for (char name = '0'; name <= '9'; ++name) {
        tenths.push_back(Weighing(0.1f, name));
        total += 0.1f;
        EXPECT_EQ(RowAt(tenths, total)->name, name) << "the highest draw falls on the last row";
    }

    // If nothing weighs anything, the first row is taken, so only an empty list gives null.
    const std::vector<Row> weightless = {Weighing(0, 'a'), Weighing(0, 'b')}, none;
    EXPECT_EQ(DrawByWeight(weightless)->name, 'a');
    EXPECT_EQ(DrawByWeight(none), nullptr);
}

TEST_F(ChanceTest, RowsComeUpAsOftenAsTheyWeigh) {
    const auto rows =
        std::vector{std::make_shared<Row>(Weighing(1, 'a')), std::make_shared<Row>(Weighing(3, 'b'))};
    SeededRandom generator(7);
    // Draws must work with a given generator and with null alike. Three quarters of 4000 is 3000,
    // with a usual spread of about 27, so 150 is a wide margin.
    for (SeededRandom* from : {&generator, static_cast<SeededRandom*>(nullptr)}) {
        int heavy = 0;
        for (int i = 0; i < 4000; ++i) heavy += DrawByWeight(rows, from)->name == 'b';
        EXPECT_NEAR(heavy, 3000, 150);
    }
}

TEST_F(ChanceTest, IndicesWithoutWeightAreNeverDrawn) {
    int drawn[4] = {};
    // Negative weights count as 0, which leaves indices 1 and 3 with even chances. The result is
    // read unchecked here, as there is something to draw; without any positive weight it is empty.
    for (int i = 0; i < 1000; ++i) ++drawn[*DrawIndexByWeight(std::vector{0, 5, -2, 5})];
    EXPECT_EQ(drawn[0] + drawn[2], 0);
    EXPECT_NEAR(drawn[1], 500, 80);
    EXPECT_FALSE(DrawIndexByWeight(std::vector{0, -1}));
    EXPECT_FALSE(DrawIndexByWeight(std::vector<int>()));
}

TEST_F(ChanceTest, AShuffledListHoldsTheSameThings) {
    std::vector<int> list = {1, 2, 3, 4, 5, 6, 7, 8}, before = list;
    Shuffle(list);
    EXPECT_NE(list, before);
    std::sort(list.begin(), list.end());
    EXPECT_EQ(list, before);
    EXPECT_EQ(PickSome(list, 3).size(), 3u);
    EXPECT_EQ(PickSome(list, 20).size(), 8u);
    for (int i = 0; i < 20; ++i) {
        // Picks from one end of five indices, beginning at the outermost: 0, 1 from the front or
        // 4, 3 from the back. Asking for all five gives nothing.
        const auto end = PickEnd(5, 2);
        EXPECT_TRUE(end == std::vector({0, 1}) || end == std::vector({4, 3}));
    }
    EXPECT_TRUE(PickEnd(5, 5).empty());
}

TEST_F(ChanceTest, SavedGeneratorsGoOnWhereTheyWere) {
    Clock::Set(DateTime(2026, 2, 9));  // day 40
    RandomProvider provider;
    provider.InitData();
    EXPECT_EQ(provider.randomAndIds.size(), 12u);
    EXPECT_NE(provider.Get(RandomProvider::shopEgg).Below(1 << 30),
              provider.Get(RandomProvider::shopEquipment).Below(1 << 30));

    // A day later, so that the 40 expected below can only come from the save and not from the
    // clock.
    Clock::Set(DateTime(2026, 2, 10));
    auto loaded = FromJson<RandomProvider>(ToJson(provider));
    // Both sides draw once for each id and have to stay in step, even for a generator that had not
    // been used before saving.
    for (const char* id : {RandomProvider::shopEgg, RandomProvider::shopShipShardChest})  // the second is new
        EXPECT_EQ(loaded.Get(id).Below(1 << 30), provider.Get(id).Below(1 << 30)) << id;
    EXPECT_EQ(loaded.dayOfYear, 40);
    // Gives the clock back, so that later tests do not run on this fixed date.
    Clock::Release();
}

TEST_F(ChanceTest, ADamagedGeneratorBeginsAnew) {
    LogCapture log;
    RandomProvider provider;
    const int first = provider.Get("egg").Below(1 << 30);
    // The text to replace is what a generator holds after exactly one draw. If it were not found,
    // the save would stay whole and give its second number, and the comparison with the first
    // would fail.
    auto damaged = FromJson<RandomProvider>(Replace(ToJson(provider), "\"_inextp\":22", "\"_inextp\":4711"));
    EXPECT_EQ(damaged.Get("egg").Below(1 << 30), first);
    EXPECT_TRUE(log.Has("egg"));
}

}  // namespace
}  // namespace game
