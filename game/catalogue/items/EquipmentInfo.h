#pragma once
// What a piece of equipment can do for the ship that wears it: one thing for certain, and a few more that are
// drawn when it is found.

#include <vector>

#include "engine/base/Random.h"
#include "game/save/EquipmentItemData.h"

namespace game {

struct EquipmentItemStatInfo {
    EquipmentItemStatId id{};
    Range rdValue;
    FIELDS(EquipmentItemStatInfo, id, rdValue)
};

struct EquipmentInfo {
    EquipmentItemStatInfo primaryStat;
    std::vector<EquipmentItemStatInfo> poolSecondaryStats;
    FIELDS(EquipmentInfo, primaryStat, poolSecondaryStats)
};

}  // namespace game
