/*
 * Gives the level costs from their table, and level caps and growth from fixed lists by evolution.
 */
#include "game/catalogue/ships/ShipLevels.h"

#include <algorithm>

#include "game/catalogue/Costs.h"

namespace game {

static const TablesAt<ShipLevels> table("shipLevels");
const ShipLevels& ShipLevels::Instance() { return Table<ShipLevels>("shipLevels"); }

int ShipLevels::LevelMax(int evolution) {
    constexpr int levels[] = {0, 10, 25, 45, 70, 100};
    // Raising evolutionMax won't compile without another cap here. Evolutions are clamped, so 7
    // gives 100 like 5.
    static_assert(std::size(levels) == evolutionMax + 1);
    return levels[std::clamp(evolution, 0, evolutionMax)];
}

float ShipLevels::GrowthValue(int evolution) {
    constexpr float growth[] = {0, 50, 55, 60, 65, 70};
    return EntryOr(growth, evolution);
}

}  // namespace game
