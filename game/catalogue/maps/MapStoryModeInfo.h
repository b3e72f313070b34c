#pragma once
// The maps that end: chapters of the story in three difficulties, with chests for the stars that were won,
// and the floors of the tower. The tables are assets/tables/story.json and tower.json.

#include <string>
#include <vector>

#include "engine/base/Texts.h"
#include "game/catalogue/maps/MapInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

enum class StoryDifficulty : int32_t { None = -1, Easy, Normal, Hard };
ENUM_NAMES(StoryDifficulty, None, Easy, Normal, Hard)

// A map is open in a difficulty for who has so many stars on it.
constexpr bool CanUnlockDifficulty(int stars, StoryDifficulty difficulty) {
    return stars >= static_cast<int>(difficulty);
}

struct RewardUnlockInfo {
    int starNeedUnlockReward = 0;
    std::vector<WSRewardData> rewards;
    FIELDS(RewardUnlockInfo, starNeedUnlockReward, rewards)
};

// A chapter.
struct StageMapStoryModeInfo {
    int starNeedUnlockStage = 0;
    std::vector<std::string> mapInfoPath;  // each is in maps/easy, maps/normal and maps/hard
    std::vector<RewardUnlockInfo> listRewardChest;
    FIELDS(StageMapStoryModeInfo, starNeedUnlockStage, mapInfoPath, listRewardChest)

    std::vector<const MapInfo*> ListMapInfo(StoryDifficulty difficulty) const;  // empty for none
};

struct MapStoryModeInfo {
    std::vector<StageMapStoryModeInfo> listStageInfo;
    TableRef<DialogueList> dialogueFirstTimeFailed;
    FIELDS(MapStoryModeInfo, listStageInfo, dialogueFirstTimeFailed)

    static const MapStoryModeInfo& Instance() { return Table<MapStoryModeInfo>("story"); }
};

struct MapTowerOfTrialsInfo {
    struct Pool {
        std::vector<int> mapId;  // one of these is the floor
        FIELDS(Pool, mapId)
    };
    std::vector<TableRef<MapInfo>> listMapInfo;
    std::vector<Pool> poolIdInfo;  // for each floor
    Term nameTerm, descriptionTerm, sloganTerm;
    int timeForMaxKey = 604800, timeRefreshFree = 604800;  // seconds
    int diamondNeedToRefresh = 50;
    int staminaCost = 1;
    std::vector<int> diamondForRevive;
    FIELDS(MapTowerOfTrialsInfo, listMapInfo, poolIdInfo, nameTerm, descriptionTerm, sloganTerm,
           timeForMaxKey, timeRefreshFree, diamondNeedToRefresh, staminaCost, diamondForRevive)

    static const MapTowerOfTrialsInfo& Instance() { return Table<MapTowerOfTrialsInfo>("tower"); }
};

}  // namespace game
