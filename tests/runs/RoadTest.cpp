// The road of the story, travelled from the menu as a player does it.

#include "game/app/pilot/Trial.h"
#include "game/core/Names.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "tests/runs/RunsTest.h"

namespace game {

class RoadTest : public RunsTest {};

// Ten maps on easy give ten stars, and the gate asks for more.
TEST_F(RoadTest, AGoodPilotComesThroughTheFirstChapterIntoTheSecond) {
    Trial trial({.pilot = "good", .data = data, .save = [](DataManager& save) {
                     save.playerData->staminaInfo.stamina = 1000;  // instead of days
                 }});
    int runs = 0;
    const auto story = []() -> const StoryModeData& { return *DataManager::Instance().storyModeData; };
    for (; runs < 30 && (runs == 0 || story().currentMap < 11); ++runs) {
        ASSERT_TRUE(trial.PlayRun(900).isOver) << "run " << runs;
        ASSERT_TRUE(trial.GoTo(SceneName::mainMenu, 30));
    }
    EXPECT_EQ(story().currentMap, 11) << "after " << runs << " runs";
    EXPECT_EQ(story().lastCurrentStage, 1);
    EXPECT_GT(story().GetTotalStars(), 11) << "some were won on a harder difficulty";
    EXPECT_GT(story().listChapterRewardUnlockData.at(0).CountClaimed(), 0);
}

}  // namespace game
