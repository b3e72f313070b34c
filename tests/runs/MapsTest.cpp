// Each kind of map, begun as a player begins it and flown for a while.

#include "engine/draw/pictures/Picture.h"
#include "engine/scene/Scenes.h"
#include "game/app/pilot/Trial.h"
#include "game/catalogue/maps/MapInfo.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/core/Names.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/save/ships/MountDetail.h"
#include "tests/runs/RunsTest.h"

namespace game {

class MapsTest : public RunsTest {};

TEST_F(MapsTest, TheStoryIsWonByAGoodPilotAlsoWhereLifeBurns) {
    // The map is put into the save through the callback, so the story scene opens with it as the
    // current one.
    for (const int map : {1, 17}) {
        Trial trial({.pilot = "good", .data = data, .scene = "story", .save = [map](DataManager& save) {
                         save.storyModeData->SetCurrentMap(map);
                     }});
        const FlownRun flight = trial.PlayRun(300);
        EXPECT_TRUE(flight.isOver) << map;
        EXPECT_GT(flight.wave, 3) << map;
        EXPECT_GT(flight.score, 0) << map;
    }
}

TEST_F(MapsTest, WhoDoesNothingLosesAShipSoon) {
    for (const int map : {4, 5, 8, 9}) {  // where nobody else aims at a ship in the middle
        Trial trial({.pilot = "idle", .data = data, .scene = "story", .save = [map](DataManager& save) {
                         save.storyModeData->SetCurrentMap(map);
                     }});
        const FlownRun flight = trial.PlayRun(25);
        // Stops here if no ship was lost, because the next line reads the first loss.
        ASSERT_FALSE(flight.losses.empty()) << map;
        // The run lasts up to 25, and the first loss has to come before 20, so a ship lost only at
        // the very end does not count as soon.
        EXPECT_LT(flight.losses[0].time, 20) << map;
    }
}

TEST_F(MapsTest, AMapThatWasWonIsThereWhenTheGameIsStartedAgain) {
    // Both outlive the first trial, because the second one compares its save with them.
    int gold = 0;
    FlownRun flight;
    {
        Trial trial({.pilot = "good", .data = data, .scene = "story", .save = [&gold](DataManager& save) {
                         // Gives one star to each of the maps 0 to 8 and makes map 9 the next to
                         // fly. Winning that one with a single star brings the total to ten.
                         std::fill_n(save.storyModeData->stars.begin(), 9, 1);
                         save.storyModeData->ValidateData();
                         save.storyModeData->SetCurrentMap(9);
                         save.mountData->CurrentMountDetail()->level = 10;  // as the map recommends
                         gold = save.playerData->gold;
                     }});
        ASSERT_TRUE(trial.GoTo(SceneName::gamePlay, 30));
        // The ship cannot be lost, so the test is about what a victory leaves behind and not about
        // how well the pilot flies.
        GamePlayManager::Current()->keepCharactorAlive = true;
        flight = trial.PlayRun(300);
        ASSERT_TRUE(flight.hasWon);
        ASSERT_TRUE(trial.GoTo(SceneName::mainMenu, 30));
        for (int frame = 0; frame < 90; ++frame) trial.Frame();
    }
    // Nothing is flown in this trial. It starts on the same data, and its callback does the checks
    // on the save as it was loaded.
    Trial({.pilot = "good", .data = data, .save = [&](DataManager& save) {
               const StoryModeData& story = *save.storyModeData;
               EXPECT_EQ(story.stars[9], 1);
               EXPECT_EQ(story.GetTotalStars(), 10);
               // Maps 0 to 9 belong to the first stage, so winning map 9 moves the player on to
               // map 10 in stage 1, even though that stage is still locked.
               EXPECT_EQ(story.currentMap, 10);
               EXPECT_EQ(story.currentStage, 1);
               EXPECT_FALSE(story.IsStageUnlocked(1)) << "the next chapter asks for more stars";
               EXPECT_EQ(story.listChapterRewardUnlockData.at(0).CountUnlocked(), 1);
               const auto& rewards = StoryModeData::GetListMapInfo(0, StoryDifficulty::Easy).at(9)->rewards;
               // At least what was there before, what the flight gathered and what the map pays.
               // More is allowed, so other gains do not break the test.
               EXPECT_GE(save.playerData->gold, gold + flight.gold + rewards.at(0).item->quantity);
               EXPECT_EQ(save.inventoryData->eggStoreData.slot1.egg, ItemID::goldEgg);
           }});
}

TEST_F(MapsTest, SmallFryIsOfTheElementOfItsMap) {
    for (const auto& [map, element] : {std::pair(0, Element::wood), {10, Element::fire}}) {
        Trial trial({.pilot = "good", .data = data, .scene = "story", .save = [map](DataManager& save) {
                         save.storyModeData->SetCurrentMap(map);
                     }});
        // Counts sightings, so one enemy adds to it in each frame it lives. Without the check at
        // the end, a run in which none appeared would pass.
        int met = 0;
        for (int frame = 0; frame < 30 * 60; ++frame) {
            trial.Frame();
            // There may be no run in the first frames, and the list may hold empty places, so both
            // are asked before an enemy is read.
            if (const GamePlayManager* run = GamePlayManager::Current())
                for (const auto& enemy : run->enemyContainer.listEnemies)
                    if (enemy && enemy->typeEnemy == Monster(1)) {
                        ASSERT_EQ(enemy->element, element) << map;
                        ++met;
                    }
        }
        EXPECT_GT(met, 0) << map;
        const auto& portraits = GamePlayManager::Current()->plan.mapInfo->listEnemyInfo;
        const auto fry = std::ranges::find(portraits, Monster(1), &MapInfo::EnemyInfo::monsterType);
        // The entry must exist and have a picture before its name is read below.
        ASSERT_TRUE(fry != portraits.end() && fry->avatar) << map;
        // The picture has to match the element as well: the plain name for wood, and the same name
        // with @fire for the burning maps.
        EXPECT_EQ(fry->avatar->name, element == Element::fire ? "monsters/minnow@fire" : "monsters/minnow");
    }
}

TEST_F(MapsTest, AFloorOfTheTowerSendsItsWaves) {
    Trial trial({.pilot = "good", .data = data, .scene = "GamePlay", .save = [](DataManager& save) {
                     // Puts in a tower with map 0 as its only floor and sets the mode by hand,
                     // because this trial starts directly in the fighting scene.
                     save.dungeonTowerOfTrialsData = std::make_shared<TowerOfTrials>();
                     save.dungeonTowerOfTrialsData->listMapId = {0};
                     GameSetting::Current().gamePlayMode = GamePlayMode::TowerOfTrials;
                 }});
    const FlownRun flight = trial.PlayRun(30);
    EXPECT_GT(flight.wave, 1);
    EXPECT_GT(flight.score, 0);
}

TEST_F(MapsTest, AStageOfADungeonGoesOnWithTheClock) {
    Trial trial({.pilot = "good", .data = data, .scene = "dungeon"});
    // Plays a fixed 1800 frames and then asks the run itself for its mode, score and challenges.
    for (int frame = 0; frame < 30 * 60; ++frame) trial.Frame();
    const GamePlayManager& run = *GamePlayManager::Current();
    EXPECT_EQ(run.plan.mode, GamePlayMode::ShipDungeon);
    EXPECT_GT(run.collectionInfo.Score(), 0);
    EXPECT_EQ(run.plan.starChallenge.size(), 3u);
}

}  // namespace game
