/*
 * Finds an active skill, the row of its level and the damage of one use. GetMainValue goes through
 * Level, so a level outside the table ends there as zero instead of being read.
 */
#include "game/catalogue/skills/IActiveSkillInfo.h"

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/core/Index.h"

namespace game {

using Skills = std::vector<IActiveSkillInfo>;
static const TablesAt<Skills> table("activeSkills", [](const Skills& skills) {
    for (const IActiveSkillInfo& skill : skills) {
        CheckTerms({skill.NameTerm(), skill.DescriptionTerm()});
        if (!skill.avatar)
            LogError("assets/tables/activeSkills.json: " + NameOf(skill.myType) + " has no avatar");
    }
});

// At level 1 the bonus is zero. A basic damage of 100 with a bonus of 5 gives 100 * (5 * 10 / 100
// + 1) = 150 at level 11.
float ActiveSkillLevelInfo::DamagePerHit(int levelOfMount) const {
    return basicDamagePerHit * (percentDamageBonus * static_cast<float>(levelOfMount - 1) / 100 + 1);
}
int ActiveSkillLevelInfo::GetTotalDamagePerHit(int levelOfMount) const {
    return static_cast<int>(DamagePerHit(levelOfMount));
}

const IActiveSkillInfo* IActiveSkillInfo::Of(ActiveSkillType type) {
    static const Index skills(Table<Skills>("activeSkills"), &IActiveSkillInfo::myType);
    return skills.Find(type);
}

const ActiveSkillLevelInfo* IActiveSkillInfo::Level(int level) const {
    return level >= 1 && level <= LevelMax() ? &levelInfo[level - 1] : nullptr;
}

int IActiveSkillInfo::GetMainValue(int levelSkill, int levelOfMount) const {
    const ActiveSkillLevelInfo* level = Level(levelSkill);
    // The fraction is cut off for each hit before the waves are counted: 10.9 in 3 waves makes 30,
    // not 32.
    return level ? level->GetTotalDamagePerHit(levelOfMount) * level->numShotLoop : 0;
}

std::string IActiveSkillInfo::NameTerm() const {
    return "ActiveSkillInfo/ActiveSkill_" + NameOf(myType) + "_Name";
}
std::string IActiveSkillInfo::DescriptionTerm() const {
    return "ActiveSkillInfo/ActiveSkill_" + NameOf(myType) + "_Description";
}

}  // namespace game
