/*
 * Joins two sources on a passive skill: the fixed list of kinds, which says what values a type
 * has, which one its card shows and who may learn it, and the rows of the table, which hold the
 * numbers by level. Check compares each row with its kind and logs what differs, without changing
 * the row. The lookups therefore cope with gaps themselves: they answer null, false, zero or an
 * empty detail where a kind, a value or a level is absent.
 */
#include "game/catalogue/skills/IPassiveSkillInfo.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/core/Index.h"

namespace game {

namespace {

using Shown = PassiveSkillValueDetailInfo::TypeNameValue;
using In = PassiveSkillValueDetailInfo::TypeValue;

// Pets learn what is for Anybody; OfPet refuses the other two. The last one also makes
// LacksLauncher look for a skillLauncher.
enum class Learns {
    Anybody,
    Ships,
    ShipsWithLauncher,  // it brings something along
};

struct Kind {
    PassiveSkillType type;
    const char* shown;  // the value on its card
    const char* other;  // another one that it has; null for none
    Shown name;
    In unit = In::Percent;
    Learns who = Learns::Anybody;
    // In the list this goes together with In::Unit, since the share is turned into a plain number
    // before it is shown; WanderingSouls and BodyDivision stay percentages.
    bool isOfHost = false;  // a share of the ship's attack power, shown as that
};

using enum PassiveSkillType;
// Fields left out at the end of a row take the defaults of Kind: percent, for anybody, not of the
// host. The names must match the keys of the table letter by letter, or Check logs them. Which of
// two values is shown differs by skill: ComboStrike shows its limit, BloodThirsty its bonus.
constexpr Kind kinds[] = {
    {Leadership, "percentDamageBonusToPet", nullptr, Shown::ATK_DamageBonusToPet, In::Percent, Learns::Ships},
    {Fireball, "percentDamageFromHost", "atkSpeed", Shown::ATK_Damage, In::Unit, Learns::ShipsWithLauncher,
     true},
    {DiagonalIce, "percentDamageFromHost", "atkSpeed", Shown::ATK_Damage, In::Unit, Learns::ShipsWithLauncher,
     true},
    {HomingLeaves, "percentDamageFromHost", "atkSpeed", Shown::ATK_Damage, In::Unit,
     Learns::ShipsWithLauncher, true},
    {EagleEyes, "criticalBonus", nullptr, Shown::CRIT_Bonus},
    {BossSharpshooter, "criticalBonus", nullptr, Shown::CRIT_Bonus},
    {SwiftHands, "percentAtkSpeedBonus", nullptr, Shown::ATK_SpeedBonus},
    {ExploitTheUnbenefitcal, "percentDamageBonus", nullptr, Shown::ATK_DamageBonus},
    {ExploitTheWeak, "percentDamageBonus", nullptr, Shown::ATK_DamageBonus},
    {GreatAmmunition, "percentDamageBonus", nullptr, Shown::ATK_DamageBonus},
    {ElementalAbuse, "percentDamageBonus", nullptr, Shown::ATK_DamageBonus},
    {BossFighter, "percentDamageBonus", nullptr, Shown::ATK_DamageBonus},
    {ComboStrike, "limitPercentDamageBonus", "percentDamageBonus", Shown::ATK_DamageLimit},
    {SteadyAim, "criticalBonus", nullptr, Shown::CRIT_Bonus},
    {Berserk, "timeDuration", "percentAtkSpeedBonus", Shown::Duration, In::Second},
    {CloseCombat, "percentDamageBonus", nullptr, Shown::ATK_DamageBonus},
    {Sharpshooter, "criticalBonus", nullptr, Shown::CRIT_Bonus},
    {InspiringCompanion, "percentExpBonusToPet", nullptr, Shown::ExpBonusToPet, In::Percent, Learns::Ships},
    {WanderingSouls, "percentDamageBaseOnHost", nullptr, Shown::ATK_Damage, In::Percent,
     Learns::ShipsWithLauncher},
    {BodyDivision, "percentDamageFromHost", "atkSpeed", Shown::ATK_Damage, In::Percent,
     Learns::ShipsWithLauncher},
    {Alchemy, "percentGoldCollectedBonus", nullptr, Shown::GoldBonus},
    {QuickLearner, "percentDamageFromPowerUpBonus", nullptr, Shown::ATK_DamageBonus, In::Percent,
     Learns::Ships},
    {ElementSwitch, "percentDamageFromHost", nullptr, Shown::ATK_Damage, In::Unit, Learns::ShipsWithLauncher,
     true},
    {Medalist, "percentScoreCollectedBonus", nullptr, Shown::ScoreBonus},
    {TormentBoost, "percentStatusEffectAppearBonus", nullptr, Shown::Rate},
    {TormentExtender, "percentTimeDurationBonus", nullptr, Shown::DurationBonus},
    {TormentReimburser, "percentStatusEffectAppearBonusWhenMissBefore", nullptr, Shown::RateBonus},
    {TheGoldenFleece, "cooldown", nullptr, Shown::Cooldown, In::Unit, Learns::ShipsWithLauncher},
    {ChainPower, "percentDamageBonus", nullptr, Shown::ATK_DamageBonus},
    {ChainCrit, "criticalBonus", nullptr, Shown::CRIT_Bonus},
    {NearSight, "criticalBonus", nullptr, Shown::CRIT_Bonus},
    {BloodThirsty, "percentDamageBonus", "limitPercentDamageBonus", Shown::ATK_DamageBonus},
    {SuddenDeath, "percentHP", nullptr, Shown::HP},
    {WealthyMagic, "percentGetDoubleCoin", nullptr, Shown::Rate},
    {QuickCooldown, "percentDecreaseCooldown", nullptr, Shown::Cooldown},
    {Fearless, "percentDamageBonus", nullptr, Shown::ATK_DamageBonus},
    {SpeedDose, "percentAtkSpeedBonus", nullptr, Shown::ATK_SpeedBonus},
    {CritDose, "criticalChanceBonus", nullptr, Shown::CRIT_Bonus},
    {AttackStimulant, "percentDamageBonus", nullptr, Shown::ATK_DamageBonus},
    {CritStimulant, "criticalChanceBonus", nullptr, Shown::CRIT_Bonus},
    {SpeedStimulant, "percentAtkSpeedBonus", nullptr, Shown::ATK_SpeedBonus},
    {FirstTouch, "percentDamageBonus", nullptr, Shown::ATK_DamageBonus},
    {FirstCrit, "criticalChanceBonus", nullptr, Shown::CRIT_Bonus},
    {ThirdShot, "percentDamageBonus", nullptr, Shown::ATK_DamageBonus},
    {ThirdCrit, "criticalChanceBonus", nullptr, Shown::CRIT_Bonus},
    {BreakOut, "percentDamageBonus", nullptr, Shown::ATK_DamageBonus},
    {Bleeding, "percentAtkSpeedBonus", nullptr, Shown::ATK_SpeedBonus},
    {ExtraGuns, "atkSpeed", "atkSpeedIncreasePerItemLevelUp", Shown::ATK_Speed, In::Unit,
     Learns::ShipsWithLauncher},
    {SharkBite, "percentDamageFromHost", "atkSpeed", Shown::ATK_Damage, In::Percent,
     Learns::ShipsWithLauncher},
    {SharkBite2, "percentDamageFromHost", "atkSpeed", Shown::ATK_Damage, In::Percent,
     Learns::ShipsWithLauncher},
    {SharkHead, "percentDamageFromHost", "atkSpeed", Shown::ATK_Damage, In::Percent,
     Learns::ShipsWithLauncher},
};

const Kind* KindOf(PassiveSkillType type) {
    const auto found = std::ranges::find(kinds, type, &Kind::type);
    // The iterator of a plain array is a pointer, so it can be returned as it is; the end must
    // become null first.
    return found == std::end(kinds) ? nullptr : found;
}

void Check(const IPassiveSkillInfo& skill) {
    CheckTerms({skill.NameTerm(), skill.DescriptionTerm()});
    const std::string name = "assets/tables/passiveSkills.json: " + NameOf(skill.myType);
    const Kind* kind = KindOf(skill.myType);
    // Without a kind there are no names to compare the values with, so the check ends here.
    if (!kind) return LogError(name + " is no skill");
    if (!skill.avatar) LogError(name + " has no avatar");
    // A null has to be passed over before contains, which would make a string of it.
    for (const char* value : {kind->shown, kind->other})
        if (value && !skill.values.contains(value)) LogError(name + " needs " + value);
    // Now the other way round, from the row to its kind: a misspelt key is logged here as unknown,
    // and was logged above as needed.
    for (const auto& [value, levels] : skill.values) {
        // The null test comes first, as a string must not be compared with a null pointer.
        if (value != kind->shown && (!kind->other || value != kind->other))
            LogError(name + " has no " + value);
        // LevelMax counts the first value by name, and the others are measured by that one: with 5
        // levels of atkSpeed and 4 of percentDamageFromHost the message names
        // percentDamageFromHost, whichever of the two is wrong.
        if (static_cast<int>(levels.size()) != skill.LevelMax()) LogError(name + " lacks levels of " + value);
    }
}

using Skills = std::vector<IPassiveSkillInfo>;
const TablesAt<Skills> table("passiveSkills",
                             [](const Skills& skills) { std::ranges::for_each(skills, Check); });

}  // namespace

const IPassiveSkillInfo* IPassiveSkillInfo::Of(PassiveSkillType type) {
    static const Index skills(Table<Skills>("passiveSkills"), &IPassiveSkillInfo::myType);
    return skills.Find(type);
}

const IPassiveSkillInfo* IPassiveSkillInfo::OfPet(PassiveSkillType type) {
    const Kind* kind = KindOf(type);
    return kind && kind->who == Learns::Anybody ? Of(type) : nullptr;
}

// False also for a type without a kind and for skills that need no launcher.
bool IPassiveSkillInfo::LacksLauncher() const {
    const Kind* kind = KindOf(myType);
    return kind && kind->who == Learns::ShipsWithLauncher && !skillLauncher;
}

// This relies on all values having equally many levels, which Check logs but does not enforce;
// Value therefore tests the length of its own list.
int IPassiveSkillInfo::LevelMax() const {
    return values.empty() ? 0 : static_cast<int>(values.begin()->second.size());
}

float IPassiveSkillInfo::Value(std::string_view name, int level) const {
    // The map's default order takes no string_view, so a string is made for the search.
    const auto found = values.find(std::string(name));
    const bool isThere =
        found != values.end() && level >= 1 && level <= static_cast<int>(found->second.size());
    // Level 1 is at index 0. To the caller, a missing value and a stored 0 look alike.
    return isThere ? found->second[level - 1] : 0;
}

PassiveSkillValueDetailInfo IPassiveSkillInfo::GetMainValueDetail(int level, float atkPowerOfMount) const {
    const Kind* kind = KindOf(myType);
    // The empty detail has NONE for both of its types and 0 as its value.
    if (!kind) return {};
    const float value = Value(kind->shown, level);
    // A share of 30 with an attack power of 200 gives 200 * 30 / 100 = 60. If the caller leaves
    // the attack power out, such a share comes to 0.
    return {kind->name, kind->unit, kind->isOfHost ? atkPowerOfMount * value / 100 : value};
}

std::string IPassiveSkillInfo::NameTerm() const {
    return "PassiveSkillInfo/PassiveSkill_" + NameOf(myType) + "_Name";
}
std::string IPassiveSkillInfo::DescriptionTerm() const {
    return "PassiveSkillInfo/PassiveSkill_" + NameOf(myType) + "_Description";
}

}  // namespace game
