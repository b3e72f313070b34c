/*
 * Checks the weighted draws behind chests and eggs: grades, equipment, pets, and the stars of a
 * gacha. The fixture installs a new DataManager for each test, because the event draws keep their
 * counts in the save and the player's own ship is read from it. Tests set weights directly, then
 * compare what is drawn with what the save holds afterwards.
 */
#include <gtest/gtest.h>

#include <map>

#include "engine/base/Log.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/rewards/PetGacha.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/ships/MountData.h"

namespace game {
namespace {

class RewardsTest : public testing::Test {
  protected:
    // The world member is built before this body runs and destroyed after the destructor's, so it
    // outlives the installed save at both ends.
    RewardsTest() { DataManager::Install(std::make_unique<DataManager>()); }
    ~RewardsTest() override { DataManager::Install(nullptr); }
    World world;
};

TEST_F(RewardsTest, WhatWeighsNothingNeverComes) {
    SeededRandom seeded(7);
    for (int i = 0; i < 100; ++i) {
        // Grades count from 1, so a weight only in the second place must give 2, with a generator
        // passed in or with null.
        EXPECT_EQ((GradeRateInfo{{0, 1}}).GetGrade(i % 2 ? &seeded : nullptr), 2);
        EXPECT_EQ((GradeRateInfo{{0, 0}}).GetGrade(), 1);
        EXPECT_EQ(GradeRateInfo{}.GetGrade(), 1);
    }
    RewardCollectInfo chest;
    chest.poolRewardEquipment = {{ItemID{100}, 0}, {ItemID{200}, 2}};
    EXPECT_EQ(chest.GetEquipmentType(), ItemID::none);  // its rate is 0
    chest.rewardEquipmentDropRate = 1;
    for (int i = 0; i < 100; ++i) EXPECT_EQ(chest.GetEquipmentType(), ItemID{200});
    // The drop rate is still 1, but no weight is left to draw from.
    chest.poolRewardEquipment[1].weight = 0;
    EXPECT_EQ(chest.GetEquipmentType(), ItemID::none);
}

TEST_F(RewardsTest, ASaleCountsTheEggsWithoutAPet) {
    DataManager& save = DataManager::Instance();
    save.petEggEvent = std::make_shared<PetEggEvent>();
    save.equipmentEggEvent = std::make_shared<EquipmentEggEvent>();
    auto& pets = save.petEggEvent->petWeights;
    auto& pieces = save.equipmentEggEvent->equipmentWeights;
    pets = {{.petType = PetType{1}, .count = 4}, {.petType = PetType{2}, .count = 4}};
    pieces = {{.itemType = ItemID{100}, .count = 1}, {.itemType = ItemID{200}}};
    RewardCollectInfo egg;
    egg.poolRewardPet = {{PetType{2}}};
    egg.poolRewardEquipment = {{ItemID{100}}};
    EXPECT_EQ(egg.GetPetTypeEvent21(), PetType::None);  // it has none, and counts for nothing
    EXPECT_EQ(pets[0].count, 4);
    egg.rewardPetDropRate = egg.rewardEquipmentDropRate = 1;
    EXPECT_EQ(egg.GetPetTypeEvent21(), PetType{2});
    // The pet that wasn't drawn goes from 4 to 5 and the drawn one falls to 0. Pet 1 is counted
    // although this egg's pool doesn't hold it.
    EXPECT_EQ(pets[0].count, 5);
    EXPECT_EQ(pets[1].count, 0);
    EXPECT_EQ(egg.GetEquipmentTypeEvent21(), ItemID{100});
    EXPECT_EQ(pieces[0].count, 0);
    EXPECT_EQ(pieces[1].count, 1);
}

TEST_F(RewardsTest, HeartsOfTheFirstShipAreThoseOfThePlayersOwn) {
    MountData& ships = *DataManager::Instance().mountData;
    ships.originalMountType = MountType::Tamblet_06;
    ASSERT_TRUE(DOListItem::GetItemInfo(ItemID::originalMountSoulStone));
    EXPECT_EQ(DOListItem::GetItemInfo(ItemID::originalMountSoulStone)->id, ItemID{16});
}

TEST_F(RewardsTest, TheSameGeneratorGivesTheSameEgg) {
    const RewardCollectInfo& egg = RewardCollectInfo::Of(ItemID::petEgg2);
    const auto open = [&] {
        // Both runs must start from an equal save as well as an equal seed.
        DataManager::Install(std::make_unique<DataManager>());
        SeededRandom seeded(3);
        std::vector<PetType> pets;
        for (int i = 0; i < 20; ++i) pets.push_back(egg.GetPetType(&seeded)->petType);
        return pets;
    };
    EXPECT_EQ(open(), open());
}

TEST_F(RewardsTest, StarsAreDrawnBeforeThePet) {
    const std::vector<RewardPetCollectInfo> pool{{PetType{1}}, {PetType{2}}, {PetType{3}}, {PetType{999}}};
    const PetGacha rare(pool, {0, 1, 3, 5, 0});  // nobody has four stars
    ASSERT_EQ(rare.groups.size(), 2u);
    std::map<int, int> stars;
    for (int i = 0; i < 400; ++i) {
        const auto pet = rare.Draw();
        ASSERT_TRUE(pet);
        EXPECT_EQ(pet->levelEvolution, pet->petType == PetType{1} ? 3 : 2);
        ++stars[pet->levelEvolution];
    }
    // The weight 5 for four stars has no pet and drops out, leaving 1 to 3: about 300 of 400
    // draws. Weights laid on single pets would give 240 at most.
    EXPECT_NEAR(stars[3], 300, 50);
    EXPECT_FALSE(PetGacha(pool, {0, 0}).Draw());
}

}  // namespace
}  // namespace game
