/*
 * Starts, leaves and returns to the game with its real managers, on a data folder made for the
 * test. Building the fixture starts nothing yet: Start asks for the ApplicationManager and runs a
 * frame, after which GameStart is done or a dialog waits for the player. StartAgain replaces the
 * World but leaves the folder, so a save found afterwards was read from the disk. A test that
 * needs an older save calls Save, then Damage if it is to be unreadable, and Start last.
 */
#include "game/app/ApplicationManager.h"
#include "game/shell/dialogues/DialogueManager.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/remote/BattleConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/AudioManager.h"
#include "game/player/account/CloudSave.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/SaveKeeper.h"
#include "game/player/save/Session.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/player/services/VersionNotice.h"
#include "game/shell/LateStart.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/Analytics.h"
#include "platform/Links.h"
#include "platform/SocialServices.h"

namespace game {
namespace {

class ApplicationManagerTest : public testing::Test {
  protected:
    // The folder is emptied and chosen before there is a World, so nothing can read a save that
    // another test left behind.
    ApplicationManagerTest() {
        const std::string folder = testing::TempDir() + "application";
        std::filesystem::remove_all(folder);
        DataFolder::Use(folder);
        StartAgain();
    }
    // Stands for closing the game and opening it again. References into the old World are dead
    // afterwards and have to be fetched anew.
    void StartAgain() {
        world.reset();
        world.emplace();
    }
    void Start() {
        ApplicationManager::Instance();
        world->Frame(false);
    }
    // The save as it lies on the disk, with that much gold.
    void Save(int gold) {
        // Ends in a new World that has not started, so the file can still be changed before
        // anything reads it.
        Start();
        DataManager::Instance().playerData->gold = gold;
        DataManager::MarkChanged();
        DataManager::SaveNow();
        StartAgain();
    }
    // Cuts every file whose name begins with PlayerInfo down to 9 bytes, wherever it lies in the
    // folder, so no intact one of that name is left to fall back on.
    void Damage() {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(DataFolder::Path()))
            if (entry.path().filename().string().starts_with("PlayerInfo"))
                std::filesystem::resize_file(entry, 9);
    }
    // The popup opened last, or null when none is open. Tap does not check for null: a dialog with
    // that button has to be open.
    Object* Dialog() {
        const auto& open = PopupManager::Instance().PopupsActive();
        return open.empty() ? nullptr : &open.back()->GetObject();
    }
    void Tap(const char* button) { Dialog()->FindDescendant(button)->Get<Button>().Tap(); }

    // Declared before the World and so destroyed after it, which lets it catch what is logged
    // while the World is taken down.
    LogCapture log;
    std::optional<World> world;
};

TEST_F(ApplicationManagerTest, ThePlayerFindsEverythingAgain) {
    Start();
    AudioManager::Instance().SetMusicVolume(0.25f);
    DataManager::Instance().playerData->gold = 77;
    // Nothing was saved by hand; quitting alone has to put the gold and the volume on the disk.
    world->TellQuit();
    StartAgain();
    Start();
    EXPECT_TRUE(GameStart::IsDone());
    EXPECT_EQ(DataManager::Instance().playerData->gold, 77);
    EXPECT_EQ(AudioManager::Instance().MusicVolume(), 0.25f);
}

TEST_F(ApplicationManagerTest, LeavingSavesUnlessSomebodyElseHasTheScreen) {
    Start();
    for (const int gold : {5, 6}) {
        DataManager::MarkChanged();
        // Without a hold, in round 5, the change stays due until the loss of focus writes it. In
        // round 6 taking the hold has already written the earlier change, and the one made under
        // it is still due after the focus has gone.
        const Hold ad = gold == 6 ? SaveKeeper::Current().HoldSaving() : Hold();
        EXPECT_EQ(DataManager::IsSaveDue(), gold == 5) << "the game may not come back from an ad";
        DataManager::Instance().playerData->gold = gold;
        DataManager::MarkChanged();
        world->TellFocus(false);
        EXPECT_EQ(DataManager::IsSaveDue(), gold == 6);
    }
    // A hold keeps off the save at a loss of focus, but not the one at quitting.
    const Hold ad = SaveKeeper::Current().HoldSaving();
    world->TellQuit();
    EXPECT_FALSE(DataManager::IsSaveDue()) << "there is no later";
}

TEST_F(ApplicationManagerTest, ADamagedSaveIsThePlayersToDecideOn) {
    Save(5);
    Damage();
    Start();
    EXPECT_FALSE(GameStart::IsDone());
    EXPECT_EQ(platform::Analytics::Current().latest.back().name, "error_saved_data_corrupted");
    ASSERT_TRUE(Dialog());
    // Had this written a fresh save, the file would be readable and the tap on submit below would
    // get through.
    world->TellFocus(false);  // must not write anything over it
    Tap("submit");
    EXPECT_FALSE(GameStart::IsDone());
    EXPECT_EQ(PopupManager::Instance().PopupsActive().size(), 1u) << "it still can't be read";
    // Giving up the old save also has to sign the player out, so the flag is set first to see it
    // cleared.
    Preferences::Current().Set(Preference::loggedIn, 1);
    Tap("cancel");
    EXPECT_TRUE(GameStart::IsDone());
    EXPECT_EQ(Preferences::Current().Int(Preference::loggedIn), 0);
    EXPECT_FALSE(Dialog());
}

TEST_F(ApplicationManagerTest, ACopyFromTheCloudTakesItsPlace) {
    Save(5);
    Damage();
    Preferences::Current().Set(Preference::loginType, static_cast<int>(LoginType::GooglePlay));
    platform::SocialServices::Current().gameService.user = {.id = "7"};
    ApplicationManager::Instance();
    CloudSave::Current();
    // The function given to send refers to this variable, so changing it later changes what the
    // cloud answers next.
    DataManager copy;
    // A second save that is never the game's own; it only provides the text the cloud will hold.
    copy.playerData->gold = 9;
    HttpReply reply{.outcome = HttpReply::Outcome::Answered, .status = 404};
    auto& cloud = platform::CloudFiles::Current();
    cloud.address = "https://cloud.example/";
    cloud.send = [&](const HttpRequest&) { return reply; };
    // The answer takes some frames to come back and be acted on, so a few are run after the tap.
    const auto getTheCopy = [&] {
        Tap("submit");
        for (int i = 0; i < 10; ++i) world->Frame(false);
    };
    Start();
    getTheCopy();
    EXPECT_EQ(Dialog()->FindDescendant("message")->Get<Label>().Text(),
              Texts::Of("Error/SavedFileIsNotExist"));
    // Closes the message that lies on top, which brings the question about the damaged save back
    // to the front.
    Tap("submit");
    EXPECT_TRUE(Dialog()) << "the question is still there";
    EXPECT_FALSE(GameStart::IsDone());
    reply.status = 200;
    // The copy travels compressed, so the plain text would not do here.
    reply.body = Gzip(copy.GenerateDataJsonString());
    getTheCopy();
    EXPECT_TRUE(GameStart::IsDone());
    EXPECT_EQ(DataManager::Instance().playerData->gold, 9);
    EXPECT_FALSE(Dialog());
}

TEST_F(ApplicationManagerTest, WhoSignsOutLosesNothingOfTheirGame) {
    Start();
    DataManager& save = DataManager::Instance();
    save.leaderboardDataV2->scoreOfLastLeague = 300;
    save.kinnadexData->AddToMyKinnaDex(PetType::Pet_00);
    int told = 0;
    SocialSignIn::Current().onLogout.Add([&] { ++told; });
    WebserviceHelper::Current().accessToken = WebserviceHelper::Current().qv = "of the last player";
    SocialSignIn::Current().ClearLoginInfo();
    EXPECT_EQ(told, 1);
    // Joined, the two are empty only if both have been cleared.
    EXPECT_EQ(WebserviceHelper::Current().accessToken + WebserviceHelper::Current().qv, "");
    EXPECT_EQ(save.leaderboardDataV2->scoreOfLastLeague, 300);
    EXPECT_EQ(save.kinnadexData->myKinnadex, std::vector{PetType::Pet_00});
}

TEST_F(ApplicationManagerTest, WhatADialogueGivesIsThePlayersAndShownTogether) {
    Start();
    PlayerData& player = *DataManager::Instance().playerData;
    // A new player may begin with something, and the sums below count from nothing.
    player.gold = player.diamond = 0;
    const Routine gifts = world->routines.Start(DialogueManager::Instance().giveRewards(
        {{ItemID::gold, 5}, {ItemID::none, 6}, {ItemID::diamond, 7}}));
    // No frame has run since the routine was started, so the rewards are booked before the dialog
    // has had its turn. The entry of kind none adds to neither sum.
    EXPECT_EQ(player.gold, 5);
    EXPECT_EQ(player.diamond, 7) << "whether or not it is ever shown";
    EXPECT_TRUE(gifts);
    ASSERT_TRUE(Dialog());
    PopupManager::Instance().PopupsActive().back()->Close();
    for (int i = 0; i < 60; ++i) world->Frame(false);
    // The routine waits for the dialog and ends once that has been closed.
    EXPECT_FALSE(gifts);
}

TEST_F(ApplicationManagerTest, VersionsAreNumbers) {
    Start();
    // The cases fit a game of version 40: 41 is new to it, 40 is not. Compared as text, "100"
    // would come before "40" and "5" after it, and the first two cases would turn out wrong. A
    // listed buggy version forces the update even where none is newer, and what is not a number
    // changes nothing.
    const struct {
        const char* version;
        bool isForced, isNew;
    } cases[] = {
        {R"({"minimumRequiredVersion": "100", "newestVersion": "100"})", true, true},
        {R"({"minimumRequiredVersion": "5", "newestVersion": "41"})", false, true},
        {R"({"newestVersion": "40", "buggyVersions": ["39", "40"]})", true, false},
        {R"({"newestVersion": "soon"})", false, false},
        {"", false, false},
    };
    for (const auto& c : cases) {
        RemoteConfig::Current().Set("version_android", c.version);
        // Both flags are worked out afresh each time: the first case sets them, and later ones
        // expect them to be false again.
        VersionNotice::CheckNewVersion();
        EXPECT_EQ(Session::Current().hasForceUpdate, c.isForced) << c.version;
        EXPECT_EQ(Session::Current().hasNewVersion, c.isNew) << c.version;
    }
    const auto open = [] { return PopupManager::Instance().PopupsActive().size(); };
    for (int asked = 0; asked < 2; ++asked) {  // also who has put it off before
        VersionNotice::Current().ShowNotificationUpdate(false);
        // Asking twice must not stack two dialogs.
        VersionNotice::Current().ShowNotificationUpdate(false);
        EXPECT_EQ(open(), 1u);
        PopupManager::Instance().UnActiveAllPopups();
    }
    VersionNotice::Current().ShowNotificationUpdate(true);
    // The milder notice must neither join the forced one nor replace it, as the tap below shows.
    VersionNotice::Current().ShowNotificationUpdate(false);
    EXPECT_EQ(open(), 1u);
    Tap("submit");
    EXPECT_TRUE(platform::Links::Current().lastOpened.starts_with("market://details?id="));
    EXPECT_TRUE(Dialog()) << "there is no way around it";
    PopupManager::Instance().UnActiveAllPopups();  // as every change of the scene does
    VersionNotice::Current().ShowNotificationUpdate(true);
    EXPECT_TRUE(Dialog()) << "not even through another scene";
}

std::string begun;
// These are registered before any test runs and stay for the whole program. The one in the middle
// throws, which must not keep the others from beginning. The store is expected before the ads
// although it is defined after them.
const LateStart ads(LateStart::Ads, [] { begun += "ads "; }),
    broken(LateStart::Analytics, [] { throw std::runtime_error("no network"); }),
    store(LateStart::Store, [] { begun += "store "; });

TEST_F(ApplicationManagerTest, ServicesBeginOnceTheLoginCanBeSeen) {
    begun.clear();
    Start();
    // Runs frames until the clock has moved on by that many seconds, however many frames that
    // takes.
    const auto play = [&](double seconds) {
        for (const double end = world->time.realNow + seconds; world->time.realNow < end;)
            world->Frame(false);
    };
    play(2);
    // Time alone starts nothing; the login scene has to be there first.
    EXPECT_EQ(begun, "");
    SceneLoader::Instance().LoadLevel(SceneName::login);
    while (SceneLoader::Instance().IsLoading()) {
        EXPECT_EQ(begun, "");
        world->Frame(false);
    }
    play(4);
    EXPECT_EQ(begun, "store ads ");
    SceneLoader::Instance().LoadLevel(SceneName::login);
    play(5);
    EXPECT_EQ(begun, "store ads ") << "only once";
}

TEST_F(ApplicationManagerTest, RemoteValuesNeverStopTheStart) {
    // Values of the wrong kind lie in the folder before the game starts, so they are what it
    // finds.
    DataFolder::Write("remoteConfig.json", R"({"numStackSpecialSkill": "many", "neverSleepScreen": "x",
        "enemyDisableHPBar": "11,boss,40"})");
    RemoteConfig::Current().Fetch();
    world->Frame(false);
    Start();
    EXPECT_TRUE(GameStart::IsDone());
    EXPECT_FALSE(Dialog());
    // "many" is no number, so the value is 4 without it. In the list the word between the numbers
    // is skipped: 40 after it still counts, and the word does not turn into a 0.
    EXPECT_EQ(BattleConfig::Current().specialSkillStack, 4);
    EXPECT_TRUE(BattleConfig::Current().IsDisableHPBar(40));
    EXPECT_FALSE(BattleConfig::Current().IsDisableHPBar(0));
}

}  // namespace
}  // namespace game
