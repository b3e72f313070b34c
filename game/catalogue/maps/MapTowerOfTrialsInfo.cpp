/*
 * Builds all candidate maps of the tower in one list, whose index is a map's id. ListMapInfo takes
 * roomsForFloor rooms for each floor in turn and has MakeMap dress them with the tower's growth,
 * gold, prizes and bosses. PoolIdInfo counts ids in the same order, floor by floor, so the two
 * loops must stay alike. FindMap and IdOf go from id to map and back.
 */
#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"

#include <algorithm>
#include <cmath>

#include "game/catalogue/maps/MapBoss.h"

namespace game {

static const TablesAt<MapTowerOfTrialsInfo> tower("tower",
                                                  [](const MapTowerOfTrialsInfo& all) { all.ListMapInfo(); });
const MapTowerOfTrialsInfo& MapTowerOfTrialsInfo::Instance() { return Table<MapTowerOfTrialsInfo>("tower"); }

MapInfo MapTowerOfTrialsInfo::MakeMap(int floor, const Room& room) const {
    constexpr int floorsToBoss = 10;
    MapTheme theme{
        .sky = room.sky, .crowd = room.crowd, .dances = room.dances, .rhythm = rhythm, .growth = growth};
    // Where the ship burns down it can't shoot, and no boss comes.
    const bool hasBoss = (floor + 1) % floorsToBoss == 0;
    // A boss floor is always flown normally, even in a room of burning life; the room keeps its
    // sky, monsters and trials.
    const MapInfo::StyleMap style = hasBoss ? MapInfo::StyleMap::Normal : room.styleMap;
    if (style == MapInfo::StyleMap::BurningLife) theme = theme.ForBurningLife(room.dances);
    MapInfo map =
        theme.MakeMap(floor, floors, {{"natives", room.natives, static_cast<int>(room.natives.size())}});
    static_cast<MapTrials&>(map) = room.trials;
    map.number = floor + 1;
    map.styleMap = style;
    map.staminaCost = staminaCost;
    const float way = static_cast<float>(floor) / static_cast<float>(std::max(floors - 1, 1));
    map.rewards.emplace_back(ItemID::gold, static_cast<int>(std::lround(std::lerp(gold.min, gold.max, way))));
    // Prizes count floors from 1, like map.number, and only the first entry for a floor is used.
    const auto prize = std::ranges::find(prizes, map.number, &Prize::floor);
    if (prize != prizes.end()) std::ranges::copy(prize->rewards, std::back_inserter(map.rewards));
    if (hasBoss) {
        // Remembers where the list ended, so that whatever SendBoss appends can be turned to the
        // front: a, b, c, boss becomes boss, a, b, c.
        const auto others = std::ssize(map.listEnemyInfo);
        SendBoss(map, bosses, floor / floorsToBoss);
        std::ranges::rotate(map.listEnemyInfo, map.listEnemyInfo.begin() + others);  // it is shown first
    }
    return map;
}

const std::vector<MapInfo>& MapTowerOfTrialsInfo::ListMapInfo() const {
    // Made once from the table's own object, whichever object is asked. The list never changes
    // afterwards, so pointers into it stay good.
    static const std::vector<MapInfo> maps = [] {
        const MapTowerOfTrialsInfo& all = Instance();
        std::vector<MapInfo> made;
        if (all.rooms.empty()) return made;
        // Neighbouring floors have other rooms, so that every climb is another one.
        for (int floor = 0; floor < all.floors; ++floor)
            for (int i = 0; i < all.roomsForFloor; ++i) {
                // Goes round through the rooms: with seven rooms and three for a floor, floor 2
                // gets rooms 6, 0 and 1. Its ids are 6, 7 and 8, so another roomsForFloor would
                // shift the ids of higher floors.
                const auto room = static_cast<size_t>(floor * all.roomsForFloor + i) % all.rooms.size();
                made.push_back(all.MakeMap(floor, all.rooms[room]));
            }
        return made;
    }();
    return maps;
}

std::vector<MapTowerOfTrialsInfo::Pool> MapTowerOfTrialsInfo::PoolIdInfo() const {
    // A negative number of floors counts as none.
    std::vector<Pool> pools(static_cast<size_t>(std::max(floors, 0)));
    for (int id = 0; Pool & pool : pools)
        for (int i = 0; i < roomsForFloor; ++i) pool.mapId.push_back(id++);
    return pools;
}

const MapInfo* MapTowerOfTrialsInfo::FindMap(int id) const {
    const auto& maps = ListMapInfo();
    return id >= 0 && id < static_cast<int>(maps.size()) ? &maps[static_cast<size_t>(id)] : nullptr;
}

int MapTowerOfTrialsInfo::IdOf(const MapInfo* map) const {
    const auto& maps = ListMapInfo();
    // Compares addresses, not contents: a copy of a tower map gives -1.
    const auto found = std::ranges::find_if(maps, [map](const MapInfo& one) { return &one == map; });
    return found == maps.end() ? -1 : static_cast<int>(found - maps.begin());
}

}  // namespace game
