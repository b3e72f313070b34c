#pragma once
// What the player's ships and pets have learned: the kind of each skill and effect, its level, and whether it
// is unlocked yet. What a skill does stands in the catalogue.

#include <array>
#include <string>

#include "game/catalogue/Kinds.h"

namespace game {

struct ActiveSkillDetail {
    ActiveSkillType myType{};
    MountType mountType{};
    int level = 0;
    int levelMax = 0;
    int levelCanBeUnlocked = 0;  // the ship's evolution level that unlocks it
    bool unLocked = false;
    int myIndex = 0;  // its place among the ship's skill levels
    FIELDS(ActiveSkillDetail, myType, mountType, level, levelMax, levelCanBeUnlocked, unLocked, myIndex)

    bool IsMaxLevel() const { return level >= levelMax; }
    bool CanLevelUp() const { return unLocked && !IsMaxLevel(); }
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

    bool IsMaxLevel() const { return level >= levelMax; }
    bool CanLevelUp() const { return unLocked && !IsMaxLevel(); }
};

struct BonusEffectDetail {
    BonusEffectType myType{};
    BonusEffectTarget myTarget{};
    MountType mountType{};
    int levelCanBeUnlocked = 0;
    bool unLocked = false;
    FIELDS(BonusEffectDetail, myType, myTarget, mountType, levelCanBeUnlocked, unLocked)
};

}  // namespace game
