// Whole runs, played by a pilot with the finger of a player, from the title on. WHOLE_RUNS=100 plays that
// many one after another; usually there are fewer.

#include <cstdlib>
#include <filesystem>

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

#include "engine/scene/Scenes.h"
#include "game/app/pilot/Harvest.h"
#include "game/app/pilot/Trial.h"
#include "game/core/Names.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/ui/menu/results/IGameOverUIController.h"
#include "tests/runs/RunsTest.h"

namespace game {

class WholeRun : public RunsTest {};

TEST_F(WholeRun, LeadsFromTheTitleToAResultAndIntoTheNext) {
    Trial trial({.pilot = "clumsy", .data = data});
    for (int i = 0; i < 2; ++i) {
        const FlownRun flight = trial.PlayRun(900);
        EXPECT_TRUE(flight.isOver);
        EXPECT_GT(flight.score, 0);
        EXPECT_TRUE(flight.hasWon || flight.losses.size() == 3);
        EXPECT_TRUE(trial.GoTo(SceneName::mainMenu, 30));
    }
}

TEST_F(WholeRun, GoesOnForAQuarterOfAnHourThroughBossAfterBoss) {
    Trial trial({.pilot = "good", .data = data, .scene = SceneName::gamePlay});
    ASSERT_TRUE(trial.GoTo(SceneName::gamePlay, 30));
    GamePlayManager::Current()->keepCharactorAlive = true;
    const FlownRun flight = trial.PlayRun(900);
    EXPECT_FALSE(flight.isOver);
    EXPECT_GE(flight.bosses, 2);
}

TEST_F(WholeRun, RepeatsItselfWithTheSameSeed) {
    const auto play = [this](uint64_t seed) {
        std::filesystem::remove_all(data);
        return Trial({.pilot = "good", .seed = seed, .data = data}).PlayRun(120);
    };
    const FlownRun first = play(5), again = play(5);
    EXPECT_GT(first.score, 0);
    EXPECT_EQ(first.score, again.score);
    EXPECT_EQ(first.gold, again.gold);
    EXPECT_EQ(first.seconds, again.seconds);
    EXPECT_NE(first.score, play(6).score);
}

static std::vector<std::string> NamesInScene() {
    std::vector<std::string> names;
    const Object& scene = World::Current().Scene();
    for (size_t i = 0; i < scene.ChildCount(); ++i)
        if (scene.Child(i).IsActive()) names.push_back(scene.Child(i).name);
    return names;
}

// Between stages nobody is there but the ship: whatever else is still in play would stay for ever.
TEST_F(WholeRun, HasNothingLeftOverAfterAHundredWaves) {
    Trial trial({.pilot = "good", .data = data, .scene = SceneName::gamePlay});
    ASSERT_TRUE(trial.GoTo(SceneName::gamePlay, 30));
    GamePlayManager& run = *GamePlayManager::Current();
    run.keepCharactorAlive = true;
    while (run.waveManager->indexWave == 0) trial.Frame();
    const std::vector<std::string> always = NamesInScene();
    run.GetObject().Add<Harvest>();
    int finished = 0;
    run.callbackManager.callbackFinishChangeStage.Add([&] {
        ++finished;
        EXPECT_EQ(NamesInScene(), always) << "before wave " << run.waveManager->indexWave;
    });
    for (int i = 0; i < 60000 && run.waveManager->indexWave < 100; ++i) trial.Frame();
    EXPECT_EQ(run.waveManager->indexWave, 100);
    EXPECT_GT(finished, 5);
}

static size_t CountObjects(const Object& object) {
    size_t count = 1;
    for (size_t i = 0; i < object.ChildCount(); ++i) count += CountObjects(object.Child(i));
    return count;
}

static size_t BytesInUse() {
#if __has_feature(address_sanitizer)
    return __sanitizer_get_current_allocated_bytes();
#else
    return 0;
#endif
}

// The pilot would fly again at once.
static void GoHome(Trial& trial) {
    const auto result = [] { return World::Current().Scene().FindBelow<IGameOverUIController>(); };
    while (!result()) trial.Frame();
    for (; result(); trial.Frame()) result()->ButtonHomeOnClick();
}

TEST_F(WholeRun, LeavesNothingBehind) {
    const char* wanted = std::getenv("WHOLE_RUNS");
    const int runs = wanted ? std::atoi(wanted) : 24;
    Trial trial({.pilot = "clumsy", .data = data, .save = [](DataManager& save) {
                     save.playerData->staminaInfo.stamina = 1000;  // enough for all of them
                 }});
    size_t objects = 0, bytes = 0;
    std::vector<double> growth;  // of each run after the first three, in bytes
    for (int i = 1; i <= runs; ++i) {
        const FlownRun flight = trial.PlayRun(900);
        ASSERT_TRUE(flight.isOver) << i;
        ASSERT_TRUE(trial.GoTo(SceneName::mainMenu, 30)) << i;
        if (i % 2 == 0) GoHome(trial);
        const size_t left = CountObjects(World::Current().Lasting()), used = BytesInUse();
        if (wanted)
            std::printf("%3d runs: %zu objects, %.2f MB, %.0f s, %d points\n", i, left,
                        static_cast<double>(used) * 1e-6, flight.seconds, flight.score);
        // Popups and the lines of a dialogue stay ready once they were seen, and all are by then.
        if (i == runs * 3 / 4) objects = left;
        if (i > runs * 3 / 4) EXPECT_LE(left, objects) << i;
        if (i > 3) {
            growth.push_back(static_cast<double>(used) - static_cast<double>(bytes));
        }
        bytes = used;
    }
    // Some runs are the first to show a drawing, which then stays; what leaks grows with every one.
    ASSERT_FALSE(growth.empty());
    std::ranges::sort(growth);
    EXPECT_LT(growth[growth.size() / 4], 2e5);
}

}  // namespace game
