#pragma once
// Something that a ship or pet has learned for good: a bonus, or a companion that it brings along. What kind
// of skill has which values is fixed; how high they are at each level stands in
// assets/tables/passiveSkills.json.
//
//     const IPassiveSkillInfo* skill = IPassiveSkillInfo::Of(PassiveSkillType::Berserk);
//     skill->Value("timeDuration", 2)

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "engine/scene/Template.h"
#include "game/core/Kinds.h"
#include "game/core/Table.h"

namespace game {

// What a skill's card shows of it.
struct PassiveSkillValueDetailInfo {
    enum class TypeNameValue {
        NONE,
        HP,
        ATK_Damage,
        ATK_Speed,
        ATK_DamageBonus,
        ATK_SpeedBonus,
        ATK_DamageBonusToPet,
        CRIT_Bonus,
        ATK_DamageLimit,
        ExpBonusToPet,
        GoldBonus,
        ScoreBonus,
        Rate,
        RateBonus,
        Duration,
        DurationBonus,
        Cooldown,
    };
    enum class TypeValue { NONE, Unit, Percent, Second };

    TypeNameValue typeNameValue{};
    TypeValue typeValue{};
    float value = 0;
};

struct IPassiveSkillInfo {
    PassiveSkillType myType{};
    const Picture* avatar = nullptr;
    TemplateRef skillLauncher;                         // of skills that fly along, and of auras
    std::map<std::string, std::vector<float>> values;  // by name, from level 1 on
    FIELDS(IPassiveSkillInfo, myType, avatar, skillLauncher, values)

    static const IPassiveSkillInfo* Of(PassiveSkillType type);     // null for none
    static const IPassiveSkillInfo* OfPet(PassiveSkillType type);  // null also for what only ships learn
    bool LacksLauncher() const;  // it would bring something along that nobody has made yet
    int LevelMax() const;
    float Value(std::string_view name, int level) const;  // 0 where there is none
    // Companions show their damage, which is a share of the ship's attack power.
    PassiveSkillValueDetailInfo GetMainValueDetail(int level, float atkPowerOfMount = 0) const;
    std::string NameTerm() const;
    std::string DescriptionTerm() const;
};

}  // namespace game
