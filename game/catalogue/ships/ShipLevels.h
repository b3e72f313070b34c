#pragma once
// What it takes to bring a ship to its next level, by the level that it leaves. The table is
// assets/tables/shipLevels.json.

#include <vector>

#include "game/core/Table.h"

namespace game {

struct ShipLevels {
    std::vector<int> expNeedToUpLevel, goldNeedToUpLevel;
    FIELDS(ShipLevels, expNeedToUpLevel, goldNeedToUpLevel)

    static const ShipLevels& Instance();

    // ---- by how often it has evolved
    static constexpr int evolutionMax = 5;
    static int LevelMax(int evolution);
    static float GrowthValue(int evolution);  // of its damage with each level, in percent
};

}  // namespace game
