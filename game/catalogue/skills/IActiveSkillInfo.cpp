#include "game/catalogue/skills/IActiveSkillInfo.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"

namespace game {

using Skills = std::vector<IActiveSkillInfo>;
static const TablesAt<Skills> table("activeSkills", [](const Skills& skills) {
    for (const IActiveSkillInfo& skill : skills) {
        CheckTerms({skill.NameTerm(), skill.DescriptionTerm()});
        if (!skill.avatar)
            LogError("assets/tables/activeSkills.json: " + NameOf(skill.myType) + " has no avatar");
    }
});

int ActiveSkillLevelInfo::GetTotalDamagePerHit(int levelOfMount) const {
    const auto more = static_cast<float>(levelOfMount - 1);
    return static_cast<int>(basicDamagePerHit * (percentDamageBonus * more / 100 + 1));
}

const IActiveSkillInfo* IActiveSkillInfo::Of(ActiveSkillType type) {
    const auto& skills = Table<Skills>("activeSkills");
    const auto found = std::ranges::find(skills, type, &IActiveSkillInfo::myType);
    return found == skills.end() ? nullptr : &*found;
}

const ActiveSkillLevelInfo* IActiveSkillInfo::Level(int level) const {
    return level >= 1 && level <= LevelMax() ? &levelInfo[level - 1] : nullptr;
}

int IActiveSkillInfo::GetMainValue(int levelSkill, int levelOfMount) const {
    const ActiveSkillLevelInfo* level = Level(levelSkill);
    return level ? level->GetTotalDamagePerHit(levelOfMount) * level->numShotLoop : 0;
}

std::string IActiveSkillInfo::NameTerm() const {
    return "ActiveSkillInfo/ActiveSkill_" + NameOf(myType) + "_Name";
}
std::string IActiveSkillInfo::DescriptionTerm() const {
    return "ActiveSkillInfo/ActiveSkill_" + NameOf(myType) + "_Description";
}

}  // namespace game
