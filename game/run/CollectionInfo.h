#pragma once
// What was done in the run so far.

#include "game/Game.h"

namespace game {

struct CollectionInfo {
    int numBulletsDestroyed = 0;  // of enemies, cancelled or turned into gold
};

}  // namespace game
