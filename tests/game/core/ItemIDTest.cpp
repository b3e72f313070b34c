/*
 * Pins the numbers of items to their names, to the ships and pets they belong to, and to the kinds
 * that the game sorts them into. Samples are looked up in both directions, and whole ranges of
 * numbers are scanned, so an item that is moved or added in the wrong place shows up here.
 */
#include "game/core/ItemID.h"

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
    // Numbers may have gaps: 2088 and 2091 have names, this one has none.
    EXPECT_EQ(NamesOf(ItemID{}).NameOf(2089), nullptr);
    // insert() reports false for a number it has seen, which would leave NameOf() with two names
    // to choose from.
    std::set<int64_t> values;
    for (const auto& entry : NamesOf(ItemID{}).entries)
        EXPECT_TRUE(values.insert(entry.value).second) << entry.name << " shares its number";
}

TEST(ItemIDTest, ShipsAndPetsKnowTheirShards) {
    for (const MountType ship : {MountType::Tamblet_00, MountType::Tamblet_09, MountType::Ship_Bluetooth,
                                 MountType::TambletLegendary_06})
        EXPECT_EQ(MountTypeFromItemId(ItemIdFromMountType(ship)), ship);
    // There and back must give the same pet, also for the numbers from 10000 on.
    for (const int pet : {1, 89, 92, 10000, 10001})
        EXPECT_EQ(PetTypeFromItemId(ItemIdFromPetType(PetType(pet))), PetType(pet));
}

TEST(ItemIDTest, ItsNumberTellsWhatAnItemIs) {
    using enum ItemType;
    // Numbers below zero and those that belong to no other kind are Other.
    const std::pair<int, ItemType> types[] = {
        {-1, Other},   {9, Other},  {95, MountSoulStone}, {120, Weapon},     {499, Other},
        {525, Letter}, {1052, Egg}, {2094, PetShard},     {11001, PetShard}, {12505, Other}};
    for (const auto& [id, type] : types) EXPECT_EQ(ItemTypeForId(ItemID(id)), type) << id;

    // Tries each number from -1 to 30999 and returns those accepted in rising order, so a list
    // must match completely.
    const auto all = [](auto is) {
        std::vector<int> ids;
        for (int id = -1; id < 31000; ++id)
            if (is(ItemID(id))) ids.push_back(id);
        return ids;
    };
    EXPECT_EQ(all(IsItemAnEgg),
              (std::vector{1000, 1001, 1005, 1007, 1008, 1009, 1010, 1011, 1012, 1013, 1050}));
    // No number is in both egg lists, and 1052 is in neither although its type is Egg.
    EXPECT_EQ(all(IsItemAnEquipmentEgg), (std::vector{1002, 1003, 1006, 1051}));
    EXPECT_EQ(all(IsItemAPerk), (std::vector{12503, 12504, 12505, 12506, 12507, 12508, 12509}));
    EXPECT_EQ(all(IsItemAPetShard).size(), 95u + 2);
}

}  // namespace
}  // namespace game
