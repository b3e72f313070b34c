#pragma once
// How much the player has spent, as levels with advantages. Points are thresholds: they are never used up.

#include "engine/base/Type.h"
#include "game/player/save/Balance.h"

namespace game {

struct VipLevelInfo;

struct VipData {
    int vipLevel = 0;
    Balance vipPoint;
    FIELDS(VipData, vipLevel, vipPoint)

    int Level() const;  // within the table: a later version may have more levels
    const VipLevelInfo& GetCurrentLevelInfo() const;
    void AddPoints(int64_t points);  // and the levels that they reach
};
VipData& Vip();

}  // namespace game
