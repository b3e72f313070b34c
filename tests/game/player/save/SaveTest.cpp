/*
 * Tests how the profile gets to disk and back: saving, restarting, reading old or damaged files,
 * and being killed midway. A save replaces the current file, and a readable one before it becomes
 * the backup; Init falls back to the backup and throws if that can't be used either. After
 * Restart, Init has to run before the profile can be reached. Save and MarkChanged leave the
 * saving to a frame and the writing to the background, so tests run Frame and then Finish before
 * they look at the file.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>

#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "game/core/GameSetting.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/SaveFile.h"
#include "tests/game/player/save/ManyThings.h"

namespace game {
namespace {

constexpr const char *current = "PlayerInfo3.dat", *backup = "PlayerInfo3.bak";

// An empty data folder, and one start of the program after the other.
class SaveTest : public testing::Test {
  protected:
    SaveTest() {
        const std::string folder = testing::TempDir() + "save";
        std::filesystem::remove_all(folder);
        DataFolder::Use(folder);
        Clock::Set(DateTime(2026, 6, 15, 16));
        Restart();
    }
    ~SaveTest() override { Clock::Release(); }
    void Restart() {
        world.reset();
        world = std::make_unique<World>();
    }
    static void WaitASecond() {
        for (int i = 0; i < 61; ++i) World::Current().Frame(false);
    }
    // Reads what is on disk, not the profile in memory; the file has to exist and unpack.
    static int GoldInFile(const char* name) {
        return DataManager::Load(*Gunzip(*DataFolder::Read(name)))->playerData->gold;
    }
    static void SaveGold(int gold) {
        DataManager::Instance().playerData->gold = gold;
        ASSERT_TRUE(DataManager::SaveNow());
    }

    std::unique_ptr<World> world;
};

TEST_F(SaveTest, AProfileSurvivesARestart) {
    DataManager::Init();
    DataManager& save = DataManager::Instance();
    OwnManyThings(save, 20);
    save.inventoryData->eggStoreData.AddEgg(ItemID::goldEgg, MountType::Tamblet_03);
    save.inventoryData->eggStoreData.HatchEgg(0);
    ASSERT_TRUE(DataManager::SaveNow());
    const std::string before = save.GenerateDataJsonString();

    Restart();
    EXPECT_THROW(DataManager::Instance(), std::logic_error);
    DataManager::Init();
    EXPECT_TRUE(DataManager::Instance().GenerateDataJsonString() == before);
}

TEST_F(SaveTest, ADamagedFileGivesWayToTheOneBeforeAndIsKept) {
    DataManager::Init();
    SaveGold(1);
    SaveGold(2);
    EXPECT_EQ(GoldInFile(backup), 1);
    const std::string damaged = DataFolder::Read(current)->substr(0, 300);
    DataFolder::Write(current, damaged);

    Restart();
    {
        LogCapture log;
        DataManager::Init();
        EXPECT_TRUE(log.Has("PlayerInfo3.dat can't be read"));
    }
    EXPECT_EQ(DataManager::Instance().playerData->gold, 1);
    // Saving puts the damaged file aside under a new name. Were it made the backup as usual, it
    // would replace the good one with gold 1.
    SaveGold(3);
    EXPECT_EQ(GoldInFile(current), 3);
    EXPECT_EQ(GoldInFile(backup), 1) << "a file that can't be read is no backup";
    EXPECT_EQ(DataFolder::Read("PlayerInfo3.dat.damaged1"), damaged);
}

TEST_F(SaveTest, NothingIsOverwrittenUntilThePlayerHasChosen) {
    DataFolder::Write(current, "nonsense");
    // Unpacks and is valid JSON, but an array and not the object a save has to be.
    DataFolder::Write(backup, Gzip("[1,2]"));
    LogCapture log;
    // The second try must fail like the first: a failed Init leaves no profile, and SaveNow then
    // refuses to write.
    for (int tries = 0; tries < 2; ++tries) EXPECT_THROW(DataManager::Init(), std::runtime_error);
    EXPECT_FALSE(DataManager::IsInited());
    EXPECT_FALSE(DataManager::SaveNow());

    // Stands for the choice to begin anew. From here saving is allowed, and both unreadable files
    // are kept under other names.
    DataManager::ResetToDefault();
    ASSERT_TRUE(DataManager::SaveNow());
    EXPECT_EQ(DataFolder::Read("PlayerInfo3.dat.damaged1"), "nonsense");
    EXPECT_EQ(DataFolder::Read("PlayerInfo3.bak.damaged1"), Gzip("[1,2]"));
    Restart();
    DataManager::Init();
    EXPECT_TRUE(DataManager::IsInited());
}

TEST_F(SaveTest, SavesOfTheFirstVersionAreRead) {
    const std::string json = R"({"_playerData":{"gold":77,"name":"Ngọc ⭐🚀"},"_missionData":)"
                             R"({"finishedMainMissionDate":"03/05/2021 17:04:09"}})";
    // The old file starts with a UTF-8 byte order mark, which isn't part of the scrambled text. No
    // PlayerInfo3 file exists here, so Init turns to this name.
    DataFolder::Write("plr.bak", "\xEF\xBB\xBF" + Scramble(json));
    DataManager::Init();
    EXPECT_EQ(DataManager::Instance().playerData->gold, 77);
    EXPECT_EQ(DataManager::Instance().playerData->name, "Ngọc ⭐🚀");
    EXPECT_TRUE(DataManager::Instance().missionData->completedOldStarterMissions);
    EXPECT_EQ(DataManager::Instance().saveVersionCode, 4);

    DataManager::Instance().SaveForDebug();
    const std::string copy = DataFolder::Read("debug-user-json.dat").value();
    // Two copies are written, one packed and one scrambled. Scrambling the unpacked one gives the
    // other, and Load takes the scrambled text as it is.
    EXPECT_EQ(Scramble(*Gunzip(DataFolder::Read("debug-user.dat").value())), copy);
    EXPECT_EQ(DataManager::Load(copy)->playerData->gold, 77);
}

TEST_F(SaveTest, AValueOfTheWrongKindCostsNothingElse) {
    // Valid JSON with a text for gold and a number for pastEvents. Gold falls back to 0, while
    // diamond and loginCount beside them are still read.
    const std::string file =
        Gzip(R"({"_playerData":{"gold":"many","diamond":5},"pastEvents":7,"loginCount":9})");
    DataFolder::Write(current, file);
    {
        const LogCapture log;
        DataManager::Init();
        EXPECT_TRUE(log.Has("a part of the save is lost"));
    }
    const PlayerData& player = *DataManager::Instance().playerData;
    EXPECT_EQ(player.gold, 0);
    EXPECT_EQ(player.diamond, 5);
    EXPECT_EQ(DataManager::Instance().loginCount, 9);
    SaveGold(3);
    EXPECT_EQ(DataFolder::Read("PlayerInfo3.dat.damaged1"), file) << "support may still look at it";
}

// They wait until that version reads the save again, however often this one has saved it meanwhile.
TEST_F(SaveTest, WhatALaterVersionAllowsIsPassedOn) {
    DataManager::Init();
    DataManager& before = DataManager::Instance();
    // Above what this version allows. Loading cuts a level to the limit and notes the rest in
    // beyondLimits: were the limit 300, 5000 would become 300 and 4700.
    before.playerData->level = 5'000;
    const auto pet = before.petData->AddNewPet(PetType::Pet_00);
    pet->level = 700;
    pet->passiveSkills.push_back(PassiveSkillDetail::OfPet(pet->id, PassiveSkillType(4'321), 1, 0));
    const auto ship = before.mountData->GetMountDetail(MountType::Tamblet_03);
    ship->level = 600;
    const std::string ofShip = "level of ship " + std::to_string(static_cast<int>(ship->mountType));
    before.cashShopData->specialPacks.push_back({.packageId = "pack of a later version"});
    before.achievementData->achievements.push_back({.achievementId = 9'876, .isClaimedReward = true});
    // Three rounds, since the rest could get lost or be added twice when a profile already cut is
    // saved and read again.
    for (int times = 0; times < 3; ++times) {
        ASSERT_TRUE(DataManager::SaveNow());
        Restart();
        DataManager::Init();
        DataManager::Instance().cashShopData->InitSpecialPackIfNeeded();
        DataManager::Instance().achievementData->Init();
    }
    DataManager& save = DataManager::Instance();
    const PetDetail& same = *save.petData->listPetDetail.back();
    EXPECT_LT(save.playerData->level, 5'000);
    EXPECT_EQ(save.playerData->level + save.beyondLimits["level"], 5'000);
    EXPECT_EQ(same.level + save.beyondLimits["level of pet " + same.id], 700);
    EXPECT_EQ(save.mountData->GetMountDetail(MountType::Tamblet_03)->level + save.beyondLimits[ofShip], 600);
    EXPECT_EQ(same.passiveSkills.back().myType, PassiveSkillType(4'321));
    ASSERT_EQ(save.achievementData->ofLaterVersions.size(), 1u);
    EXPECT_TRUE(save.achievementData->ofLaterVersions[0].isClaimedReward) << "nobody gets it once more";
    EXPECT_TRUE(std::ranges::count(save.cashShopData->ofLaterVersions, "pack of a later version",
                                   &WSSpecialPack::packageId));
}

TEST_F(SaveTest, ListsAreReadWithoutGaps) {
    // Nulls are dropped from listPetDetail, so four entries become two. In leftPetDetails the
    // position counts, so "6" stays at index 1. An empty list of selected ships gets Tamblet_00.
    const auto save = DataManager::Load(
        R"({"_petData":{"listPetDetail":[null,{"id":"5"},null,{"id":"6"}],"leftPetDetails":[null,"6",null]},)"
        R"("_mountData":{"_listSelectedMount":[]}})");
    ASSERT_EQ(save->petData->listPetDetail.size(), 2u);
    EXPECT_EQ(save->petData->listPetDetail[1]->id, "6");
    EXPECT_EQ(save->petData->leftPetDetails[1], "6");
    EXPECT_EQ(save->mountData->listSelectedMount[0], MountType::Tamblet_00);
}

TEST_F(SaveTest, EveryChangeIsSavedWithinASecond) {
    DataManager::Init();
    const auto change = [](int gold) {
        DataManager::Instance().playerData->gold = gold;
        DataManager::MarkChanged();
    };
    // Lets the pause between saves pass, so that the next frame can save the first change at once.
    WaitASecond();
    change(1);
    EXPECT_TRUE(DataManager::IsSaveDue());
    World::Current().Frame(false);
    Background::Current().Finish();
    EXPECT_FALSE(DataManager::IsSaveDue());
    change(2);  // too early for another save
    // The second change must be saved even while the game's time stands still, so the pause can't
    // be counted in scaled time.
    World::Current().time.scale = 0;
    Background::Current().Finish();
    EXPECT_EQ(GoldInFile(current), 1);
    WaitASecond();
    Background::Current().Finish();
    EXPECT_EQ(GoldInFile(current), 2);
    EXPECT_FALSE(DataManager::IsSaveDue());

    DataManager::SetContinuousSave(false);
    change(3);
    WaitASecond();
    Background::Current().Finish();
    EXPECT_EQ(GoldInFile(current), 2);
    EXPECT_TRUE(DataManager::IsSaveDue());
}

TEST_F(SaveTest, WhatDevelopersTryOutIsNotSaved) {
    DataManager::Init();
    SaveGold(1);
    GameSetting::Current().isTestRun = true;
    DataManager::Instance().playerData->gold = 2;
    DataManager::Save();
    WaitASecond();
    const LogCapture log;
    EXPECT_FALSE(DataManager::SaveNow());
    Background::Current().Finish();
    EXPECT_EQ(GoldInFile(current), 1);
}

TEST_F(SaveTest, ALateWriteNeverReplacesALaterSave) {
    DataManager::Init();
    WaitASecond();
    DataManager::Instance().playerData->gold = 1;
    Background::Current().Run([] { usleep(50'000); });  // holds the save up
    DataManager::Save();
    World::Current().Frame(false);
    // Gold 1 now waits in the background behind the 50 ms of sleep while gold 2 is saved directly.
    // Whatever becomes of the older write, it mustn't end up in the file.
    SaveGold(2);
    Background::Current().Finish();
    EXPECT_EQ(GoldInFile(current), 2);
}

TEST_F(SaveTest, AFullDiskIsToldAndTheChangeStaysDue) {
    DataManager::Init();
    SaveGold(1);
    int told = 0;
    DataManager::OnSaveFailed().Add([&] { ++told; });
    // Writing this makes a folder of the name before the slash, and no file can be written where a
    // folder is.
    DataFolder::Write("PlayerInfo3.tmp.new/in the way", "");  // where the new file would be written
    DataManager::Instance().playerData->gold = 2;
    DataManager::MarkChanged();
    LogCapture log;
    EXPECT_FALSE(DataManager::SaveNow());
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(DataManager::IsSaveDue());
    EXPECT_EQ(GoldInFile(current), 1);
}

// Saves as fast as it can until it is killed; tells each save before it begins and after it is done.
[[noreturn]] void SaveUntilKilled(int pipe) {
    // Runs in the forked child, which has a copy of the parent's profile and counts on from its
    // gold.
    DataManager& save = DataManager::Instance();
    for (int gold = save.playerData->gold + 1;; ++gold) {
        save.playerData->gold = gold;
        // A second value, in another part of the save, changes along with gold, so a file mixed
        // from two saves would show.
        save.petData->countTimeExtendSlotPet = gold;
        // The sign tells the two apart: 12 before gold 12 is saved, -12 after it. Gold is at least
        // 2 here, so there is no doubtful 0.
        const int begun = gold, done = -gold;
        if (write(pipe, &begun, sizeof begun) < 0) _exit(1);
        // _exit ends the child at once, without the exit handlers it has inherited from the
        // parent.
        if (!DataManager::SaveNow()) _exit(1);
        if (write(pipe, &done, sizeof done) < 0) _exit(1);
    }
}

TEST_F(SaveTest, KilledAtAnyInstantItComesBackWithTheLastSaveOrTheOneBefore) {
    DataManager::Init();
    OwnManyThings(DataManager::Instance(), 40);
    const auto start = std::chrono::steady_clock::now();
    SaveGold(1);
    // The length of one save, over which the moment of the kill is spread below.
    const auto oneSave =
        std::chrono::duration_cast<std::chrono::microseconds>(std::chrono::steady_clock::now() - start);
    Random random(7);
    int saves = 0;
    for (int kill = 0; kill < 100; ++kill) {
        int pipe[2];
        ASSERT_EQ(::pipe(pipe), 0);
        Background::Current().Finish();  // the child has no other thread that could go on with it
        const pid_t child = fork();
        if (child == 0) SaveUntilKilled(pipe[1]);
        // The parent's copy of the writing end has to be closed, or the reading below would wait
        // forever after the child's death.
        close(pipe[1]);
        int begun = 0, done = 0;
        // Somewhere in the first, second or third save.
        for (int steps = 1 + 2 * random.Below(3); steps > 0; --steps) {
            // One, three or five messages are read, so the last tells of a beginning: with +2, -2,
            // +3, -3, +4, begun is 4 and done is 3.
            int told = 0;
            ASSERT_GT(read(pipe[0], &told, sizeof told), 0);
            (told > 0 ? begun : done) = std::abs(told);
        }
        usleep(static_cast<useconds_t>(random.Below(static_cast<uint32_t>(oneSave.count()))));
        ::kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        // Messages sent between the last read and the kill are still in the pipe; without them
        // begun and done could be too low.
        for (int told; read(pipe[0], &told, sizeof told) > 0;) (told > 0 ? begun : done) = std::abs(told);
        close(pipe[0]);

        Restart();
        const LogCapture log;
        DataManager::Init();
        DataManager& save = DataManager::Instance();
        // With begun 12 and done 11, gold may be 11 or 12; with both at 12, it has to be 12.
        const int gold = save.playerData->gold;
        ASSERT_GE(gold, done) << "a finished save is gone";
        ASSERT_LE(gold, begun);
        ASSERT_GE(gold, begun - 1);
        // The parent's SaveGold(1) leaves the second value at 0, so gold 1 is matched by 0 + 1;
        // the child sets both alike.
        ASSERT_EQ(gold, save.petData->countTimeExtendSlotPet + (gold == 1));
        ASSERT_EQ(save.petData->listPetDetail.size(), 40u);
        saves = gold;
    }
    EXPECT_GT(saves, 50) << "they were killed before they saved";
}

TEST_F(SaveTest, AThousandMutatedFilesAreReadWithoutAWrongProfile) {
    DataManager::Init();
    OwnManyThings(DataManager::Instance(), 3);
    SaveGold(500);
    const std::string sound = DataManager::Instance().GenerateDataJsonString();
    const std::string bytes = *DataFolder::Read(current);
    std::filesystem::remove(*DataFolder::FullPath(backup));  // it must not help out
    Random random(11);
    const auto mutate = [&](std::string text) {
        // One to four edits of at most 60 characters can erase 240, so the text has to be longer
        // for the next edit to find a place.
        for (int edits = 1 + random.Below(4); edits > 0; --edits) {
            const size_t at = static_cast<size_t>(random.Below(static_cast<int>(text.size())));
            const size_t length =
                std::min<size_t>(text.size() - at, static_cast<size_t>(1 + random.Below(60)));
            switch (random.Below(4)) {
                case 0:
                    text[at] = static_cast<char>(random.Below(256));
                    break;
                case 1:
                    text.erase(at, length);
                    break;
                case 2:
                    text.insert(at, text.substr(at, length));
                    break;
                default:
                    // Pieces that break the structure, change a value's kind or overflow:
                    // 99999999999 is beyond 32 bits, 1e999 beyond a double.
                    text.insert(at, std::array{"null", "[", "{", "-1", "99999999999", "\"\"",
                                               "1e999"}[static_cast<size_t>(random.Below(7))]);
            }
        }
        return text;
    };
    LogCapture log;
    int refused = 0;
    for (int i = 0; i < 1000; ++i) {
        // What the disk did to a file shows; what somebody wrote into one must at least be playable.
        const bool onDisk = i % 2 == 0;
        // The stream is a temporary, closed at the end of the statement, so the file is complete
        // before Init reads it.
        std::ofstream(*DataFolder::FullPath(current), std::ios::binary)
            << (onDisk ? mutate(bytes) : Gzip(mutate(sound), 1));
        DataManager::Install(nullptr);
        try {
            DataManager::Init();
        } catch (const std::runtime_error&) {
            ++refused;
            continue;
        }
        DataManager& save = DataManager::Instance();
        const std::string read = save.GenerateDataJsonString();
        if (onDisk) {
            // Gzip carries a checksum of its content. A file changed on disk is therefore refused
            // or, where an edit changed nothing that counts, read like the sound one.
            ASSERT_TRUE(read == sound) << "mutation " << i;
        }
        // What was accepted has to be stable: read and written once more, it gives the same text.
        ASSERT_TRUE(DataManager::Load(read)->GenerateDataJsonString() == read) << "mutation " << i;
        for (const auto& pet : save.petData->listPetDetail) ASSERT_TRUE(pet);
        for (const auto& ship : save.mountData->listMountDetail) ASSERT_TRUE(ship);
    }
    // Half of the files, 500, were changed on disk, so more refusals than that mean edited texts
    // were refused too. Fewer than 1000 mean that some were read.
    EXPECT_GT(refused, 500);
    EXPECT_LT(refused, 1000);
}

TEST_F(SaveTest, WhatUnpacksWithoutEndIsRefused) {
    // Forty million equal digits pack into a small file. The backup has to be refused as well, or
    // Init would fall back to it.
    DataFolder::Write(current, Gzip("{\"a\":[" + std::string(40'000'000, '0'), 1));
    // Well-formed, with 2'000'001 elements in about 4 MB, so bad syntax can't be why it is
    // refused.
    DataFolder::Write(backup, Gzip(
                                  "{\"a\":[0" +
                                      [] {
                                          std::string many;
                                          for (int i = 0; i < 2'000'000; ++i) many += ",0";
                                          return many;
                                      }() +
                                      "]}",
                                  1));
    LogCapture log;
    EXPECT_THROW(DataManager::Init(), std::runtime_error);
}

}  // namespace
}  // namespace game
