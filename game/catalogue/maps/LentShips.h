#pragma once
// Maps of the story that are flown with a ship that the player may not own yet: it is lent for one flight, as
// good as the player's own. The table is assets/tables/lentShips.json.

#include "game/core/Kinds.h"
#include "game/core/Table.h"

namespace game {

struct LentShip {
    int map = 0;  // its number, from 1
    MountType ship{};
    FIELDS(LentShip, map, ship)

    static MountType On(int map);  // counted from 0, as StoryModeData does; None for most
};

}  // namespace game
