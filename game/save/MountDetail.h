#pragma once
// One ship of the player, owned once it is summoned: how far it has grown, what it has learned and what it
// wears.

#include <memory>
#include <string>
#include <vector>

#include "game/save/Balance.h"
#include "game/save/SkillDetails.h"

namespace game {

struct EquipmentItemData;
struct EquipmentItemStatData;
struct IMountInfo;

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

    MountDetail() = default;
    // One that is not owned yet, as its kind begins.
    explicit MountDetail(MountType type, int evolution = -1);

    const IMountInfo* Info() const;  // null for a kind that nobody has made

    // ---- growing: what the next step costs, -1 where there is none
    int LevelMax() const;  // at its evolution level
    bool IsMaxLevel() const { return level >= LevelMax(); }
    int ExpLimit() const;  // to leave its level
    int GoldNeedToUpLevel() const;
    int NumSoulStonesNeedToSummon() const;
    int GoldNeedToSummon() const;
    int NumSoulStoneNeedToEvolve() const;
    int GoldNeedToEvolve() const;
    float GrowthValue() const;  // in percent of its gun's damage, for each level
    float CurrentAtkPower() const { return AtkPowerAt(level, levelEvolution); }
    float AtkPowerAt(int atLevel, int atEvolution) const;  // 0 without a gun
    void ForcedSummon() { hasSummoned = true; }            // free of cost

    // ---- what it wears
    void EquipEquipment(const EquipmentItemData& equipment);  // instead of what it wore there
    void UnEquipEquipment(const EquipmentItemData& equipment);
    std::vector<EquipmentItemStatData> GetListStatFromEquipment() const;  // of weapon, clothes and jewel
    bool IsEquipEquipment(std::string_view equipmentId) const {
        return weaponId == equipmentId || clothesId == equipmentId || jewelryId == equipmentId;
    }
};

}  // namespace game
