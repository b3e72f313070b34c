// What a run leaves behind: missions and achievements that have moved, also for who starts the game again.

#include "engine/base/Format.h"
#include "game/app/pilot/Trial.h"
#include "game/core/Names.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "tests/runs/RunsTest.h"

namespace game {

// Plays one run with a weekly mission almost done, claims its reward, saves, and then opens the
// game again on the same data folder. Standing turns season, missions and achievements into one
// text, so the state on both sides of the restart is compared as a single string. The inner block
// ends the first Trial before the second one begins, and only the text outlives it.
class ProgressTest : public RunsTest {
  protected:
    // Missions are written in the order of their lists, so one that merely changes its place makes
    // a difference too.
    static std::string Standing() {
        DataManager& save = DataManager::Instance();
        const SeasonPassData& season = save.playerData->seasonPassData;
        std::string all = Format("season: {0} {1}\n", season.currentStep, season.currentPoint);
        const auto tell = [&](const MissionData::Missions& missions) {
            for (const auto& mission : missions)
                all += Format("{0}: {1} {2}\n", mission->missionId, mission->GetRequirement().progress,
                              mission->isClaimedReward);
        };
        tell(save.missionData->currentStarterMissions);
        tell(save.missionData->dailyMissions);
        for (const auto& week : save.missionData->currentWeeklyMissions) tell(week);
        for (const auto& achievement : save.achievementData->achievements)
            all += Format("achievement {0}: {1}\n", achievement.achievementId, achievement.currentValue);
        return all;
    }
};

TEST_F(ProgressTest, OfARunSurvivesARestart) {
    constexpr int monsters = 3007;  // three thousand of them, in the first week
    std::string before;
    {
        Trial trial({.pilot = "clumsy", .data = data, .scene = "GamePlay", .save = [](DataManager& save) {
                         save.storyModeData->SetCurrentMap(DataManager::endlessUnlockStage);
                     }});
        while (!GameStart::IsDone()) trial.Frame();
        MissionData& missions = *DataManager::Instance().missionData;
        const auto mission = missions.GetWeeklyMission(monsters);
        ASSERT_TRUE(mission);
        EXPECT_EQ(missions.dailyMissions.size(), 6u);
        // One short of the target, so a single monster beaten in the run completes the mission:
        // with a target of 3000 the count would start at 2999.
        mission->currentValue = mission->GetRealTargetValue() - 1;  // who is clumsy beats somebody
        const FlownRun flight = trial.PlayRun(900);
        ASSERT_TRUE(flight.isOver);
        ASSERT_TRUE(trial.GoTo(SceneName::mainMenu, 30));
        EXPECT_TRUE(mission->IsCompleted())
            << mission->currentValue << " of " << mission->GetRealTargetValue() << ", score " << flight.score;
        EXPECT_FALSE(missions.ClaimMissionReward(mission).TakeAnswer().empty());
        EXPECT_EQ(DataManager::Instance().playerData->seasonPassData.currentPoint, 70);
        missions.LoadStarterMissions();  // the first pets have joined at home, which counts;
        missions.LoadStarterMissions();  // what is done stands first from the next look on
        // Saved just before the text is taken, so that both tell of the same moment.
        EXPECT_TRUE(DataManager::SaveNow());
        before = Standing();
    }
    // No save callback this time: what stands here has to come from the folder that the first
    // Trial wrote.
    Trial trial({.pilot = "clumsy", .data = data, .scene = "MainMenu"});
    ASSERT_TRUE(trial.GoTo(SceneName::mainMenu, 30));
    // Whatever start-up does to the missions a few frames late shows in the comparison as well.
    for (int frame = 0; frame < 60; ++frame) trial.Frame();
    EXPECT_EQ(Standing(), before);
}

}  // namespace game
