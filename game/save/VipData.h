#pragma once
// How much the player has spent, as levels with advantages. Points are thresholds: they are never used up.

#include "engine/base/Type.h"
#include "game/save/Balance.h"

namespace game {

struct VipData {
    int vipLevel = 0;
    Balance vipPoint;
    FIELDS(VipData, vipLevel, vipPoint)
};

}  // namespace game
