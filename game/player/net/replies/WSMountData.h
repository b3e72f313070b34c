#pragma once
// The ships of an account as the service keeps them.

#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "game/core/Kinds.h"

namespace game {

struct WSMountDetail {
    int level = 1;
    int levelEvolution = 1;
    int exp = 0;
    MountType mountType{};
    std::vector<int> levelSkills;  // of the active skills, then of the passive ones; none: all at level 1
    int soulStone = 0;
    int genericSoulStone = 0;
    bool hasSummoned = false;
    std::string weaponId, hatId, jewelId;
    FIELDS(WSMountDetail, level, levelEvolution, exp, mountType, levelSkills, soulStone, genericSoulStone,
           hasSummoned, weaponId, hatId, jewelId)
};

struct WSMountData {
    std::vector<WSMountDetail> listMountDetail;
    MountType currentMountType{};
    MountType originalMountType{};
    FIELDS(WSMountData, listMountDetail, currentMountType, originalMountType)
};

}  // namespace game
