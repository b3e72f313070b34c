#pragma once
// How far the player is in the story: the stars and scores of each map, the map that comes next, and the
// chests of each chapter. Maps are counted through all chapters, from 0.

#include <array>
#include <deque>
#include <vector>

#include "game/catalogue/maps/MapStoryModeInfo.h"

namespace game {

struct StoryModeStarData {
    std::array<bool, 3> stars{};
    FIELDS(StoryModeStarData, stars)
};

struct ChapterRewardUnlockData {
    int id = 0;                 // the chapter
    std::deque<bool> isOpened;  // each chest that the stars reached
    FIELDS(ChapterRewardUnlockData, Key(id, "_id"), Key(isOpened, "_isOpened"))
};

struct StoryModeData {
    std::vector<int> stars;  // of each map, 0 to 3
    std::vector<StoryModeStarData> listStarData;
    std::vector<int> highScore;                         // from before there were difficulties
    std::vector<std::vector<int>> highScoreDifficulty;  // by StoryDifficulty, then by map
    std::vector<ChapterRewardUnlockData> listChapterRewardUnlockData;
    int lastCurrentStage = 0;                              // the last chapter that was unlocked
    int currentStage = 0, subCurrentMap = 0;               // the chapter of the next map, and its place there
    int currentMap = 0;                                    // the first map that isn't cleared yet
    int currentMapSelected = 0, currentStageSelected = 0;  // for the next run
    StoryDifficulty currentDifficulty = StoryDifficulty::Easy;
    int subCurrentMapSelected = 0;
    FIELDS(StoryModeData, stars, listStarData, highScore, Key(highScoreDifficulty, "highScore_difficulty"),
           Key(listChapterRewardUnlockData, "_listChapterRewardUnlockData"), lastCurrentStage,
           Key(currentStage, "_currentStage"), Key(subCurrentMap, "_subCurrentMap"),
           Key(currentMap, "_currentMap"), currentMapSelected, currentStageSelected, currentDifficulty,
           subCurrentMapSelected)

    void InitData() { ValidateData(); }
    // After loading: a place in every list for each map that there is now, and the next map selected.
    void ValidateData();
    void SetCurrentMap(int map);
    void SelectMap(int map);                 // for the next run
    void SelectNextMap();                    // that isn't cleared yet; the last one for who is through
    const MapInfo* MapInfoSelected() const;  // in the selected difficulty; the last one for who is through

    struct Place {
        int stage, subMap;
    };
    static Place PlaceOf(int map);  // beyond the last map: the first one of a chapter to come
};

}  // namespace game
