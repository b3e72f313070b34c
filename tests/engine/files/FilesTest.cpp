/*
 * Checks how data is kept on disk: the writable folder, read-only assets, packing, preferences and
 * work in the background. The tests work on real files, in a folder that the fixture empties
 * before and after each of them. Much of this is about failure: a name that leads outside, a write
 * that breaks off or a damaged file must give an empty result or the old content, not half of
 * something.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/files/AssetFile.h"
#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "engine/files/Preferences.h"
#include "tests/engine/AssetFolder.h"

namespace engine {
namespace {

// Clears the folder at the start as well, since a run that broke off may have left files behind.
class FilesTest : public testing::Test {
  protected:
    const std::string folder = testing::TempDir() + "vantaril-files";
    FilesTest() {
        std::filesystem::remove_all(folder);
        DataFolder::Use(folder);
    }
    ~FilesTest() override { std::filesystem::remove_all(folder); }
};

TEST_F(FilesTest, StayWithinTheirFolder) {
    // The length is given because the text holds a zero byte, which must be kept.
    EXPECT_TRUE(DataFolder::Write("saves/a.dat", std::string("x\0y", 3)));
    EXPECT_EQ(DataFolder::Read("saves/a.dat"), std::string("x\0y", 3));
    LogCapture log;
    for (const char* name : {"", ".", "..", "../a", "/etc/passwd", "saves/../../a"}) {
        EXPECT_FALSE(DataFolder::Write(name, "x")) << name;
        EXPECT_FALSE(DataFolder::Read(name)) << name;
    }
    EXPECT_FALSE(DataFolder::Read("saves/a.dat", 2));                         // longer than expected
    EXPECT_EQ(DataFolder::List("saves"), std::vector<std::string>{"a.dat"});  // nothing left beside it
}

TEST_F(FilesTest, AFailedWriteLeavesTheOldOne) {
    DataFolder::Write("a.dat", "old");
    // A new version is first written under this name. With a folder there, that step fails before
    // the old file is touched.
    std::filesystem::create_directory(folder + "/a.dat.new");  // in the way
    LogCapture log;
    EXPECT_FALSE(DataFolder::Write("a.dat", "new"));
    EXPECT_EQ(DataFolder::Read("a.dat"), "old");
}

TEST_F(FilesTest, TwoWritersOfOneFileDontMix) {
    const std::string a(300'000, 'a'), b(300'000, 'b');
    for (int i = 0; i < 20; ++i) {
        std::thread other([&] { EXPECT_TRUE(DataFolder::Write("s.dat", a)); });
        EXPECT_TRUE(DataFolder::Write("s.dat", b));
        other.join();
        const auto read = DataFolder::Read("s.dat");
        // A failed read equals neither text, so it is caught here too.
        EXPECT_TRUE(read == a || read == b);
    }
}

TEST_F(FilesTest, AssetsAreReadFromTheirOwnFolderOnly) {
    // The second file really exists beside the asset folder, so it is refused for its name and not
    // because it is missing.
    const AssetFolder assets({{"tables/a.json", "{}"}, {"../secret", "x"}});
    EXPECT_EQ(ReadAsset("tables/a.json"), "{}");
    for (const std::string name : {"../secret", "tables/../../secret", "/etc/passwd", "tables", "", "b"})
        EXPECT_FALSE(ReadAsset(name)) << name;
}

TEST_F(FilesTest, GzipComesBackWholeOrNotAtAll) {
    std::string text;
    for (int i = 0; i < 20'000; ++i) text += std::to_string(i * 7919 % 1000);
    const std::string packed = Gzip(text);
    EXPECT_LT(packed.size(), text.size());
    EXPECT_EQ(Gunzip(packed), text);
    EXPECT_EQ(Gunzip(packed, text.size()), text);
    // The limit is the unpacked size: exactly that size passes, one byte less is refused.
    EXPECT_FALSE(Gunzip(packed, text.size() - 1));
    // Gzip ends with 8 bytes of checksum and length, so cutting 9 also takes a byte of the data.
    EXPECT_FALSE(Gunzip(std::string_view(packed).substr(0, packed.size() - 9)));
    std::string damaged = packed;
    damaged[damaged.size() / 2] ^= 0x10;
    EXPECT_FALSE(Gunzip(damaged));
    EXPECT_FALSE(Gunzip("plain text"));
    EXPECT_EQ(Gunzip(Gzip("")), "");
}

TEST_F(FilesTest, PreferencesSurviveARestartAndADamagedFile) {
    {
        World world;
        Preferences::Current().Set("volume", 0.3f);
        Preferences::Current().Set("name", std::string("Mỹ \"x\""));
        world.Frame();
        // No frame follows, so the end of the world has to store this value.
        Preferences::Current().Set("volume", 0.4f);  // right before the end
    }
    {
        World world;
        EXPECT_EQ(Preferences::Current().Float("volume"), 0.4f);
        EXPECT_EQ(Preferences::Current().Text("name"), "Mỹ \"x\"");
        // A value of another type counts as missing and gives the fallback.
        EXPECT_EQ(Preferences::Current().Int("name", 5), 5);
    }
    DataFolder::Write("preferences.json", "{\"volume\":");
    LogCapture log;
    World world;
    EXPECT_FALSE(Preferences::Current().Has("volume"));
    // The damaged file is put aside under another name, and the preferences start empty.
    EXPECT_TRUE(DataFolder::Exists("preferences.damaged"));
}

TEST_F(FilesTest, WorkInTheBackgroundIsToldInOrderOnTheMainLoop) {
    World world;
    world.waitsForLoads = true;
    std::string told;
    const auto main = std::this_thread::get_id();
    Background& background = Background::Current();
    LogCapture log;
    // The first job takes longest, yet its answer must come first: the order is that of the calls
    // to Run.
    background.Run([] { std::this_thread::sleep_for(std::chrono::milliseconds(5)); },
                   [&] {
                       told += "a";
                       EXPECT_EQ(std::this_thread::get_id(), main);
                       background.Run([] {}, [&] { told += "c"; });
                   });
    // A job that throws is logged, and its answer still follows.
    background.Run([] { throw std::runtime_error("disk full"); }, [&] { told += "b"; });
    EXPECT_EQ(told, "");
    // As the world waits for loads, one frame also delivers "c", which was only asked for while
    // "a" was being told.
    world.Frame();
    EXPECT_EQ(told, "abc");
    EXPECT_TRUE(log.Has("disk full"));
}

}  // namespace
}  // namespace engine
