#pragma once
// The tower of trials: floors that are climbed one after the other. Each is one of a few rooms, drawn when a
// climb begins. The table is assets/tables/tower.json.

#include <string>
#include <vector>

#include "engine/base/Texts.h"
#include "game/catalogue/maps/MapTheme.h"

namespace game {

struct MapTowerOfTrialsInfo {
    struct Room {
        std::string sky;
        Kinds crowd, dances, natives;  // all of its natives come
        MapInfo::StyleMap styleMap{};
        MapTrials trials;
        FIELDS(Room, sky, crowd, dances, natives, styleMap, trials)
    };
    // Of one floor, besides its gold.
    struct Prize {
        int floor = 0;  // from 1
        std::vector<WSRewardData> rewards;
        FIELDS(Prize, floor, rewards)
    };
    struct Pool {
        std::vector<int> mapId;  // one of these is the floor
        FIELDS(Pool, mapId)
    };

    std::vector<Room> rooms;
    int floors = 0, roomsForFloor = 3;  // more floors may be added at the top; saves know maps by their id
    MapGrowth growth;
    std::vector<float> rhythm;
    std::vector<std::string> bosses;  // of every tenth floor, in turns
    Range gold;                       // for the first floor and for the last
    std::vector<Prize> prizes;
    Term nameTerm, descriptionTerm, sloganTerm;
    int timeForMaxKey = 604800, timeRefreshFree = 604800;  // seconds
    int diamondNeedToRefresh = 50;
    int staminaCost = 1;
    std::vector<int> diamondForRevive;
    FIELDS(MapTowerOfTrialsInfo, rooms, floors, roomsForFloor, growth, rhythm, bosses, gold, prizes, nameTerm,
           descriptionTerm, sloganTerm, timeForMaxKey, timeRefreshFree, diamondNeedToRefresh, staminaCost,
           diamondForRevive)

    static const MapTowerOfTrialsInfo& Instance();

    const std::vector<MapInfo>& ListMapInfo() const;  // of all floors, by their id
    std::vector<Pool> PoolIdInfo() const;             // for each floor
    const MapInfo* FindMap(int id) const;             // null for none
    int IdOf(const MapInfo* map) const;               // -1 for one that is not of the tower

  private:
    MapInfo MakeMap(int floor, const Room& room) const;
};

}  // namespace game
