#pragma once
// One ship of the player, owned once it is summoned: how far it has grown, what it has learned and what it
// wears.

#include <string>
#include <vector>

#include "game/save/Balance.h"
#include "game/save/SkillDetails.h"

namespace game {

struct MountDetail {
    int level = 0;
    int levelEvolution = 0;  // its stars, 0 to 5
    int exp = 0;             // inside the present level
    MountType mountType{};
    Balance soulStone;
    std::vector<int> levelSkills;  // of the active skills, then of the passive ones
    std::vector<ActiveSkillDetail> activeSkills;
    std::vector<PassiveSkillDetail> passiveSkills;
    std::vector<BonusEffectDetail> bonusEffects;
    bool hasSummoned = false;
    std::vector<int> stackFeed;                  // feeds that wait for their confirmation
    int tmpFeed = 0;                             // the next one
    std::string weaponId, clothesId, jewelryId;  // of equipment; empty or "-1" for an empty slot
    FIELDS(MountDetail, level, levelEvolution, exp, mountType, soulStone, levelSkills,
           Key(activeSkills, "_activeSkills"), Key(passiveSkills, "_passiveSkills"),
           Key(bonusEffects, "_bonusEffects"), hasSummoned, Unsaved(stackFeed), Unsaved(tmpFeed), weaponId,
           clothesId, jewelryId)

    bool IsEquipEquipment(const std::string& equipmentId) const {
        return weaponId == equipmentId || clothesId == equipmentId || jewelryId == equipmentId;
    }
};

}  // namespace game
