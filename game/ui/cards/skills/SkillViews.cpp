/*
 * Turns the details of a skill into the words and numbers that the interface shows. Costs come
 * from MountData by the skill's present level, for special and passive skills alike. Values come
 * from the skill's catalogue info, and a special skill without it gives empty texts. For passive
 * ones, name, unit and number are all read from the one record that MainValue fetches.
 */
#include "game/ui/cards/skills/SkillViews.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "game/catalogue/skills/IActiveSkillInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/player/save/SkillDetails.h"
#include "game/player/save/ships/MountData.h"

namespace game {

// ---- special skills: what one use does

int ActiveSkillView::GetSoulStoneAmountToUpgrade(const ActiveSkillDetail& skill) {
    return MountData::SoulStoneNeedToUpgradeSkill(skill.level);
}
int ActiveSkillView::GetGoldAmountToUpgrade(const ActiveSkillDetail& skill) {
    return MountData::GoldNeedToUpgradeSkill(skill.level);
}

std::string ActiveSkillView::GetMainStatName(const ActiveSkillDetail& skill) {
    // Every special skill has the same label; the info is only tested so that an unknown skill
    // gets none.
    return skill.Info() ? Texts::Of("MountPetDetail/SkillStatAtk") : "";
}

std::string ActiveSkillView::GetMainValue(const ActiveSkillDetail& skill, int level,
                                          const MountDetail& ship) {
    // The level asked for is separate from skill.level, so a caller can also show what another
    // level would give. The ship's own level counts too.
    const IActiveSkillInfo* info = skill.Info();
    return info ? Format("{0:N0}", info->GetMainValue(level, ship.level)) : "";
}

// ---- passive ones

int PassiveSkillView::GetSoulStoneAmountToUpgrade(const PassiveSkillDetail& skill) {
    return MountData::SoulStoneNeedToUpgradeSkill(skill.level);
}
int PassiveSkillView::GetGoldAmountToUpgrade(const PassiveSkillDetail& skill) {
    return MountData::GoldNeedToUpgradeSkill(skill.level);
}

// The kind of value is the same at every level.
static PassiveSkillValueDetailInfo MainValue(const PassiveSkillDetail& skill, int level = 0,
                                             float atkPowerOfMount = 0) {
    const IPassiveSkillInfo* info = skill.Info();
    // A skill without info yields a default record, so the methods below can read its fields
    // without testing for null.
    return info ? info->GetMainValueDetail(level, atkPowerOfMount) : PassiveSkillValueDetailInfo();
}

static const char* TermOf(PassiveSkillValueDetailInfo::TypeNameValue kind) {
    using enum PassiveSkillValueDetailInfo::TypeNameValue;
    // Kinds that differ only in how they apply share a term: plain damage, its bonus and the bonus
    // to pets all read as damage. With no default label here, a compiler can warn when a new kind
    // has no case.
    switch (kind) {
        case NONE:
            return nullptr;
        case HP:
            return "MountPetDetail/SkillStatHp";
        case ATK_Damage:
        case ATK_DamageBonus:
        case ATK_DamageBonusToPet:
            return "MountPetDetail/SkillStatDamage";
        case ATK_Speed:
        case ATK_SpeedBonus:
            return "MountPetDetail/SkillStatAtkSpeed";
        case CRIT_Bonus:
            return "MountPetDetail/SkillStatCritical";
        case ATK_DamageLimit:
            return "MountPetDetail/SkillStatDmgLimit";
        case ExpBonusToPet:
            return "MountPetDetail/SkillStatPetExp";
        case GoldBonus:
            return "MountPetDetail/SkillStatGold";
        case ScoreBonus:
            return "MountPetDetail/SkillStatScore";
        case Rate:
        case RateBonus:
            return "MountPetDetail/SkillStatRate";
        case Duration:
        case DurationBonus:
            return "MountPetDetail/SkillStatDuration";
        case Cooldown:
            return "MountPetDetail/SkillStatCooldown";
    }
    // Reached only by a value that none of the cases covers; like NONE, it has no name.
    return nullptr;
}

std::string PassiveSkillView::GetMainStatName(const PassiveSkillDetail& skill) {
    // Level and attack can stay at 0 here, since only the kind is read and not the amount.
    const char* term = TermOf(MainValue(skill).typeNameValue);
    return term ? Texts::Of(term) : "";
}

std::string PassiveSkillView::GetMainStatUnit(const PassiveSkillDetail& skill) {
    switch (MainValue(skill).typeValue) {
        case PassiveSkillValueDetailInfo::TypeValue::Percent:
            return Texts::Of("MountPetDetail/SkillUnitPercent");
        case PassiveSkillValueDetailInfo::TypeValue::Second:
            return Texts::Of("MountPetDetail/SkillUnitSec");
        default:
            return "";
    }
}

std::string PassiveSkillView::GetMainValue(const PassiveSkillDetail& skill, int level,
                                           float atkPowerOfMount) {
    const float value = MainValue(skill, level, atkPowerOfMount).value;
    // From 100 up the number is rounded to a whole one, below that it keeps at most two decimals:
    // 150.4 becomes 150, while 12.5 stays 12.5. The unit is added directly, without a space.
    return Format(value >= 100 ? "{0:N0}" : "{0:0.##}", value) + GetMainStatUnit(skill);
}

}  // namespace game
