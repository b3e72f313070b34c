/*
 * Tells which ship a map lends. The check of the table logs each ship that is unknown or has no
 * iapProductID, but its row is still used.
 */
#include "game/catalogue/maps/LentShips.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/ships/IMountInfo.h"

namespace game {

static const TablesAt<std::vector<LentShip>> table("lentShips", [](const std::vector<LentShip>& all) {
    for (const LentShip& one : all)
        if (const IMountInfo* info = DOListShip::GetMountInfo(one.ship); !info || info->iapProductID.empty())
            LogError("assets/tables/lentShips.json: whoever likes " + NameOf(one.ship) + " can't have it");
});

MountType LentShip::On(int map) {
    const auto& all = Table<std::vector<LentShip>>("lentShips");
    // The argument counts from 0 and the rows from 1: On(4) looks for map 5.
    const auto found = std::ranges::find(all, map + 1, &LentShip::map);
    return found == all.end() ? MountType::None : found->ship;
}

}  // namespace game
