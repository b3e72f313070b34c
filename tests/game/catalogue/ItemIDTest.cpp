/*
 * Pins names of items to their numbers in both directions, and checks that turning ships and pets
 * into items and back loses nothing.
 */
#include "game/catalogue/ItemID.h"

#include <gtest/gtest.h>

#include <set>

namespace game {
namespace {

TEST(ItemIDTest, NamesAndNumbersBelongTogether) {
    for (const auto& [name, value] : std::initializer_list<std::pair<const char*, int64_t>>{
             {"gold", 0},
             {"medal", 9},
             {"SoulStone_Tamblet_09", 19},
             {"Equipment_Jewelry_20", 320},
             {"EventItemZ", 525},
             {"shipShardChest1", 1052},
             {"Shard_Kinnabel_88", 2088},
             {"Shard_Kinnabel_91", 2091},
             {"ConsumableX2Exp", 10006},
             {"IncreaseUpgradeEquipmentSuccessRatePerk", 12509},
             {"IAP_PACKAGE_WEEKLY_OFFER_8", 20040},
             {"DailyDiamond", 30008}}) {
        EXPECT_EQ(NamesOf(ItemID{}).ValueOf(name), value) << name;
        EXPECT_STREQ(NamesOf(ItemID{}).NameOf(value), name);
    }
    // The numbers have gaps: 2088 and 2091 are taken, while 2089 has no name and gives null
    // instead of a neighbour.
    EXPECT_EQ(NamesOf(ItemID{}).NameOf(2089), nullptr);
    std::set<int64_t> values;
    // insert reports false for a number that is already in the set. Two names with one number
    // could not both come back from NameOf.
    for (const auto& entry : NamesOf(ItemID{}).entries)
        EXPECT_TRUE(values.insert(entry.value).second) << entry.name << " shares its number";
}

TEST(ItemIDTest, ShipsAndPetsKnowTheirShards) {
    for (const MountType ship : {MountType::Tamblet_00, MountType::Tamblet_09, MountType::Ship_Bluetooth})
        EXPECT_EQ(MountTypeFromItemId(ItemIdFromMountType(ship)), ship);
    // 89 and 92 leave a gap between them and 10000 is far beyond the small numbers, so the
    // conversion has to hold for more than one unbroken run.
    for (const int pet : {1, 89, 92, 10000, 10001})
        EXPECT_EQ(PetTypeFromItemId(ItemIdFromPetType(PetType(pet))), PetType(pet));
}

}  // namespace
}  // namespace game
