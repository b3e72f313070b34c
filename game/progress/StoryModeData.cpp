/*
 * Keeps the running number of a map and its place within a chapter in step. PlaceOf does the sum,
 * SetCurrentMap and SelectMap store its result, and MapInfoSelected turns the stored place into a
 * map. ValidateData has to run after loading, as it fits the lists to the maps there are and
 * SelectNextMap relies on the length of stars.
 */
#include "game/progress/StoryModeData.h"

#include <algorithm>

namespace game {

// With chapters of 5 and 4 maps, map 7 is {1, 2}; map 9 runs past both and gives {2, 0}.
StoryModeData::Place StoryModeData::PlaceOf(int map) {
    int stage = 0;
    map = std::max(map, 0);
    for (const auto& chapter : MapStoryModeInfo::Instance().listStageInfo) {
        const int maps = static_cast<int>(chapter->maps.size());
        if (map < maps) return {stage, map};
        map -= maps;
        ++stage;
    }
    return {stage, 0};
}

void StoryModeData::SetCurrentMap(int map) {
    currentMap = std::max(map, 0);
    const Place place = PlaceOf(currentMap);
    currentStage = place.stage;
    subCurrentMap = place.subMap;
}

void StoryModeData::SelectMap(int map) {
    currentMapSelected = std::max(map, 0);
    const Place place = PlaceOf(currentMapSelected);
    currentStageSelected = place.stage;
    subCurrentMapSelected = place.subMap;
}

void StoryModeData::SelectNextMap() { SelectMap(std::min(currentMap, static_cast<int>(stars.size()) - 1)); }

const MapInfo* StoryModeData::MapInfoSelected() const {
    const auto& chapters = MapStoryModeInfo::Instance().listStageInfo;
    if (chapters.empty()) return nullptr;
    const auto chapter = static_cast<size_t>(std::max(currentStageSelected, 0));
    const auto maps = chapters[std::min(chapter, chapters.size() - 1)]->ListMapInfo(currentDifficulty);
    if (maps.empty()) return nullptr;
    const auto map = static_cast<size_t>(std::max(subCurrentMapSelected, 0));
    // The list came from a chapter number pulled back into range, so the unclamped one is tested
    // here. Otherwise {2, 0} with two chapters would give the first map of the last chapter, not
    // its last.
    return chapter < chapters.size() && map < maps.size() ? maps[map] : maps.back();
}

void StoryModeData::ValidateData() {
    size_t maps = 0;
    for (const auto& chapter : MapStoryModeInfo::Instance().listStageInfo) maps += chapter->maps.size();
    // Only grows, so a save that knows more maps than the tables loses no scores.
    const auto extend = [&](auto& list) { list.resize(std::max(list.size(), maps)); };

    // Saves from before there were difficulties have the scores of the easy one.
    if (highScoreDifficulty.empty()) highScoreDifficulty.push_back(highScore);
    highScoreDifficulty.resize(3);
    for (auto& scores : highScoreDifficulty) extend(scores);
    extend(highScore);
    extend(stars);
    listStarData.resize(stars.size());
    // A count of 2 sets the first two flags; flags that are set already stay.
    for (size_t map = 0; map < stars.size(); ++map)
        for (size_t star = 0; star < 3; ++star)
            if (stars[map] > static_cast<int>(star)) listStarData[map].stars[star] = true;

    // Chapters may have other lengths than when the save was made, so the place is worked out anew
    // from the running number.
    SetCurrentMap(currentMap);
    SelectMap(currentMap);
    if (currentDifficulty < StoryDifficulty::Easy || currentDifficulty > StoryDifficulty::Hard)
        currentDifficulty = StoryDifficulty::Easy;  // without one there is no map to fly
}

}  // namespace game
