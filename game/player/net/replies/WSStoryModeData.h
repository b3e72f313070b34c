#pragma once
// The story of an account as the service keeps it.

#include <vector>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct WSStoryModeData {
    int currentMap = 0;
    std::vector<int> stars, highScore;  // of each map
    FIELDS(WSStoryModeData, currentMap, stars, highScore)
};

}  // namespace game
