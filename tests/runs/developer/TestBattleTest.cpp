// Every kind of test battle leads into its run, and back to where it was chosen.

#include "engine/contact/Collider.h"
#include "engine/scene/Scenes.h"
#include "game/app/developer/Cheats.h"
#include "game/app/developer/battle/TestGamePlay.h"
#include "game/app/developer/battle/TestSession.h"
#include "game/app/developer/range/TestWeaponManager.h"
#include "game/app/pilot/Trial.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Names.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"
#include "tests/runs/RunsTest.h"

namespace game {

// Starts battles from the scene where they are set up and checks that the game returns there with
// the save unchanged. For this SavedGame gives the save as text, taken once before the battles and
// compared after each. Two more tests use the same fixture for other things: one looks at the
// values of a gun on the weapon range, the other runs cheats during a flight and checks guns,
// collider and chests.
class TestBattleRuns : public RunsTest {
  protected:
    void TearDown() override {
        // Taken out first, since the base class fails the test for each line that is not of level
        // Info.
        std::erase_if(log.lines,
                      [](const auto& line) { return line.message.starts_with("Note: Is testing"); });
        RunsTest::TearDown();
    }
    // But for the time that was lived, which goes on.
    static std::string SavedGame() {
        // Cuts from the key up to the next closing brace, which itself stays. The rest is no
        // longer proper JSON, but it only has to be equal to another text cut the same way.
        // Without the key, erase throws std::out_of_range.
        std::string json = DataManager::Instance().GenerateDataJsonString();
        const size_t from = json.find("\"livedTime\""), to = json.find('}', from);
        return json.erase(from, to - from);
    }
};

TEST_F(TestBattleRuns, LeadThereAndBackAndChangeNothing) {
    Trial trial({.pilot = "good", .data = data, .scene = SceneName::testGamePlay});
    ASSERT_TRUE(trial.GoTo(SceneName::testGamePlay, 30));
    for (int frame = 0; frame < 60; ++frame) trial.Frame();
    TestGamePlay& battle = TestGamePlay::Current();
    battle.team.ship.Show(MountType::Tamblet_05);
    battle.team.left.Show(PetType::Pet_00);
    // Taken after ship and pet were chosen, so that the choice itself does not count as a change.
    const std::string before = SavedGame();
    const struct {
        GamePlayMode mode;
        // A function, so that each battle starts only when its turn comes, after the one before
        // has led back.
        std::function<void()> start;
    } runs[] = {
        {GamePlayMode::Endless, [&] { battle.Start(GamePlayMode::Endless); }},
        {GamePlayMode::SurvivalDodging, [&] { battle.Start(GamePlayMode::SurvivalDodging); }},
        {GamePlayMode::StoryMode, [&] { battle.StartMap(37, StoryDifficulty::Hard); }},
        {GamePlayMode::TowerOfTrials, [&] { battle.StartFloor(12); }},
        {GamePlayMode::ShipDungeon, [&] { battle.StartDungeon(1, 4); }},
    };
    for (const auto& [mode, start] : runs) {
        start();
        ASSERT_TRUE(trial.GoTo(SceneName::gamePlay, 30)) << static_cast<int>(mode);
        const RunPlan& plan = GamePlayManager::Current()->plan;
        EXPECT_EQ(plan.mode, mode);
        // The ship and the pet shown in the setup have to arrive in the plan of the run.
        EXPECT_EQ(plan.formation.at(0).mountDetail->mountType, MountType::Tamblet_05);
        EXPECT_TRUE(plan.formation.at(0).leftPet.detail);
        EXPECT_TRUE(TestSession::Current().IsOn());
        // A few seconds are flown first, so that the cheat ends a battle that is under way.
        trial.PlayRun(4);
        RunCheat("WinBattle");
        ASSERT_TRUE(trial.GoTo(SceneName::testGamePlay, 60)) << static_cast<int>(mode);
        // What is still done to the save shortly after the return is caught by the comparison too.
        for (int frame = 0; frame < 30; ++frame) trial.Frame();
        EXPECT_FALSE(TestSession::Current().IsOn());
        EXPECT_EQ(SavedGame(), before) << static_cast<int>(mode);
    }
}

TEST_F(TestBattleRuns, TheFirstRunOfAllLeadsBackToo) {
    Trial trial({.pilot = "good", .data = data, .scene = SceneName::testGamePlay});
    ASSERT_TRUE(trial.GoTo(SceneName::testGamePlay, 30));
    for (int frame = 0; frame < 60; ++frame) trial.Frame();
    const std::string before = SavedGame();
    TestGamePlay::Current().Start(GamePlayMode::Tutorial);
    ASSERT_TRUE(trial.GoTo(SceneName::gamePlayTutorial, 30));
    // No cheat ends this one: the tutorial has to come to its end by itself, hence 300 here
    // instead of 60.
    ASSERT_TRUE(trial.GoTo(SceneName::testGamePlay, 300));
    for (int frame = 0; frame < 30; ++frame) trial.Frame();
    EXPECT_EQ(SavedGame(), before);
}

// Whoever stands on the range, the shots are those of the ship that carries the gun.
TEST_F(TestBattleRuns, TheRangeFiresAGunAsItsOwnShipDoes) {
    Trial trial({.pilot = "idle", .data = data, .scene = "weapons"});
    ASSERT_TRUE(trial.GoTo("weapons", 30));
    for (int frame = 0; frame < 300; ++frame) trial.Frame();
    TestWeaponManager& range = *TestWeaponManager::Current();
    range.trial.gun = "guns/ship/wave";
    range.Begin();
    const IMountController& ship = *range.Ship();
    // The ship on the range is a Tamblet_00, while the values expected below are those of a
    // Tamblet_02. Were both the same, the test could not tell whose values the gun takes.
    ASSERT_EQ(ship.mountDetail->mountType, MountType::Tamblet_00);
    const IGunController* wave = nullptr;
    ship.GetObject().ForEachBelow<IGunController>([&](IGunController& gun) {
        if (gun.GetObject().name == "wave") wave = &gun;
    });
    ASSERT_TRUE(wave);
    const MountDetail turtle(MountType::Tamblet_02);
    // The type comes from the gun's own ship, the level from the one that carries it here.
    EXPECT_FLOAT_EQ(wave->Basic(GunValue::damage), turtle.AtkPowerAt(ship.currentLevelOfMount, 1));
    EXPECT_FLOAT_EQ(wave->Basic(GunValue::attackSpeed), turtle.Info()->gunInfo.atkSpeed);
}

TEST_F(TestBattleRuns, HaveAllThatCanBeTurnedInAFlight) {
    Trial trial({.pilot = "good", .data = data, .scene = SceneName::testGamePlay});
    ASSERT_TRUE(trial.GoTo(SceneName::testGamePlay, 30));
    for (int frame = 0; frame < 60; ++frame) trial.Frame();
    TestGamePlay::Current().isSafe = true;
    TestGamePlay::Current().firstStage = 4;
    TestGamePlay::Current().Start(GamePlayMode::Endless);
    ASSERT_TRUE(trial.GoTo(SceneName::gamePlay, 30));
    trial.PlayRun(3);
    const GamePlayManager& run = *GamePlayManager::Current();
    // The setup counts stages from one and the run from zero, so firstStage 4 becomes index 3.
    EXPECT_EQ(run.waveManager->indexStage, 3);
    EXPECT_GT(run.waveManager->indexWave, 30);

    const MountGuns& guns = *run.Ship()->guns;
    // The cheats count guns from one, ActiveIndex from zero: gun 3 is index 2, gun 1 is index 0.
    RunCheat("SwitchGun03");
    EXPECT_EQ(guns.ActiveIndex(), 2);
    RunCheat("SetUpGun1");
    EXPECT_EQ(guns.ActiveIndex(), 0);
    const int level = guns.ActiveLevel();
    RunCheat("IncreaseGunLevel");
    EXPECT_EQ(guns.ActiveLevel(), level + 1);
    RunCheat("DecreaseGunLevel");
    EXPECT_EQ(guns.ActiveLevel(), level);
    // More steps down than may be needed, as the level has to stop at 1: from 3 it would go 2, 1,
    // 1, 1, 1.
    for (int i = 0; i < 5; ++i) RunCheat("DecreaseGunLevel");
    EXPECT_EQ(guns.ActiveLevel(), 1);

    const Collider& hull = run.Ship()->GetObject().Get<Collider>();
    // One cheat for both directions: the first call turns the collider off, the second on again.
    RunCheat("DisableCollider");
    EXPECT_FALSE(hull.IsEnabled());
    RunCheat("DisableCollider");
    EXPECT_TRUE(hull.IsEnabled());

    // Nothing is expected of these directly; what goes wrong in the six seconds after each shows
    // in the log, which TearDown checks.
    for (const char* cheat : {"CreateMagicChestBullet1", "CreateMagicChestSuperShot",
                              "CreateMagicChestUltimate", "GetSuperShot", "SetUpUltimate"}) {
        RunCheat(cheat);
        trial.PlayRun(6);
    }
    // No frame lies between the two cheats, so both items are still waiting. Each call of next
    // hands out one, the latest first: the special skill, then the gun.
    RunCheat("CreateMagicChestBullet1");
    RunCheat("CreateMagicChestUltimate");
    const auto& next = run.magicChests.scriptedItem;
    EXPECT_EQ(next()->path, "items/specialSkill");
    EXPECT_EQ(next()->path, "items/gun1");
    RunCheat("DieInBattle");
    // Asked before another frame is played, when the session still has to be on.
    EXPECT_TRUE(TestSession::Current().IsOn());
}

}  // namespace game
