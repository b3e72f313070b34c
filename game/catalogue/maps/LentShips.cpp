#include "game/catalogue/maps/LentShips.h"

#include <algorithm>

namespace game {

static const TablesAt<std::vector<LentShip>> table("lentShips");

MountType LentShip::On(int map) {
    const auto& all = Table<std::vector<LentShip>>("lentShips");
    const auto found = std::ranges::find(all, map + 1, &LentShip::map);
    return found == all.end() ? MountType::None : found->ship;
}

}  // namespace game
