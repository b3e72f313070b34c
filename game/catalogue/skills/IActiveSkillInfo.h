#pragma once
// A ship's special skill, which its pilot fires when the button is full. The hangar shows what it is worth;
// the run makes its launcher and gives it the row of its level. The table is assets/tables/activeSkills.json.

#include <string>
#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "engine/scene/Template.h"
#include "game/core/Kinds.h"
#include "game/core/Table.h"

namespace game {

struct ActiveSkillLevelInfo {
    float cooldown = 0;            // seconds
    int numShotLoop = 1;           // waves of shots in one use
    float basicDamagePerHit = 0;   // of a ship of level 1
    float percentDamageBonus = 0;  // for each further level of the ship
    FIELDS(ActiveSkillLevelInfo, cooldown, numShotLoop, basicDamagePerHit, percentDamageBonus)

    float DamagePerHit(int levelOfMount) const;
    int GetTotalDamagePerHit(int levelOfMount) const;  // as it is shown
};

struct IActiveSkillInfo {
    ActiveSkillType myType{};
    const Picture* avatar = nullptr;
    TemplateRef skillLauncher;
    std::vector<ActiveSkillLevelInfo> levelInfo;  // the first is level 1
    FIELDS(IActiveSkillInfo, myType, avatar, skillLauncher, levelInfo)

    static const IActiveSkillInfo* Of(ActiveSkillType type);  // null for none
    int LevelMax() const { return static_cast<int>(levelInfo.size()); }
    const ActiveSkillLevelInfo* Level(int level) const;        // null outside the table
    int GetMainValue(int levelSkill, int levelOfMount) const;  // the damage of one use; 0 without a level
    std::string NameTerm() const;
    std::string DescriptionTerm() const;
};

}  // namespace game
