/*
 * Tests what developers use to watch a fight: the tracker that notes slow spells, the meter of
 * damage and the list of logged bugs. The tracker is fed frame times directly through Pass, so a
 * test can choose any speed, and it notes nothing until a report was begun. The meter, by
 * contrast, follows the enemies over real frames of the world.
 */
#include "game/app/developer/range/CheatButtonGamePlay.h"
#include "game/app/developer/reports/BugReporter.h"
#include "game/app/developer/reports/FrameWatch.h"
#include "game/app/developer/reports/PerformanceTracker.h"
#include "game/player/save/DataManager.h"
#include "tests/game/fight/enemies/Enemies.h"

namespace game {
namespace {

class SlowFrames : public Enemies {
  protected:
    SlowFrames() { DataManager::Install(std::make_unique<DataManager>()); }
    ~SlowFrames() override { DataManager::Install(nullptr); }

    PerformanceTracker& tracker = run.GetObject().Add<PerformanceTracker>();
    IEnemyController& Send(TypeEnemy type) {
        auto& enemy = Object::Create("foe").Add<IEnemyController>();
        enemy.baseHp = 10;
        enemy.Install(1, 1, 0);
        enemy.typeEnemy = type;
        return enemy;
    }
    // Passes equal frame times to the tracker without running the world, so the enemies stand
    // still meanwhile.
    void Play(float seconds, float picturesPerSecond) const {
        for (float time = 0; time < seconds; time += 1 / picturesPerSecond)
            tracker.Pass(1 / picturesPerSecond);
    }
    // Zero both when there is no report and when the report is empty.
    size_t Noted() const { return tracker.playerReport ? tracker.playerReport->spikeStates.size() : 0; }
};

TEST_F(SlowFrames, AreNotedThreeTimesWithWhoeverIsThere) {
    Play(20, 10);
    EXPECT_EQ(Noted(), 0u) << "nobody asked for a report";
    tracker.InitReport();
    Play(12, 10);
    EXPECT_EQ(Noted(), 0u) << "nobody is there who could be the reason";

    Send(Monster(3));
    Send(Monster(3));
    Send(Monster(4));
    // This one is dying and doesn't count: of the four sent, three are running. Their types are
    // listed once each, so two of Monster(3) and one of Monster(4) give two entries.
    Send(Monster(5)).state = IEnemyController::State::die;
    Play(12, 60);
    EXPECT_EQ(Noted(), 0u) << "it is fast";
    Play(9, 10);
    ASSERT_EQ(Noted(), 1u);
    const SpikeState& spike = tracker.playerReport->spikeStates[0];
    EXPECT_LE(spike.fps, 20);
    EXPECT_EQ(spike.totalMonsterRunning, 3);
    EXPECT_EQ(spike.totalMonsterType, (std::vector{Monster(3), Monster(4)}));
    // A hundred slow seconds would be enough for many more notes, but a report stops at three.
    Play(100, 10);
    EXPECT_EQ(Noted(), 3u);

    FrameWatch& page = FrameWatch::Current();
    // The page takes up the report during a frame, so this has to come before the reset.
    // Afterwards it still has all three notes although the tracker has let go of its report.
    world.Frame(false);
    tracker.playerReport.reset();
    ASSERT_TRUE(page.report) << "who looks after the run finds it";
    EXPECT_EQ(page.report->spikeStates.size(), 3u);
}

TEST_F(SlowFrames, TheMeterCountsWhatEnemiesLose) {
    CheatButtonGamePlay& meter = *CheatButtonGamePlay::Current();
    EXPECT_EQ(CheatButtonGamePlay::Current(), &meter);
    meter.displayDPS = true;
    IEnemyController& enemy = Send(Monster(3));
    enemy.hp = enemy.maxHp = 100;
    world.Frame(false);
    for (int i = 0; i < 120; ++i) {
        // Hits fall at frames 0, 30, 60 and 90, which makes 4 * 10 = 40. Spread over 120 frames of
        // about 1/60 second, that is close to 20 a second.
        if (i % 30 == 0) enemy.TakeDamage(nullptr, 10);
        world.Frame(false);
    }
    EXPECT_EQ(meter.effectiveDamageInStage, 40);
    EXPECT_NEAR(meter.AverageDPS(), 20, 3);
    // The enemy has 100 - 40 = 60 left, and its death adds them: 40 + 60 = 100.
    run.callbackManager.onEnemyDied(enemy);  // with what it had left
    EXPECT_EQ(meter.effectiveDamageInStage, 100);
}

TEST(Bugs, AreKeptAndCountedInARow) {
    World world;
    BugReporter& reporter = BugReporter::Instance();
    BugReporter::PostBug("there is no such page", BugType::BattlePass, 102);
    // The same message in a row becomes one line with a count, so four messages leave two lines.
    for (int i = 0; i < 3; ++i) LogInfo("again");
    const auto lines = reporter.Lines();
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0].text, "BattlePass 102: there is no such page");
    EXPECT_EQ(lines[0].level, LogLevel::Error);
    EXPECT_EQ(lines[1].times, 3);
}

}  // namespace
}  // namespace game
