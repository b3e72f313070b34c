// Every kind of test battle leads into its run, and back to where it was chosen.

#include "engine/scene/Scenes.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/core/Names.h"
#include "game/developer/Cheats.h"
#include "game/developer/battle/TestGamePlay.h"
#include "game/developer/battle/TestSession.h"
#include "game/pilot/Trial.h"
#include "game/run/GamePlayManager.h"
#include "game/save/DataManager.h"
#include "game/save/pets/PetDetail.h"
#include "game/save/ships/MountDetail.h"
#include "tests/runs/RunsTest.h"

namespace game {

class TestBattleRuns : public RunsTest {
  protected:
    void TearDown() override {
        std::erase_if(log.lines,
                      [](const auto& line) { return line.message.starts_with("Note: Is testing"); });
        RunsTest::TearDown();
    }
};

TEST_F(TestBattleRuns, LeadThereAndBackAndChangeNothing) {
    Trial trial({.pilot = "good", .data = data, .scene = SceneName::testGamePlay});
    ASSERT_TRUE(trial.GoTo(SceneName::testGamePlay, 30));
    for (int frame = 0; frame < 60; ++frame) trial.Frame();
    TestGamePlay& battle = TestGamePlay::Current();
    battle.team.ship.Show(MountType::Tamblet_05);
    battle.team.left.Show(PetType::Pet_00);
    const std::string before = DataManager::Instance().GenerateDataJsonString();
    const struct {
        GamePlayMode mode;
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
        EXPECT_EQ(plan.formation.at(0).mountDetail->mountType, MountType::Tamblet_05);
        EXPECT_TRUE(plan.formation.at(0).leftPet.detail);
        EXPECT_TRUE(TestSession::Current().IsOn());
        trial.PlayRun(4);
        RunCheat("WinBattle");
        ASSERT_TRUE(trial.GoTo(SceneName::testGamePlay, 60)) << static_cast<int>(mode);
        for (int frame = 0; frame < 30; ++frame) trial.Frame();
        EXPECT_FALSE(TestSession::Current().IsOn());
        EXPECT_EQ(DataManager::Instance().GenerateDataJsonString(), before) << static_cast<int>(mode);
    }
}

}  // namespace game
