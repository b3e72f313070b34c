/*
 * Turns an answered score into saved progress, with one entry point each for the story, the tower
 * of trials and a ship's dungeon. Each hands out the rewards and keeps the run's result through
 * ReceiveResult, then raises the records of its own mode; story and tower also fill a gift box on
 * the kept result and tell the offers. The order matters: stars go into the run's collection
 * before ReceiveResult, because the result holds a copy of it, and the story compares the map with
 * the old progress before that progress moves on.
 */
#include "game/fight/run/end/MapResults.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/maps/MapInfo.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/end/RunResults.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"

namespace game {

// Its rewards are the player's from now on.
static DataSubmitScore& ReceiveResult(const GamePlayManager& run, WSPostScoreResponse response) {
    // The response is a copy of the caller's, so the list that ReceiveReward returns replaces the
    // rewards in the kept result alone. The ship's dungeon later tests that list for being empty.
    response.rewards = ReceiveReward(response.rewards);
    return RunResults::Keep(run, response);
}

// Offers that hear of each run: banks that it fills, and the packs for who loses again and again.
static void TellOffers(DataManager& save, bool hasWon) {
    // A bank that cannot show at this moment gains nothing from the run, won or lost.
    for (const auto& bank : save.stagePiggyBanks)
        if (bank->CanShow()) bank->Add(hasWon ? bank->winScore : bank->loseScore);
    if (!hasWon && Features::IsOpen(Feature::ChapterPacks)) --save.shopData->loseBattleCountToShowChapterPack;
}

// ---- the gift box that a map fills, for the first time that it is won

static void FillGiftBox(DataSubmitScore& result) { result.giftBoxEndPoint = result.giftBoxLimitPoint = 100; }

// Who lost sees how far it was. Nobody knows the waves of later stages yet: they count like those so far.
static void FillGiftBoxPartly(DataSubmitScore& result, const GamePlayManager& run) {
    const CollectionInfo& info = run.collectionInfo;
    // A run without a map counts as one stage.
    const int stages =
        run.plan.mapInfo ? static_cast<int>(run.plan.mapInfo->mapDetail.listStagesInfo.size()) : 1;
    // With totalWave 10, three stages and indexStage 0 the limit is 10 * 3 = 30, so 7 cleared
    // waves show as 7 of 30. The max keeps at least one stage's worth when the index has reached
    // the number of stages.
    result.giftBoxLimitPoint = info.totalWave * std::max(stages - run.waveManager->indexStage, 1);
    result.giftBoxEndPoint = std::min(info.numWaveCleared, result.giftBoxLimitPoint);
}

// ---- the story

static void CountStars(GamePlayManager& run, StoryModeData& story) {
    // The cast makes a negative map a huge number, so one comparison with each list turns away
    // both ends.
    const auto map = static_cast<size_t>(run.plan.map);
    if (map >= story.listStarData.size() || map >= story.stars.size()) return;
    StoryModeStarData& won = story.listStarData[map];
    // Each difficulty has its own star: the one with value 0 sets star 1. A lost run sets none,
    // but the total below is still read, so that the result can show it.
    if (run.hasWon) won.SetStar(static_cast<int>(run.plan.difficulty) + 1);
    run.collectionInfo.stars = won.CountTotalStar();
    story.stars[map] = std::max(story.stars[map], run.collectionInfo.stars);
}

static void GoToNextMap(DataManager& save, StoryModeData& story) {
    // Read before the map moves: only a step into a later chapter asks for the rating reminder.
    const int chapter = story.currentStage;
    story.SetCurrentMap(story.currentMap + 1);
    story.SelectMap(story.currentMap);
    save.OnIncreaseMap();
    if (story.currentStage > chapter) save.remindRatingData.forcedRemind = true;
    ProgressReports::Current().onAchievementValue(AchievementValueType::ClearMapStory, 1);
    if (save.IsInGamePlayTutorial()) save.ChangeToNextTutorialStage();
}

void HandleAfterSubmitScoreOnStoryMode(GamePlayManager& run, const WSPostScoreResponse& response) {
    DataManager& save = DataManager::Instance();
    // A lost run leaves the earlier offer standing.
    if (run.hasWon) save.promptIap = response.promptIap;
    StoryModeData& story = Story();
    // Null means that no score is recorded for this map and difficulty.
    if (int* const best = story.HighScoreOf(run.plan.map, run.plan.difficulty))
        *best = std::max(*best, run.collectionInfo.Score());
    CountStars(run, story);
    DataSubmitScore& result = ReceiveResult(run, response);
    // Must come before GoToNextMap. A first win on map 5 with currentMap 5 gives false here; after
    // the step, 5 < 6 would call it cleared before.
    result.hadClearedBefore = run.plan.map < story.currentMap;
    if (run.plan.map > story.currentMap) {
        LogError("a map of the story was played before the player came to it");
    } else if (result.hadClearedBefore) {
        // No gift box: it was filled the first time.
    } else if (run.hasWon) {
        // Reached only when the map is the story's current one, so winning an old map again cannot
        // move the story on.
        FillGiftBox(result);
        GoToNextMap(save, story);
    } else {
        FillGiftBoxPartly(result, run);
    }
    story.CheckForRewardChestCanUnlock();
    TellOffers(save, run.hasWon);
}

// ---- the tower of trials

static void ClimbOn(TowerOfTrials& tower) {
    if (!tower.MapInfoSelected()) return;
    tower.GoToFloor(tower.currentMap + 1);
    // The achievement goes out on the one step from a floor with a map to a floor without. A tower
    // already past its last floor has returned above.
    if (!tower.MapInfoSelected())
        ProgressReports::Current().onAchievementValue(AchievementValueType::ClearToT, 1);
}

void HandleAfterSubmitScoreOnDungeonTowerOfTrials(GamePlayManager& run, const WSPostScoreResponse& response) {
    DataManager& save = DataManager::Instance();
    DataSubmitScore& result = ReceiveResult(run, response);
    // Unlike the story, the tower fills the box after every run, without asking for a first win.
    run.hasWon ? FillGiftBox(result) : FillGiftBoxPartly(result, run);
    if (const auto& tower = save.dungeonTowerOfTrialsData) {
        tower->highScore = std::max(tower->highScore, run.collectionInfo.Score());
        if (run.hasWon) ClimbOn(*tower);
    }
    TellOffers(save, run.hasWon);
}

// ---- a ship's dungeon

void HandleAfterSubmitScoreOnDungeonMode(GamePlayManager& run, const WSPostScoreResponse& response) {
    auto& storage = ShipDungeonV2Storage::Current();
    ShipDungeonV2Data& dungeons = storage.data;
    run.collectionInfo.stars = run.StarsByScore();
    const DataSubmitScore& result = ReceiveResult(run, response);

    ShipDungeonV2DungeonData* dungeon = dungeons.CurrentShipDungeonV2DungeonData();
    ShipDungeonV2DungeonStageData* stage = dungeons.CurrentShipDungeonV2DungeonStageData();
    // Without a current stage there is no record to raise and nothing to save; the rewards have
    // been received by then.
    if (!stage) return;
    stage->highScore = std::max(stage->highScore, run.collectionInfo.Score());
    // An attempt is spent when the run brought rewards, whether it was won or lost.
    if (!result.response.rewards.empty()) dungeons.SetTodayAttempt(dungeons.TodayAttempt() - 1);
    if (run.hasWon) {
        stage->star = std::max(stage->star, run.StarsByScore());
        // Winning stage 3 with a cleared index of 3 raises it to 4; playing stage 1 again leaves
        // it at 3.
        if (dungeons.currentDungeonStageIndex >= dungeon->currentClearedStageIndex)
            ++dungeon->currentClearedStageIndex;
    }
    // The dungeons have a storage of their own, which is saved here, apart from DataManager::Save
    // at the end of HandleAfterSubmitScore.
    storage.Save();
}

}  // namespace game
