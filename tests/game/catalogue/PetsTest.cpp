/*
 * Checks how a pet's stat grows from its basic value, and that the list of pets and the lookup by
 * type agree.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "game/catalogue/pets/IPetInfo.h"

namespace game {
namespace {

TEST(PetsTest, AStatGrowsWithLevelAndEvolution) {
    const PetStat stat{.basicDamage = 20};
    EXPECT_FLOAT_EQ(stat.GetValue(1, 1), 20);
    EXPECT_FLOAT_EQ(stat.GetValue(6, 1), 20);
    EXPECT_FLOAT_EQ(stat.GetValue(2, 10), 128);
    EXPECT_FLOAT_EQ(stat.GetValue(9, 2), 40);  // beyond the last evolution it stays
    // A negative result is raised to 0.
    EXPECT_FLOAT_EQ((PetStat{.basicDamage = -5}).GetValue(1, 3), 0);
}

TEST(PetsTest, OnlyPetsOfTheGameAreHandedOut) {
    LogCapture log;
    ASSERT_FALSE(DOListPet::ListPetData().empty());
    for (const IPetInfo* pet : DOListPet::ListPetData()) EXPECT_EQ(DOListPet::GetPetInfo(pet->petType), pet);
    // Has to come before the lookup of None, which does write to the log.
    EXPECT_TRUE(log.lines.empty());
    EXPECT_EQ(DOListPet::GetPetInfo(PetType::None), nullptr);
    EXPECT_TRUE(log.Has("None"));
}

}  // namespace
}  // namespace game
