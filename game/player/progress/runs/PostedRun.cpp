/*
 * Answers a posted run from the player's own progress. AnswerOnDevice picks a function by the
 * run's mode, and that function reads the matching part of the progress and fills a fresh
 * response. No reward is handed out here: the response only names it, and the caller has to give
 * it. The best scores are read as they stand at the call, so the run's own score must not have
 * been entered before.
 */
#include "game/player/progress/runs/PostedRun.h"

#include <algorithm>

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Chance.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/dungeon/DungeonClaim.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

// ---- endless runs

// One comes home, however many were found. With the season's perk the better ones are likelier.
static ItemID DrawEgg() {
    const GameInformation& rules = GameInformation::Instance();
    // A copy, since the perk overwrites weights below and the shared rules must keep theirs. An
    // egg without a row in the table stays out: the perk changes weights but adds no kinds.
    std::vector<EggDropInfo> eggs = rules.endlessModeInfo.eggDropInfos;
    if (Player().HasPerk(ItemID::EggChangeDropRatePerk))
        for (const auto& [egg, weight] :
             {std::pair(ItemID::silverEgg, rules.eggSilverWeightOverrideValue),
              {ItemID::goldEgg, rules.eggGoldWeightOverrideValue},
              {ItemID::MagicalEgg, rules.eggMagicalWeightOverrideValue},
              {ItemID::SuperMagicalEgg, rules.eggSuperMagicalWeightOverrideValue}})
            if (const auto row = std::ranges::find(eggs, egg, &EggDropInfo::eggId); row != eggs.end())
                row->weight = static_cast<float>(weight);
    // This points into the local copy, so the id has to be read before the function returns.
    const EggDropInfo* drawn = PickByWeight(eggs);
    return drawn ? drawn->eggId : ItemID::none;
}

// The egg needs both a find in the run and room in the nests. Five eggs found still lead to a
// single draw.
static WSPostScoreResponse AnswerEndless(const PostedRun& run) {
    DataManager& save = DataManager::Instance();
    const bool bringsEgg = run.collectionInGame.numberOfEgg > 0 && Nests().CanAddEgg();
    return {.highScore = save.bestScoreInWeek2, .egg = bringsEgg ? DrawEgg() : ItemID::none};
}

// ---- maps

static std::string OfferOf(MountType lentShip) {
    // Without a detail for the ship, or once it is summoned, there is nothing to offer and the
    // product id stays empty.
    const auto own = Ships().GetMountDetail(lentShip);
    const IMountInfo* info = own && !own->hasSummoned ? own->Info() : nullptr;
    return info ? info->iapProductID : std::string();
}

static WSPostScoreResponse AnswerStory(const PostedRun& run) {
    // A ship on trial ends here even after a win, so its answer has neither a high score nor
    // rewards.
    if (run.isDemoShip) return {.promptIap = OfferOf(run.lentShip)};
    StoryModeData& story = Story();
    const int* const best = story.HighScoreOf(run.currentMap, run.difficulty);
    WSPostScoreResponse answer{.highScore = best ? *best : 0};
    if (!run.isWin) return answer;
    answer.promptIap = OfferOf(run.lentShip);
    // Each difficulty rewards once.
    const bool isNew = run.currentMap == story.currentMap ||
                       story.StarsOf(run.currentMap) <= static_cast<int>(run.difficulty);
    // The reached map always counts as new. On others the stars are held against the difficulty's
    // number: with 1 star, difficulty 1 still pays (1 <= 1), difficulty 0 doesn't.
    const MapInfo* const map = StoryModeData::MapInfoOf(run.currentMap, run.difficulty);
    if (map && isNew) answer.rewards = map->rewards;
    return answer;
}

static WSPostScoreResponse AnswerTower(const PostedRun& run) {
    const auto& tower = DataManager::Instance().dungeonTowerOfTrialsData;
    if (!tower) return {};
    return {.highScore = tower->highScore,
            .rewards = run.isWin ? tower->currentRewards : std::vector<WSRewardData>()};
}

static WSPostScoreResponse AnswerDungeon(const PostedRun& run) {
    ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
    const ShipDungeonV2DungeonStageData* stage = dungeons.CurrentShipDungeonV2DungeonStageData();
    if (!stage) return {};
    WSPostScoreResponse answer{.highScore = stage->highScore};
    // A win without an attempt left today still tells the high score, but brings nothing. The
    // rewards follow from the run's stars.
    if (run.isWin && dungeons.TodayAttempt() > 0) answer.rewards = RewardsOfStage(run.stars);
    return answer;
}

// ---- score events

static WSPostScoreResponse AnswerEvent() {
    // The run isn't asked for: only the event's best and whether it still counts matter, and
    // without an event the answer stays at its defaults.
    const auto& event = DataManager::Instance().currentDungeonEventData;
    if (!event) return {};
    return {.highScore = event->Best(), .isDayEnded = !event->Counts()};
}

// A mode without a case gets the default response: high score 0, no egg, no rewards.
WSPostScoreResponse AnswerOnDevice(const PostedRun& run) {
    switch (run.mode) {
        case GamePlayMode::Endless:
        case GamePlayMode::Tutorial:
            return AnswerEndless(run);
        case GamePlayMode::StoryMode:
            return AnswerStory(run);
        case GamePlayMode::TowerOfTrials:
            return AnswerTower(run);
        case GamePlayMode::ShipDungeon:
            return AnswerDungeon(run);
        case GamePlayMode::InterChange:
        case GamePlayMode::ElementalLand:
        case GamePlayMode::SurvivalDodging:
        case GamePlayMode::TourDeSky:
            return AnswerEvent();
        default:
            return {};
    }
}

}  // namespace game
