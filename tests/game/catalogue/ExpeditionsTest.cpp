/*
 * Checks two lookups by position: the first level of a patrol that brings an item, counted from 0,
 * and the rules of the hunt's slots, counted from 1.
 */
#include <gtest/gtest.h>

#include "game/catalogue/expeditions/DOShipPatrol.h"
#include "game/player/progress/hunt/TreasureHuntV2Rules.h"

namespace game {

TEST(ExpeditionsTest, APatrolKnowsFromWhichLevelOnSomethingIsFound) {
    DOShipPatrol patrol;
    patrol.listLevel.resize(4);
    patrol.listLevel[2].rewardDatas = {{ItemID::diamond, 1, 1}};
    patrol.listLevel[3].rewardDatas = patrol.listLevel[2].rewardDatas;
    // Levels 2 and 3 both bring diamonds, so the lower one has to win.
    EXPECT_EQ(patrol.GetMinimumActiveIndex(ItemID::diamond), 2);
    EXPECT_EQ(patrol.GetMinimumActiveIndex(ItemID::exp), 3) << "nobody has it: the last";
}

TEST(ExpeditionsTest, SlotsOfTheHuntOpenInOrder) {
    const TreasureHuntV2Rules& rules = TreasureHuntV2Rules::Instance();
    int levelBefore = 0;
    for (int slot = 1; slot <= 6; ++slot) {
        ASSERT_TRUE(rules.SlotRule(slot)) << slot;
        // exchange hands back the level of the slot before and keeps this one for the next round.
        // Starting from 0, even the first slot must ask for level 1 or more.
        EXPECT_GT(rules.SlotRule(slot)->requiredLevel,
                  std::exchange(levelBefore, rules.SlotRule(slot)->requiredLevel));
    }
    EXPECT_FALSE(rules.SlotRule(7));
    EXPECT_EQ(rules.DurationOf(TreasureHuntV2Difficulty::Level_2), TimeSpan::Seconds(7200));
}

}  // namespace game
