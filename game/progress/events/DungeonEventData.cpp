#include "game/progress/events/DungeonEventData.h"

#include "game/catalogue/maps/MapStoryModeInfo.h"

namespace game {

const MapInfo* DungeonEvent_04_Data::MapInfoSelected() const {
    const auto& maps = MapTowerOfTrialsInfo::Instance().listMapInfo;
    const auto floor = static_cast<size_t>(currentMap);
    const auto id = floor < listMapId.size() ? static_cast<size_t>(listMapId[floor]) : maps.size();
    return id < maps.size() ? maps[id].Get() : nullptr;
}

}  // namespace game
