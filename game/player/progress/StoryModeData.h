#pragma once
// How far the player is in the story: the stars and scores of each map, the map that comes next, and the
// chests of each chapter. Maps are counted through all chapters, from 0; a chapter is called a stage here.
//
// Who has won the last map of a chapter comes to the next one, which opens for a number of stars: until
// UnlockStage was called, the story waits there.

#include <array>
#include <deque>
#include <vector>

#include "game/catalogue/maps/MapStoryModeInfo.h"

namespace game {

struct WSStoryModeData;

// One for each difficulty that was won.
struct StoryModeStarData {
    std::array<bool, 3> stars{};
    FIELDS(StoryModeStarData, stars)

    void SetStar(int star);  // the first ones, up to so many; none is ever lost
    int CountTotalStar() const;
};

// The chests of a chapter that the stars have reached, in the order of its table.
struct ChapterRewardUnlockData {
    int id = 0;  // the chapter
    std::deque<bool> isOpened;
    FIELDS(ChapterRewardUnlockData, Key(id, "_id"), Key(isOpened, "_isOpened"))

    int CountClaimed() const;
    int CountUnlocked() const;    // those that wait to be opened
    int CurrentUnlocked() const;  // the first of them; 0 for none
    void Unlock();                // one more
    bool Claim();                 // opens that first one; false, and nothing happens, when none waits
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
    void Init(const WSStoryModeData& account);  // as the service knows it
    // After loading: a place in every list for each map that there is now, and the next map selected.
    void ValidateData();
    void SetCurrentMap(int map);
    void SelectMap(int map);  // for the next run; -1 for none
    struct Flight {
        int map = 0;
        StoryDifficulty difficulty = StoryDifficulty::Easy;
    };
    // What comes next: the map that isn't cleared yet, on easy. Who has to win stars first, for the gate of
    // the next chapter or since there is none, goes on where the fewest are won.
    Flight NextFlight() const;
    const MapInfo* MapInfoSelected() const;  // in the selected difficulty; the last one for who is through

    // ---- where a map is. -1 for one that doesn't exist
    struct Place {
        int stage = -1, subMap = -1;
    };
    // Beyond the last map it is the first one of a chapter to come.
    static Place GetStageAndSubMapSelected(int map);
    static int GetStageIndexByMapIndex(int map);
    static int GetSubMapIndexByMapIndex(int map);
    static int GetMapIndexByStageIndexAndSubMapIndex(int stage, int subMap);
    static std::vector<const MapInfo*> GetListMapInfo(int stage, StoryDifficulty difficulty);  // empty: none
    static const MapInfo* MapInfoOf(int map, StoryDifficulty difficulty);  // null for none

    // ---- stars, and the best score
    int GetTotalStars() const;
    int StarsOf(int map) const;  // 0 for a map that doesn't exist
    int GetTotalStarAtSubMapAndStage(int stage, int subMap) const;
    int* HighScoreOf(int map, StoryDifficulty difficulty);  // null for a map that doesn't exist

    // ---- chapters
    static int GetStarRequiredToUnlockStage(int stage);
    static bool CanUnlockStage(int stage, int totalStars);
    bool CanUnlockStage() const;  // the chapter of the next map waits, and there are enough stars
    bool IsIndexStageUnlock(int stage) const;  // or could be, with the stars that there are
    bool IsStageUnlocked(int stage) const;
    bool HasClearedAllMapInStage() const;  // the chapter of the next map was not unlocked yet
    void UnlockStage();                    // that one; nothing happens when there are too few stars
    // Whenever there may be more stars or another chapter.
    void CheckForRewardChestCanUnlock();
};
StoryModeData& Story();

}  // namespace game
