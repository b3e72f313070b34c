/*
 * Checks that data kept in files of its own beside the main save survives restarts, damage, failed
 * writes and a change of player. Each test works on a fresh folder with a new World; values are
 * changed in memory, saved through StorageHelper or DataManager, and then read back from the file.
 * Writing happens in the background, so Background has to finish before a file is looked at.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/SaveFile.h"
#include "game/player/save/side/StorageHelper.h"
#include "game/player/services/CountAdjustStorage.h"

namespace game {
namespace {

// Loading prefers them in this order. The first is gzipped, the other two are scrambled.
constexpr const char *current = "urst/ShipDungeonV3Data.dat", *older = "urst/ShipDungeonV2Data.dat",
                     *oldest = "urst/ShipDungeonV2Data.tmp";

// An empty data folder, and one start of the program after the other.
class SideSaveTest : public testing::Test {
  protected:
    SideSaveTest() { Restart({}); }
    void Restart(const std::map<std::string, std::string>& files) {
        // The old World has to go first: emplace alone would destroy it only after the new files
        // were in place. The new one starts last, so that it finds them.
        world.reset();
        const std::string folder = testing::TempDir() + "sides";
        std::filesystem::remove_all(folder);
        DataFolder::Use(folder);
        for (const auto& [name, bytes] : files) DataFolder::Write(name, bytes);
        world.emplace();
    }
    ShipDungeonV2Data& Dungeons() { return ShipDungeonV2Storage::Current().data; }
    static int PlayedInFile() {
        // Without this the read could still find the file from before the last save.
        Background::Current().Finish();
        return FromJson<ShipDungeonV2Data>(*Gunzip(DataFolder::Read(current).value())).lastDungeonPlayedIndex;
    }

    std::optional<World> world;
};

TEST_F(SideSaveTest, TheBestFileThatCanBeReadIsTaken) {
    const auto text = [](int played) {
        return "{\"_lastDungeonPlayedIndex\":" + std::to_string(played) + "}";
    };
    // The two damaged cases differ in kind: a gzip cut off after 20 bytes, and an intact one whose
    // JSON is a list instead of an object. Both are kept aside byte for byte, and loading goes on
    // to the older file or, if that is unreadable too, to 0.
    const struct {
        const char* there;
        std::map<std::string, std::string> files;
        int played;
        bool keepsDamaged;
    } cases[] = {
        {"nothing", {}, 0, false},
        {"today's", {{current, Gzip(text(1))}, {older, Scramble(text(2))}}, 1, false},
        {"the first version's", {{older, Scramble(text(2))}, {oldest, Scramble(text(3))}}, 2, false},
        {"what it had not finished", {{oldest, Scramble(text(3))}}, 3, false},
        {"a damaged one", {{current, Gzip(text(1)).substr(0, 20)}, {older, Scramble(text(2))}}, 2, true},
        {"only damaged ones", {{current, Gzip("[]")}, {older, "?"}}, 0, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.there);
        const LogCapture log;
        Restart(c.files);
        EXPECT_EQ(Dungeons().lastDungeonPlayedIndex, c.played);
        EXPECT_EQ(log.Has("can't be read"), c.keepsDamaged);
        const auto kept = DataFolder::Read(std::string(current) + ".damaged1");
        EXPECT_EQ(kept, c.keepsDamaged ? std::optional(c.files.at(current)) : std::nullopt);

        // Whatever was read, saving has to produce the current file, even when there was nothing
        // at the start.
        StorageHelper::SaveData();
        EXPECT_EQ(PlayedInFile(), c.played);
    }
}

TEST_F(SideSaveTest, WhatCouldNotBeWrittenIsWrittenLater) {
    StorageHelper::SaveData();
    Background::Current().Finish();
    const std::string folder = *DataFolder::FullPath("urst"), away = folder + " away";
    std::filesystem::rename(folder, away);
    // A plain file now bears the folder's name, so nothing can be written beneath it.
    DataFolder::Write("urst", "no folder");
    int failures = 0;
    DataManager::OnSaveFailed().Add([&] { ++failures; });
    Dungeons().lastDungeonPlayedIndex = 1;
    {
        const LogCapture log;
        StorageHelper::SaveData();
        Background::Current().Finish();
    }
    EXPECT_EQ(failures, 1);
    std::filesystem::remove(folder);
    std::filesystem::rename(away, folder);
    EXPECT_EQ(PlayedInFile(), 0);
    // Nothing has changed since the failed attempt, so that attempt must not have marked the data
    // as saved.
    StorageHelper::SaveData();
    EXPECT_EQ(PlayedInFile(), 1);
}

TEST_F(SideSaveTest, WhoIsKilledBetweenTwoFilesHasPaidOnce) {
    DataManager::Init();
    const auto buy = [this] {
        DataManager::Instance().playerData->gold += 1;
        ++Dungeons().lastDungeonPlayedIndex;
        ShipDungeonV2Storage::Current().Save();
        ASSERT_TRUE(DataManager::SaveNow());
        Background::Current().Finish();
    };
    buy();
    const std::string before = *DataFolder::Read(current);
    buy();
    // Puts back the side file of the first purchase, as if the program had died before writing the
    // second, while the main save already holds 2 gold. The main save therefore has to bring the
    // newer side value with it. Restart would not do here, because it empties the folder.
    DataFolder::Write(current, before);
    world.reset();
    world.emplace();
    DataManager::Init();
    EXPECT_EQ(DataManager::Instance().playerData->gold, 2);
    EXPECT_EQ(Dungeons().lastDungeonPlayedIndex, 2);
}

TEST_F(SideSaveTest, WhatIsThePlayersChangesHandsWithTheSave) {
    auto& milestones = CountAdjustStorage::Current().data.countLoginReward;
    const auto play = [&](int dungeon) {
        Dungeons().lastDungeonPlayedIndex = dungeon;
        milestones = dungeon;
    };
    play(3);
    const StorageHelper::Copies first = StorageHelper::CopyThoseOfPlayer();
    DataManager::ResetToDefault();
    EXPECT_EQ(Dungeons().lastDungeonPlayedIndex, 0) << "somebody begins anew";
    EXPECT_EQ(milestones, 3) << "but on the same device";
    EXPECT_EQ(PlayedInFile(), 0);

    play(4);
    // Nobody calls SaveData here, so changing hands must write the file itself. The dungeons
    // return to the copied 3, while the device's milestones stay at 4.
    DataManager::ChangeHands(std::make_unique<DataManager>(), first);
    EXPECT_EQ(PlayedInFile(), 3);
    EXPECT_EQ(milestones, 4);
    DataManager::ChangeHands(std::make_unique<DataManager>());
    EXPECT_EQ(PlayedInFile(), 0) << "a copy without it is no gift of another player";
    const LogCapture log;
    play(4);
    DataManager::ChangeHands(std::make_unique<DataManager>(), {{"ShipDungeonV3Data", "[1]"}});
    EXPECT_EQ(PlayedInFile(), 0) << "nor is a damaged one";
}

TEST_F(SideSaveTest, AHigherVipLevelCountsBeforeAnybodyLookedAtTheDungeons) {
    Restart({{current, Gzip("{\"_todayAttempt\":1}")}});
    // Nothing has asked for the dungeons yet, so the bonus must reach them even if they are loaded
    // only after the points came, and must add to the 1 from the file.
    DataManager::Install(std::make_unique<DataManager>());
    const VipLevelInfo& best = VipInfo::Instance().levels.back();
    DataManager::Instance().playerData->vipData.AddPoints(best.vipPoint);
    ASSERT_GT(best.shipDungeonV2LimitBonus, 0);
    EXPECT_EQ(Dungeons().TodayAttempt(), 1 + best.shipDungeonV2LimitBonus);
}

}  // namespace
}  // namespace game
