/*
 * Keeps a cloud storage in a map from address to bytes and checks that a save uploaded on one
 * device can be fetched on another. Requests of CloudFiles end in Answered, which stores, returns,
 * refuses or stays silent as the fields of the fixture tell it. TakeAnotherDevice replaces the
 * world and the data folder but leaves the map alone, so the cloud outlives the device. A download
 * only hands over a copy, and the game of the device stays as it was until Install is called.
 */
#include "game/player/account/CloudSave.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <map>

#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/net/CheckInternet.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"

namespace game {
namespace {

using platform::CloudFiles;

class CloudSaveTest : public testing::Test {
  protected:
    using Files = std::map<std::string, std::string>;
    // The slash of the player's id "a/b" is escaped as %2F, so that it can't split the path. The
    // address with _V3 holds compressed bytes, the other one the bare text of the first version.
    static constexpr const char *packed = "https://cloud.example/SaveData/a%2Fb_V3",
                                *plain = "https://cloud.example/SaveData/a%2Fb";

    CloudSaveTest() { TakeAnotherDevice(); }

    // Signed in there already, with a new game of its own.
    void TakeAnotherDevice() {
        // The old world has to go before its folder is deleted, and the new one may only start
        // once the data folder points to the emptied place.
        world.reset();
        const std::string folder = testing::TempDir() + "cloud";
        std::filesystem::remove_all(folder);
        DataFolder::Use(folder);
        world.emplace();
        DataManager::ResetToDefault();
        world->Get<CheckInternet>().ask = [this] { return isOnline; };
        Preferences::Current().Set(Preference::loginType, static_cast<int>(LoginType::GooglePlay));
        platform::SocialServices::Current().gameService.user = {.id = "a/b", .accessToken = "t0ken"};
        CloudSave::Current();
        CloudFiles::Current().address = "https://cloud.example";
        CloudFiles::Current().send = [this](HttpRequest request) { return Answered(request); };
    }
    Request<HttpReply> Answered(const HttpRequest& request) {
        EXPECT_EQ(request.headers.at("Authorization"), "Bearer t0ken");
        // The answer is kept and never given, so the request stays open until the caller gives up
        // by itself.
        if (isSilent || request.url == silentFile) return unanswered.emplace_back();
        HttpReply reply{.outcome = HttpReply::Outcome::Answered, .status = 200};
        // Until this moment uploads are refused as well, and a refused one leaves nothing in the
        // map.
        if (world->time.realNow < worksFrom) {
            reply.status = trouble;
        } else if (request.put) {
            files[request.url] = *request.put;
        } else if (files.contains(request.url)) {
            reply.body = files[request.url];
        } else {
            reply.status = 404;
        }
        return reply;
    }
    template <class T>
    T Hear(const Request<T>& request) {
        // Waits 4200 frames at most, so a request that is never answered fails the check below
        // instead of hanging the test.
        for (int frame = 0; frame < 70 * 60 && !request.IsAnswered(); ++frame) world->Frame(false);
        EXPECT_TRUE(request.IsAnswered());
        T answer = request.TakeAnswer();
        world->Frame(false);
        EXPECT_FALSE(LoadingCanvas::Instance().IsShowing());
        return answer;
    }
    // What the player was told, and reads no more.
    std::string Message() {
        // Reads the first open popup, or gives an empty text if there is none. All are closed
        // afterwards, so that the next case doesn't read an old message.
        const auto& open = PopupManager::Instance().PopupsActive();
        const std::string message =
            open.empty() ? "" : open[0]->GetObject().FindDescendant("message")->Get<Label>().Text();
        PopupManager::Instance().UnActiveAllPopups();
        return message;
    }
    PlayerData& Player() { return *DataManager::Instance().playerData; }

    LogCapture log;
    Files files;
    bool isOnline = true, isSilent = false;
    double worksFrom = 0;
    int trouble = 503;
    std::string silentFile;
    std::vector<Answer<HttpReply>> unanswered;
    // Declared last and therefore destroyed first: the handler given to CloudFiles uses the fields
    // above.
    std::optional<World> world;
};

TEST_F(CloudSaveTest, ACopyIsFoundOnAnotherDevice) {
    Player().socialId = "a/b";
    Player().gold = 77;
    std::vector<MissionValueType> counted;
    // Adds the kind as many times as the reported amount, so a single entry below means one report
    // of exactly 1.
    ProgressReports::Current().onMissionValue.Add(
        [&](MissionValueType what, int more) { counted.insert(counted.end(), more, what); });
    ASSERT_TRUE(Hear(CloudSave::Current().Upload()));
    EXPECT_EQ(counted, std::vector{MissionValueType::BackupData});
    EXPECT_EQ(Message(), Texts::Of("Setting/Setting_SaveSuccessDescription"));
    EXPECT_GT(DataManager::Instance().lastSaveTime, DateTime());
    // Throws if the copy was stored under any other address than the packed one.
    const std::string copy = files.at(packed), text = *Gunzip(copy);
    // The device has noted the time of its save by now, but the text in the cloud still has the
    // default one.
    EXPECT_GT(DataManager::Load(text)->lastDateOnline, DateTime());
    EXPECT_EQ(DataManager::Load(text)->lastSaveTime, DateTime());

    constexpr double never = 1e9;
    // Code 0 goes with a save, any other with none. "has both" proves that the packed copy wins,
    // since "{}" would belong to no player. "has a damaged one" proves that a broken packed copy
    // is reported, even though a good plain one lies beside it. An empty text in says means that
    // no popup appears, which holds for an empty cloud too.
    const struct {
        const char* cloud;
        Files files;
        int code = 0;
        int gold = 0;
        std::string says{};
        double worksAfter = 0;
        int trouble = 503;
        bool isSilent = false;
    } cases[] = {
        {"has it", {{packed, copy}}, 0, 77},
        {"has one of the first version", {{plain, text}}, 0, 77},
        {"has both", {{packed, copy}, {plain, "{}"}}, 0, 77},
        {"is busy for a while", {{packed, copy}}, 0, 77, "", 10},
        {"has nothing", {}, CloudFiles::ObjectNotFound},
        {"is busy all day", {{packed, copy}}, 503, 0, "The server said 503.", never},
        {"refuses", {{packed, copy}}, 403, 0, "The server said 403.", never, 403},
        {"never answers", {{packed, copy}}, -1, 0, "There was no answer.", 0, 0, true},
        {"has a damaged one", {{packed, copy.substr(0, 99)}, {plain, text}}, -2, 0, "The copy is damaged."},
        {"talks of something else", {{packed, Gzip("{}")}}, -1, 0, "The copy belongs to no player."},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.cloud);
        TakeAnotherDevice();
        files = c.files;
        trouble = c.trouble;
        isSilent = c.isSilent;
        // Counted from the clock of the new world, so it has to follow TakeAnotherDevice. With 10
        // the first requests get a 503 and a later attempt succeeds.
        worksFrom = world->time.realNow + c.worksAfter;
        const CloudSave::Copy found = Hear(CloudSave::Current().Download(LoginType::GooglePlay));
        EXPECT_EQ(found.code, c.code);
        EXPECT_EQ(found.save != nullptr, c.code == 0);
        if (found.save) EXPECT_EQ(found.save->playerData->gold, c.gold);
        EXPECT_EQ(Message(), c.says.empty() ? "" : Texts::Fill("Setting/CantLoadSavedData", c.says));
        EXPECT_EQ(Player().gold, 0) << "whoever asked decides whether it is played";
    }
    EXPECT_FALSE(log.Has("t0ken"));
}

TEST_F(CloudSaveTest, OnlyTheirPlayerMakesCopies) {
    auto& services = platform::SocialServices::Current();
    // The cases share one device and keep what earlier ones changed, so their order matters. The
    // fourth goes online again and leaves the server refusing. The last two still expect the
    // general message and not the 503, as they fail before anything is sent.
    const struct {
        const char* socialId;
        std::function<void()> trouble;
        std::string says;
    } cases[] = {
        {"", [] {}, Texts::Of("Setting/Setting_SaveFailedDescription")},
        {"somebody else", [] {}, Texts::Of("Setting/Setting_SaveFailedDescription")},
        {"a/b", [this] { isOnline = false; }, Texts::Of("Setting/Setting_SaveFailedNoInternet")},
        {"a/b", [this] { isOnline = true, worksFrom = 1e9; }, "The server said 503."},
        {"a/b", [&] { services.gameService.user.reset(); },
         Texts::Of("Setting/Setting_SaveFailedDescription")},
        {"a/b", [] { CloudFiles::Current().address = ""; },
         Texts::Of("Setting/Setting_SaveFailedDescription")},
    };
    for (const auto& c : cases) {
        Player().socialId = c.socialId;
        c.trouble();
        EXPECT_FALSE(Hear(CloudSave::Current().Upload()));
        EXPECT_EQ(Message(), c.says);
    }
    EXPECT_TRUE(files.empty());
    EXPECT_EQ(DataManager::Instance().lastSaveTime, DateTime());
}

// What has files of its own is copied with the save, and comes back when the save is played.
TEST_F(CloudSaveTest, SidesComeWithTheSave) {
    // Asks for the storage at each use, because TakeAnotherDevice replaces the world in between.
    const auto dungeons = [] { return &ShipDungeonV2Storage::Current().data; };
    Player().socialId = "a/b";
    dungeons()->lastDungeonPlayedIndex = 2;
    ASSERT_TRUE(Hear(CloudSave::Current().Upload()));
    // The dungeon data lies below the plain address, although the save itself is now stored under
    // the packed one.
    const std::string name = std::string(plain) + "/ShipDungeonV3Data",
                      older = std::string(plain) + "/ShipDungeonV2Data", copy = files.at(name);
    const Files all = files;

    // Text of the first version may hold fields that are no longer known, such as "gone", and is
    // still read. Missing, empty or foreign data gives the default index 0 and doesn't spoil the
    // download of the save.
    const struct {
        const char* cloud;
        std::string name, bytes;
        int played;
    } cases[] = {
        {"has it", name, copy, 2},
        {"has one of the first version", older, R"({"_lastDungeonPlayedIndex":3,"gone":1})", 3},
        {"has none", "", "", 0},
        {"has an empty one", name, "", 0},
        {"has something else", name, Gzip("[1]"), 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.cloud);
        TakeAnotherDevice();
        files = all;
        // The current file has to go first, or it would be there beside the older one and the case
        // would not show which was read.
        files.erase(name);
        if (!c.name.empty()) files[c.name] = c.bytes;
        CloudSave::Copy found = Hear(CloudSave::Current().Download(LoginType::GooglePlay));
        ASSERT_TRUE(found.save);
        EXPECT_EQ(dungeons()->lastDungeonPlayedIndex, 0) << "whoever asked decides whether it is played";
        found.Install();
        EXPECT_EQ(dungeons()->lastDungeonPlayedIndex, c.played);
    }

    // Half a game is none: the next copy would take the place of the whole one.
    TakeAnotherDevice();
    files = all;
    // Only the dungeon data stays silent; the save itself is answered, and still the download
    // yields none.
    silentFile = name;
    EXPECT_FALSE(Hear(CloudSave::Current().Download(LoginType::GooglePlay)).save);
    EXPECT_NE(Message(), "");
}

}  // namespace
}  // namespace game
