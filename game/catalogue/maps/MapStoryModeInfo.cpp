#include "game/catalogue/maps/MapStoryModeInfo.h"

#include "engine/base/Log.h"

namespace game {

static const TablesAt<MapStoryModeInfo> story("story", [](const MapStoryModeInfo& all) {
    for (const StageMapStoryModeInfo& chapter : all.listStageInfo)
        for (const auto difficulty : {StoryDifficulty::Easy, StoryDifficulty::Normal, StoryDifficulty::Hard})
            chapter.ListMapInfo(difficulty);
});
static const TablesAt<MapTowerOfTrialsInfo> tower("tower", [](const MapTowerOfTrialsInfo& all) {
    for (const auto& floor : all.poolIdInfo)
        for (const int map : floor.mapId)
            if (map < 0 || map >= static_cast<int>(all.listMapInfo.size()))
                LogError("assets/tables/tower.json: there is no map " + std::to_string(map));
});

std::vector<const MapInfo*> StageMapStoryModeInfo::ListMapInfo(StoryDifficulty difficulty) const {
    if (difficulty == StoryDifficulty::None) return {};
    constexpr const char* folders[] = {"maps/easy/", "maps/normal/", "maps/hard/"};
    std::vector<const MapInfo*> maps;
    for (const std::string& name : mapInfoPath)
        if (const MapInfo* map = FindTable<MapInfo>(folders[static_cast<int>(difficulty)] + name))
            maps.push_back(map);
    return maps;
}

}  // namespace game
