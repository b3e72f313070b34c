#pragma once
// What the player's ships and pets have learned: the kind of each skill and effect, its level, and whether it
// is unlocked yet. What a skill does stands in the catalogue, where each finds its own row.

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "game/catalogue/Costs.h"
#include "game/core/Kinds.h"

namespace game {

struct IActiveSkillInfo;
struct IBonusEffectInfo;
struct IPassiveSkillInfo;
struct MountDetail;
struct PassiveSkillValueDetailInfo;

enum class UnlockSkillStatus : int32_t { Already, NotEnoughLevel, Successful, Unknown };
enum class UpgradeSkillStatus : int32_t { NotBeUnlocked, NotEnoughSoulStone, MaxLevel, Successful, Unknown };

// Of skills and bonus effects alike: whether this evolution level of the ship unlocks one that was locked.
template <class Skill>
UnlockSkillStatus CanUnlock(const Skill& skill, int levelEvolution) {
    if (!skill.Info()) return UnlockSkillStatus::Unknown;
    if (skill.unLocked) return UnlockSkillStatus::Already;
    return levelEvolution >= skill.levelCanBeUnlocked ? UnlockSkillStatus::Successful
                                                      : UnlockSkillStatus::NotEnoughLevel;
}
template <class Skill>
UnlockSkillStatus Unlock(Skill& skill, int levelEvolution) {
    const UnlockSkillStatus status = CanUnlock(skill, levelEvolution);
    if (status == UnlockSkillStatus::Successful) skill.unLocked = true;
    return status;
}

// Levels stand in the list of the ship as well, which the service and friends read.
template <class Skill>
void LevelUp(Skill& skill, std::vector<int>& levelSkills) {
    ++skill.level;
    if (EntryOr(levelSkills, skill.myIndex) >= 0) levelSkills[skill.myIndex] = skill.level;
}

struct ActiveSkillDetail {
    ActiveSkillType myType{};
    MountType mountType{};
    int level = 0;
    int levelMax = 0;
    int levelCanBeUnlocked = 0;  // the ship's evolution level that unlocks it
    bool unLocked = false;
    int myIndex = 0;  // its place among the ship's skill levels
    FIELDS(ActiveSkillDetail, myType, mountType, level, levelMax, levelCanBeUnlocked, unLocked, myIndex)

    const IActiveSkillInfo* Info() const;  // null for what its ship can't learn
    bool IsMaxLevel() const { return level >= levelMax; }
    bool CanLevelUp() const { return unLocked && !IsMaxLevel(); }
    UpgradeSkillStatus Upgrade(MountDetail& ship);       // for nothing; MountDetail::UpgradeSkill sells it
    int ShowValueDetail(const MountDetail& ship) const;  // the damage of one use
};

struct PassiveSkillDetail {
    enum class TypeHost : int32_t { pet, mount };
    MEMBER_ENUM_NAMES(TypeHost, pet, mount)

    std::array<int, 5> soulStonesToUpgrade{0, 10, 20, 50, 100};  // from each level
    TypeHost typeHost = TypeHost::pet;
    PassiveSkillType myType{};
    MountType mountType{};  // of a ship's skill
    std::string petID;      // of a pet's
    int level = 0;
    int levelMax = 0;
    int levelCanBeUnlocked = 0;
    bool unLocked = false;
    int myIndex = 0;
    FIELDS(PassiveSkillDetail, Key(soulStonesToUpgrade, "_numSoulStonesNeedToUpdragePassiveSkill"), typeHost,
           myType, mountType, petID, level, levelMax, levelCanBeUnlocked, unLocked, myIndex)

    static PassiveSkillDetail OfPet(std::string petID, PassiveSkillType type, int level, int index);

    const IPassiveSkillInfo* Info() const;  // null for what its ship, or no pet, can learn
    bool IsMaxLevel() const { return level >= levelMax; }
    bool CanLevelUp() const { return unLocked && !IsMaxLevel(); }
    int NumSoulStonesNeedToUpgrade() const;  // -1 where there is nothing to buy
    // For soul stones alone, at a price of its own; MountDetail::UpgradeSkill sells it. Pets learn otherwise.
    UpgradeSkillStatus Upgrade(MountDetail& ship);
    void Reroll(PassiveSkillType newType);  // another skill in its place, at level 1
    // Companions show their damage, which is a share of the ship's attack power.
    std::optional<PassiveSkillValueDetailInfo> ShowValueDetail(float atkPowerOfMount = 0) const;
};

struct BonusEffectDetail {
    BonusEffectType myType{};
    BonusEffectTarget myTarget{};
    MountType mountType{};
    int levelCanBeUnlocked = 0;
    bool unLocked = false;
    FIELDS(BonusEffectDetail, myType, myTarget, mountType, levelCanBeUnlocked, unLocked)

    const IBonusEffectInfo* Info() const;  // null for what its ship doesn't give
};

}  // namespace game
