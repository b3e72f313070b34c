// Ships on patrol fill jars, also while the game is closed; what is in them is the player's once.

#include "game/player/progress/patrol/ShipPatrol.h"

#include <cmath>

#include "engine/base/Json.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Each test begins at level 50 with no gold, no diamonds and an empty patrol record, so whatever
// the player owns later has come out of the jars.
class ShipPatrolTest : public ProfileTest {
  protected:
    ShipPatrolTest() {
        Player().level = 50;
        Player().gold = Player().diamond = 0;
        Data() = {};
    }
    static ShipPatrolData& Data() { return ShipPatrol::Data(); }
    static void Wait(double hours) { Clock::Set(Clock::Utc() + TimeSpan::Hours(hours)); }
    // All ships together have so many of them.
    void GiveStars(int stars) {
        // Each ship takes as many stars as it can hold and leaves the rest to the next: with a
        // maximum of 5, 8 stars become 5 and 3. A ship whose turn comes when none are left is not
        // summoned.
        for (const auto& ship : Save().mountData->listMountDetail) {
            ship->levelEvolution = std::min(stars, MountData::levelEvolutionMax);
            ship->hasSummoned = stars > 0;
            stars -= ship->levelEvolution;
        }
    }
    // A missing jar gives -1, which keeps it apart from a jar that exists but is empty.
    static int In(ItemID item) {
        const ShipPatrolItem* jar = Data().GetItemWithId(item);
        return jar ? jar->CurrentQuantity() : -1;
    }
};

TEST_F(ShipPatrolTest, AJarFillsUpToItsBrim) {
    const DOShipPatrolRewardData row{.id = ItemID::diamond, .speed = 3, .maxQuantity = 10};
    ShipPatrolItem jar;
    jar.QuickClaimItem(14400);
    EXPECT_EQ(jar.CurrentQuantity(), 0) << "nobody knows yet how fast it fills";
    // 2.5 hours at 3 an hour make 7.5: seven whole units and a half. One unit takes 3600 / 3 =
    // 1200 seconds, of which half, 600, are left.
    jar.StackItemToShipPatrol(row, 2.5f);
    EXPECT_EQ(jar.currentIntQuantity, 7);
    EXPECT_FLOAT_EQ(jar.currentFloatQuantity, 0.5f);
    EXPECT_FLOAT_EQ(jar.timeForOneUnit, 1200);
    EXPECT_FLOAT_EQ(jar.timeLeftForOneUnit, 600);
    // Two more hours would make 13.5. The whole units stop at 10, while the fraction is kept.
    jar.StackItemToShipPatrol(row, 2);
    EXPECT_EQ(jar.currentIntQuantity, 10);
    EXPECT_FLOAT_EQ(jar.currentFloatQuantity, 0.5f) << "the next one goes on";
    // Negative hours take units out again: one hour at 3 an hour leads from 10 to 7.
    jar.StackItemToShipPatrol(row, -1);
    EXPECT_EQ(jar.currentIntQuantity, 7) << "a clock that was set back";
    // So many hours exceed the range of an int by far, and still the result has to be the brim.
    jar.StackItemToShipPatrol(row, 1e30f);
    EXPECT_EQ(jar.currentIntQuantity, 10);

    jar.currentIntQuantity = 5;
    jar.currentFloatQuantity = 0;
    // 14400 seconds are 4 hours, or 12 units on top of 5. Ten fill the jar and seven are kept
    // beside it; CurrentQuantity adds both, and TakeAll hands out both and leaves nothing.
    jar.QuickClaimItem(14400);
    EXPECT_EQ(jar.currentIntQuantity, 10);
    EXPECT_EQ(jar.CurrentQuantity(), 17) << "hours at once are not lost above the brim";
    EXPECT_EQ(jar.TakeAll(), 17);
    EXPECT_EQ(jar.TakeAll(), 0);
}

TEST_F(ShipPatrolTest, ShipsPatrolWhileTheGameIsClosed) {
    GiveStars(0);
    // The first Update has no earlier time to count from, so it only sets the start. From there
    // gold comes at 20 an hour, 100 after five hours.
    ShipPatrol::Update();
    EXPECT_EQ(In(ItemID::gold), 0) << "the first hour begins now";
    Wait(5);
    ShipPatrol::Update();
    EXPECT_EQ(In(ItemID::gold), 100);
    const std::string file = ToJson(Data());
    // Writing and reading the record stands for closing and opening the game; the time of the last
    // update has to survive it.
    Data() = FromJson<ShipPatrolData>(file);
    const DateTime now = Clock::Utc();
    Clock::Set(now - TimeSpan::Days(9));
    ShipPatrol::Update();
    EXPECT_EQ(In(ItemID::gold), 100) << "a clock that went back empties no jar";
    Clock::Set(now);
    Wait(24 * 30);
    // No Update comes before this, so Collect itself must count the thirty days. At 20 an hour the
    // jar is full after 12 hours, at 240.
    const ShipPatrol::Collected home = ShipPatrol::Collect();
    ASSERT_EQ(home.rewards.size(), 1u);
    EXPECT_EQ(Player().gold, 240) << "no more than fits into the jar";
    EXPECT_TRUE(ShipPatrol::Collect().rewards.empty());
    EXPECT_EQ(Player().gold, 240);
}

TEST_F(ShipPatrolTest, StarsMakeABetterPatrol) {
    GiveStars(0);
    ShipPatrol::Update();
    Wait(2);
    // The stars change before the Update, yet the two hours behind it still count at the old 20 an
    // hour. Only afterwards does the level change.
    GiveStars(8);
    ShipPatrol::Update();
    EXPECT_EQ(In(ItemID::gold), 40) << "until now they flew as before";
    EXPECT_EQ(Data().currentActiveLevel, 3);
    EXPECT_TRUE(ShipPatrol::HasRisen());
    ShipPatrol::AcceptLevel();
    Wait(2);
    ShipPatrol::Update();
    // The 40 from before stay, and two hours at the new level's 50 an hour add 100.
    EXPECT_EQ(In(ItemID::gold), 140);
    EXPECT_EQ(In(ItemID::diamond), 0) << "a new jar was empty";
    // The fall lowers the accepted level too. Otherwise the climb back to 6 stars would not count
    // as a rise, since level 3 had been accepted before.
    GiveStars(4);
    ShipPatrol::Update();
    EXPECT_FALSE(ShipPatrol::HasRisen());
    GiveStars(6);
    ShipPatrol::Update();
    EXPECT_TRUE(ShipPatrol::HasRisen());

    Player().level = 1;
    Wait(2);
    ShipPatrol::Update();
    EXPECT_TRUE(Data().shipPatrolItem.empty()) << "nobody may patrol";
}

TEST_F(ShipPatrolTest, WhereEquipmentHasNoRoomItWaits) {
    GiveStars(20);
    ShipPatrol::Update();
    Wait(24);
    auto& pieces = Save().inventoryData->equipments;
    // Empty pieces fill the inventory until a single slot is free, too few for what the jar will
    // hold.
    while (Save().inventoryData->TotalEquipmentSlotsEmpty() > 1)
        pieces.push_back(std::make_shared<EquipmentItemData>());
    const size_t owned = pieces.size();
    ShipPatrol::Update();
    ASSERT_EQ(In(ItemID::EQUIPMENT_RANDOM), 2);
    // Two pieces lie in the jar and three more are kept beyond its brim, so five are waiting.
    Data().GetItemWithId(ItemID::EQUIPMENT_RANDOM)->currentIntQuickClaimRemain = 3;
    // Equipment comes out whole or not at all: although one slot is free, no piece is handed over
    // and all five stay for the next Collect.
    EXPECT_TRUE(ShipPatrol::Collect().lacksRoom);
    EXPECT_GT(Player().gold, 0) << "all else is the player's";
    EXPECT_EQ(pieces.size(), owned);
    EXPECT_EQ(In(ItemID::EQUIPMENT_RANDOM), 5);
    pieces.clear();
    const auto home = ShipPatrol::Collect().rewards;
    // Each piece is a reward of its own. No time has passed since the first Collect, so the other
    // jars add nothing.
    EXPECT_EQ(home.size(), 5u);
    EXPECT_EQ(pieces.size(), 5u);
}

TEST_F(ShipPatrolTest, QuickPatrolsAreCountedEachDay) {
    GiveStars(0);
    ShipPatrol::Update();
    Wait(1);
    const int videos = ShipPatrol::HurriesLeft();
    ASSERT_GT(videos, 0);
    Save().freeDailyData->lists = {{"Patrol", 1}};
    EXPECT_EQ(ShipPatrol::HurriesLeft(), videos + 1);
    // One hour of patrol has brought 20 gold; the quick one adds four hours at 20, that is 80.
    EXPECT_TRUE(ShipPatrol::Hurry().TakeAnswer());
    EXPECT_EQ(In(ItemID::gold), 20 + 80);
    EXPECT_EQ(ShipPatrol::HurriesLeft(), videos) << "the free one was first";
    const DOShipPatrolLevel& level = ShipPatrol::Level();
    // The record is called directly here to use up today's videos. One call more must be refused.
    for (int i = 0; i < videos; ++i) EXPECT_TRUE(Data().QuickClaimShipPatrol(level, 3600, true));
    const LogCapture log;
    EXPECT_FALSE(Data().QuickClaimShipPatrol(level, 3600, true));
    EXPECT_EQ(ShipPatrol::HurriesLeft(), 0);
    StorageHelper::ResetOnNewDay();
    EXPECT_EQ(ShipPatrol::HurriesLeft(), videos);
}

TEST_F(ShipPatrolTest, TwoJarsOfAKindBecomeOne) {
    // The gold jars hold 4 and 8, together 12, which is cut to the brim of 10. The diamond jar
    // between them stays.
    Data().shipPatrolItem = {{.maxQuantity = 10, .itemId = ItemID::gold, .currentIntQuantity = 4},
                             {.maxQuantity = 9, .itemId = ItemID::diamond, .currentIntQuantity = 1},
                             {.maxQuantity = 10, .itemId = ItemID::gold, .currentIntQuantity = 8}};
    Data().ValidateShipPatrolDataAndFixInfomationBugs();
    ASSERT_EQ(Data().shipPatrolItem.size(), 2u);
    EXPECT_EQ(In(ItemID::gold), 10);
}

}  // namespace
}  // namespace game
