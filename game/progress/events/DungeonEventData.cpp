/*
 * Finds the map of the current floor by using currentMap as an index into listMapId; outside the
 * list there is none, and the result is null.
 */
#include "game/progress/events/DungeonEventData.h"

#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"

namespace game {

const MapInfo* DungeonEvent_04_Data::MapInfoSelected() const {
    const bool isFloor = currentMap >= 0 && currentMap < static_cast<int>(listMapId.size());
    return isFloor ? MapTowerOfTrialsInfo::Instance().FindMap(listMapId[static_cast<size_t>(currentMap)])
                   : nullptr;
}

}  // namespace game
