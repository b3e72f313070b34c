/*
 * Runs the developer's cheats by name on a test profile and checks that the save stays readable
 * and that the main ones have their effect. A last test pins down which pet numbers are in the
 * game.
 */
#include "game/developer/Cheats.h"

#include "game/progress/EggStoreData.h"
#include "game/progress/missions/MissionData.h"
#include "game/save/inventory/InventoryData.h"
#include "game/save/pets/PetData.h"
#include "game/save/ships/MountData.h"
#include "tests/game/save/ProfileTest.h"

namespace game {
namespace {

using CheatsTest = ProfileTest;

TEST_F(CheatsTest, EachLeavesASaveThatCanBeRead) {
    for (const Cheat& cheat : Cheats()) {
        // Made anew for each cheat, so an error is blamed on the one that caused it.
        const LogCapture log;
        EXPECT_TRUE(RunCheat(cheat.name));
        for (const auto& line : log.lines)
            EXPECT_NE(line.level, LogLevel::Error) << cheat.name << ": " << line.message;
        // Writes the save as JSON and reads it back, which would fail if a cheat had left
        // something that cannot be stored.
        EXPECT_TRUE(DataManager::Load(Save().GenerateDataJsonString())) << cheat.name;
    }
    EXPECT_FALSE(RunCheat("CheatEverything"));
}

TEST_F(CheatsTest, TheyDoWhatTheySay) {
    RunCheat("CheatGetDiamond");
    RunCheat("CheatRefillAllEggSlots");
    // The second time finds the slots full and must add nothing: four eggs remain.
    RunCheat("CheatRefillAllEggSlots");
    RunCheat("CheatMaximumLevelForAllTamblets");
    RunCheat("CheatGenerateAllPets");
    EXPECT_GE(Player().diamond, 10'000);
    EXPECT_EQ(Save().inventoryData->eggStoreData.NumberOfEggs(), 4);
    for (const auto& ship : Save().mountData->listMountDetail) EXPECT_TRUE(ship->IsMaxLevel());
    EXPECT_EQ(Save().petData->listPetDetail.size(), 93u);

    Save().missionData->ResetDailyMission();
    RunCheat("CheatForceCompleteForAllDailyMissions");
    // Without missions the loop below would pass without checking anything.
    ASSERT_FALSE(Save().missionData->dailyMissions.empty());
    for (const auto& mission : Save().missionData->dailyMissions) EXPECT_TRUE(mission->IsCompleted());

    const int level = Player().seasonPassData.currentStep;
    RunCheat("CheatAddBattlePassRewardLevel");
    EXPECT_EQ(Player().seasonPassData.currentStep, level + 1);
    RunCheat("CheatRemoveBattlePassRewardLevel");
    EXPECT_EQ(Player().seasonPassData.currentStep, level);
}

TEST(Pets, AreMadeUpToANumber) {
    // The numbers have a gap at 90 and 91 and stop after 95, to go on at 10000.
    for (const int made : {1, 89, 92, 95, 10000}) EXPECT_TRUE(IsPetImplemented(static_cast<PetType>(made)));
    for (const int unmade : {90, 91, 96, 99}) EXPECT_FALSE(IsPetImplemented(static_cast<PetType>(unmade)));
}

}  // namespace
}  // namespace game
