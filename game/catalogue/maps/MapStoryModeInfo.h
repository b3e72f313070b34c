#pragma once
// The story: chapters of ten maps in three difficulties, with chests for the stars that were won. The tables
// are assets/tables/story.json and one in assets/tables/maps for each chapter.

#include <string>
#include <vector>

#include "game/catalogue/maps/MapTheme.h"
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

// What sets a map apart from the others of its chapter.
struct StoryMap {
    MapInfo::StyleMap styleMap{};
    Kinds meets;       // who is new here and comes for sure; on later maps of the chapter they may come again
    MapTrials trials;  // in all difficulties
    std::string stage;     // written by hand, in assets/tables/stages/written; empty: as in the whole chapter
    std::string dialogue;  // in assets/tables/dialogues, for the first time
    std::vector<WSRewardData> rewards;  // for the first time, besides the gold
    FIELDS(StoryMap, styleMap, meets, trials, stage, dialogue, rewards)
};

// A chapter.
struct StageMapStoryModeInfo {
    int starNeedUnlockStage = 0;
    MapTheme theme;
    Kinds guests;      // who may come on every map
    Kinds bosses;      // at the end of every fifth map, in turns
    MapTrials trials;  // where the difficulty has some
    int staminaCost = 1;
    Range gold;  // for the first time, on the first map and on the last
    std::vector<StoryMap> maps;
    std::vector<RewardUnlockInfo> listRewardChest;
    FIELDS(StageMapStoryModeInfo, starNeedUnlockStage, theme, guests, bosses, trials, staminaCost, gold, maps,
           listRewardChest)

    std::vector<const MapInfo*> ListMapInfo(StoryDifficulty difficulty) const;  // empty for none

  private:
    std::vector<MapInfo> MakeMaps(StoryDifficulty difficulty) const;
};

struct StoryDifficultyInfo {
    MapHardship hardship;
    bool hasTrials = false;
    std::vector<WSRewardData> rewards;  // for the first time, in place of what the map gives; none: that
    FIELDS(StoryDifficultyInfo, hardship, hasTrials, rewards)
};

struct MapStoryModeInfo {
    std::vector<StoryDifficultyInfo> difficulties;  // easy, normal, hard
    // Who opens the waves of all maps of burning life: only those that soon leave, since nobody shoots them.
    Kinds dancesOfBurningLife;
    std::vector<TableRef<StageMapStoryModeInfo>> listStageInfo;
    TableRef<DialogueList> dialogueFirstTimeFailed;
    FIELDS(MapStoryModeInfo, difficulties, dancesOfBurningLife, listStageInfo, dialogueFirstTimeFailed)

    static const MapStoryModeInfo& Instance();
};

}  // namespace game
