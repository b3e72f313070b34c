/*
 * Checks that a battle tried out by a developer leaves no trace on the player, and that a test
 * team keeps to the limits of the game. Between Begin and End of the session, saves, preferences
 * and patrol data may change in memory, but nothing of it may reach the player's folder, and
 * requests and tracking are held back. End brings back the state from before, except that a new
 * day which began meanwhile counts for the player as well.
 */
#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "game/app/developer/battle/TestSession.h"
#include "game/app/developer/battle/TestTeam.h"
#include "game/core/GameSetting.h"
#include "game/core/Names.h"
#include "game/fight/team/SquadData.h"
#include "game/player/day/ServerDay.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/TokenAdjust.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using TestBattle = ProfileTest;

std::map<std::string, std::string> AllFiles() {
    // Files may still be on their way to disk in the background, and listing them earlier would
    // give a picture that changes by itself.
    Background::Current().Finish();
    std::map<std::string, std::string> files;
    for (const char* folder : {"", "urst"})
        for (const std::string& name : DataFolder::List(folder)) {
            const std::string path = std::string(folder) + (*folder ? "/" : "") + name;
            if (const auto text = DataFolder::Read(path)) files[path] = *text;
        }
    return files;
}

TEST_F(TestBattle, LeavesThePlayerAsTheyWere) {
    Player().diamond = 12;
    Preferences::Current().Remove(Preference::language);  // which other tests would find
    Preferences::Current().Set("colour of the sky", "blue");
    // Everything is written out before the session begins, so that later differences on disk can
    // only come from the session.
    DataManager::SaveNow();
    StorageHelper::SaveData();
    World::Current().Frame(false);
    const std::string before = Save().GenerateDataJsonString();
    const std::string folder = DataFolder::Path();
    const std::string patrol = ShipPatrolStorage::Current().ToText();

    const LogCapture log;
    TestSession& session = TestSession::Current();
    session.Begin();
    // Reading the player's files means pointing DataFolder back at their folder, so each call must
    // be followed by a switch to the other folder, or the session would write in the wrong place.
    const auto files = [&] {
        DataFolder::Use(folder);
        return AllFiles();
    };
    const auto onDisk = files();
    DataFolder::Use(folder + "/tried out");

    // Changes one thing in each kind of storage: the player's data, the pets, the patrol and the
    // preferences. The checks after End look for each of them.
    Player().diamond = 9'999'999;
    Save().petData->listPetDetail.clear();
    ShipPatrolStorage::Current().data.unlockedStatusAccepted = true;
    Preferences::Current().Set("colour of the sky", "red");
    DataManager::Save();
    EXPECT_FALSE(DataManager::SaveNow());
    StorageHelper::SaveData();
    // Gives a save that was only asked for, and not written at once, the time to reach the disk if
    // it were going to.
    for (int i = 0; i < 100; ++i) World::Current().Frame(false);
    EXPECT_EQ(files(), onDisk);  // so that it doesn't matter when the game is killed here
    DataFolder::Use(folder + "/tried out");

    // Starts as Answered, so NoConnection can only have come from the callback.
    HttpReply heard{.outcome = HttpReply::Outcome::Answered};
    Http::Current().Send(nullptr, {.url = "https://localhost/score"}, [&](const HttpReply& r) { heard = r; });
    World::Current().Frame(false);
    EXPECT_EQ(heard.outcome, HttpReply::Outcome::NoConnection);
    // With a token in place, a refusal can't be put down to a missing one.
    TokenAdjust::Current().tokens["level_up_5"] = "token";
    EXPECT_FALSE(TokenAdjust::Current().Track("level_up_5"));

    session.End();
    EXPECT_EQ(DataFolder::Path(), folder);
    EXPECT_EQ(Save().GenerateDataJsonString(), before);
    EXPECT_EQ(ShipPatrolStorage::Current().ToText(), patrol);
    EXPECT_EQ(Preferences::Current().Text("colour of the sky"), "blue");
    EXPECT_FALSE(GameSetting::Current().isTestRun);
    EXPECT_TRUE(DataManager::SaveNow());
}

TEST_F(TestBattle, MidnightComesToThePlayerToo) {
    ServerDay::Current().Begin();
    // A count from today that a new day must clear. End puts back the player's own save, so
    // finding 0 there shows that midnight was applied to it too and not just to the one in use
    // during the test.
    Save().todayGamePlayCount = 7;
    const DateTime today = Save().lastLogedInDate;
    const LogCapture log;
    TestSession::Current().Begin();
    Clock::Pass(24 * 60 * 60);
    for (int i = 0; i < 100; ++i) World::Current().Frame(false);
    EXPECT_EQ(Save().todayGamePlayCount, 0);
    TestSession::Current().End();
    EXPECT_EQ(Save().todayGamePlayCount, 0);
    EXPECT_EQ(Save().lastLogedInDate, today + TimeSpan::Days(1));
}

TEST_F(TestBattle, ATeamIsNeverBetterThanTheGameAllows) {
    TestTeam team;
    team.ship.CheckValueLevel(0);
    EXPECT_EQ(team.ship.mountDetail->level, 1);
    // The evolution goes first because it sets how high the level may be: 99 is cut to the
    // maximum, and then 1000 to the highest level which that allows.
    team.ship.CheckValueLevelEvolution(99);
    team.ship.CheckValueLevel(1000);
    EXPECT_EQ(team.ship.mountDetail->levelEvolution, MountData::levelEvolutionMax);
    EXPECT_TRUE(team.ship.mountDetail->IsMaxLevel());
    const auto unlocked = [&] {
        return std::ranges::count(team.ship.mountDetail->passiveSkills, true, &PassiveSkillDetail::unLocked);
    };
    const auto skills = unlocked();
    // Going back to no evolution locks skills again and pulls the level down with its limit.
    team.ship.CheckValueLevelEvolution(0);
    EXPECT_LT(unlocked(), skills);
    EXPECT_LE(team.ship.mountDetail->level, team.ship.mountDetail->LevelMax());

    EXPECT_EQ(team.Squad().leftPet.detail, nullptr);
    team.left.Show(PetType::Pet_00);
    team.left.CheckValueLevelEvolution(2);
    EXPECT_TRUE(team.left.AddMorePassiveSkill(PassiveSkillType::EagleEyes));
    EXPECT_TRUE(team.left.AddMorePassiveSkill(PassiveSkillType::EagleEyes));
    // The same skill fits in twice, but a third is refused, which leaves the two that the squad is
    // checked for below.
    EXPECT_FALSE(team.left.AddMorePassiveSkill(PassiveSkillType::EagleEyes));
    team.left.CheckValueLevelSkill(1, 9);
    // Level 9 is cut to 5.
    EXPECT_EQ(team.left.petDetail->passiveSkills[1].level, 5);
    const SquadData squad = team.Squad();
    EXPECT_EQ(squad.leftPet.detail->passiveSkills.size(), 2u);
    // The squad gets a pet of its own, so a fight can change it without changing the one being set
    // up.
    EXPECT_NE(squad.leftPet.detail, team.left.petDetail);
}

}  // namespace
}  // namespace game
