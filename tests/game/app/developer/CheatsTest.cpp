/*
 * Runs the developer cheats by name against the profile of the fixture and reads the results back
 * from the save, the clock and the preferences. Cheats that need a number or an item take it from
 * named values, which SetCheatValue fills from text before RunCheat is called. What one cheat
 * changes stays for the next within a test, so several checks build on the order of the calls.
 */
#include "game/app/developer/Cheats.h"

#include "engine/files/Preferences.h"
#include "game/app/developer/options/SROptions.h"
#include "game/catalogue/offers/DailyLoginRewardInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Names.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/EggStoreData.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using CheatsTest = ProfileTest;

TEST_F(CheatsTest, EachLeavesASaveThatCanBeRead) {
    for (const CheatPage& page : CheatPages())
        for (const Cheat& cheat : page.cheats) {
            // A new log for each cheat, so that an error is blamed on the cheat that caused it.
            // The one error let through is the request to start a run, because some cheats need a
            // fight and none is going on here.
            const LogCapture log;
            EXPECT_TRUE(RunCheat(cheat.name));
            for (const auto& line : log.lines)
                EXPECT_TRUE(line.level != LogLevel::Error || line.message.ends_with("start a run first"))
                    << cheat.name << ": " << line.message;
            // The save is turned into text and loaded again after each cheat, so a value that
            // can't make this round trip is found at the cheat that wrote it.
            EXPECT_TRUE(DataManager::Load(Save().GenerateDataJsonString())) << cheat.name;
        }
    EXPECT_FALSE(RunCheat("CheatEverything"));
}

TEST_F(CheatsTest, TheClockCanBeTurned) {
    const DateTime before = DateTimeHelper::GetTimeNow();
    int mornings = 0;
    DateTimeHelper::Instance().day.onChange.Add([&mornings] { ++mornings; });
    RunCheat("Day+1");
    RunCheat("Min+1");
    // One day and one minute are 86,400 + 60 = 86,460 seconds. The tolerance of 2 leaves room for
    // the real time that passes between the two readings.
    EXPECT_NEAR((DateTimeHelper::GetTimeNow() - before).TotalSeconds(), 24 * 60 * 60 + 60, 2);
    EXPECT_EQ(mornings, 1);
    RunCheat("StopSimulate");
    EXPECT_NEAR((DateTimeHelper::GetTimeNow() - before).TotalSeconds(), 0, 2);
}

TEST_F(CheatsTest, TheyDoWhatTheySay) {
    RunCheat("CheatGetDiamond");
    RunCheat("CheatRefillAllEggSlots");
    // The second refill finds the slots full already and must not add to them: the store still
    // holds 4 eggs.
    RunCheat("CheatRefillAllEggSlots");
    RunCheat("CheatMaximumLevelForAllTamblets");
    RunCheat("CheatGenerateAllPets");
    EXPECT_GE(Player().diamond, 10'000);
    EXPECT_EQ(Save().inventoryData->eggStoreData.NumberOfEggs(), 4);
    for (const auto& ship : Save().mountData->listMountDetail) EXPECT_TRUE(ship->IsMaxLevel());
    EXPECT_EQ(Save().petData->listPetDetail.size(), 100u);

    Save().missionData->ResetDailyMission();
    RunCheat("CheatForceCompleteForAllDailyMissions");
    ASSERT_FALSE(Save().missionData->dailyMissions.empty());
    for (const auto& mission : Save().missionData->dailyMissions) EXPECT_TRUE(mission->IsCompleted());

    const int level = Player().seasonPassData.currentStep;
    RunCheat("CheatAddBattlePassRewardLevel");
    EXPECT_EQ(Player().seasonPassData.currentStep, level + 1);
    RunCheat("CheatRemoveBattlePassRewardLevel");
    EXPECT_EQ(Player().seasonPassData.currentStep, level);
}

TEST_F(CheatsTest, TakeTheirNumbersFromTheCommandLine) {
    const int diamonds = Player().diamond;
    EXPECT_TRUE(SetCheatValue("NumAdd", "7"));
    EXPECT_TRUE(SetCheatValue("CheatItemId", "diamond"));
    RunCheat("CheatAddItem");
    EXPECT_EQ(Player().diamond, diamonds + 7);
    const LogCapture log;
    // Both kinds of mistake are refused with false: a known value given an item that doesn't
    // exist, and a value whose name is unknown.
    EXPECT_FALSE(SetCheatValue("CheatItemId", "moonlight"));
    EXPECT_FALSE(SetCheatValue("Moonlight", "1"));
}

TEST_F(CheatsTest, RememberOnTheDevice) {
    const auto& device = Preferences::Current();
    const auto read = [] { return SROptions::Current().forceShowBanner; };
    // Options are found by position here, so a new entry before this one in DeviceOptions would
    // make the test read another.
    const CheatValue& banner = DeviceOptions()[1].values[0];
    // The preference is a number while the option is a bool: a stored 2 reads as false, and
    // setting the option to true stores 1.
    Preferences::Current().Set(Preference::forceBanner, 2);
    banner.read();
    EXPECT_FALSE(read());
    SetCheatValue("ForceShowBanner", "true");
    EXPECT_EQ(device.Int(Preference::forceBanner), 1);
    DeviceOptions()[1].values[1].read();
    EXPECT_EQ(SROptions::Current().versionCheckForceShowBanner, "30900");
}

TEST_F(CheatsTest, WinAsManyChaptersAsThereAre) {
    const StoryModeData& story = *Save().storyModeData;
    const auto win = [](const char* chapters) {
        SetCheatValue("TargetChapter", chapters);
        RunCheat("CheatStage");
    };
    win("2");
    // Winning 2 chapters finishes stages 0 and 1, so the current map is the first one of stage 2.
    // The map just before it has its 3 stars, and the current one has none yet.
    const int maps = StoryModeData::GetMapIndexByStageIndexAndSubMapIndex(2, 0);
    EXPECT_EQ(story.currentMap, maps);
    EXPECT_EQ(story.lastCurrentStage, 1);
    EXPECT_EQ(story.stars[static_cast<size_t>(maps) - 1], 3);
    EXPECT_EQ(story.stars[static_cast<size_t>(maps)], 0);
    // Numbers out of range are cut to what exists: a million ends within the list of stars, and -3
    // counts as no chapter won, which leaves the last stage at -1.
    win("1000000");
    const int all = story.currentMap;
    EXPECT_LE(all, static_cast<int>(story.stars.size()));
    win("-3");
    EXPECT_EQ(story.currentMap, 0);
    EXPECT_EQ(story.lastCurrentStage, -1);
}

TEST_F(CheatsTest, GoRoundTheGiftsOfTheDays) {
    DailyLoginRewardData& login = *Save().dailyLoginRewardData;
    // One short of the full round, so the next day wraps to 0: with 7 rewards, 6 would become 0.
    // Going back from 0 stays at 0 and doesn't wrap to the end.
    login.numberOfRewardReceived = static_cast<int>(DailyLoginRewardInfo::Instance().rewards.size()) - 1;
    RunCheat("ComeToNextDay");
    EXPECT_EQ(login.numberOfRewardReceived, 0);
    RunCheat("ComeToPrevDay");
    EXPECT_EQ(login.numberOfRewardReceived, 0);
    EXPECT_TRUE(login.CanReceive());
}

TEST(Pets, AreMadeWhenTheyHaveATable) {
    for (const int made : {1, 90, 100, 10000}) EXPECT_TRUE(IsPetImplemented(static_cast<PetType>(made)));
    for (const int unmade : {0, 500}) EXPECT_FALSE(IsPetImplemented(static_cast<PetType>(unmade)));
}

}  // namespace
}  // namespace game
