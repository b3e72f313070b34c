/*
 * Covers the values that skills and bonus effects show to the player. Small skills written in the
 * test pin down the arithmetic and the answers for levels or names that are not there. Loops over
 * the names of the enums then make sure that the real tables have an entry for each kind, and that
 * skills have five levels.
 */
#include <gtest/gtest.h>

#include <span>

#include "game/catalogue/skills/IActiveSkillInfo.h"
#include "game/catalogue/skills/IBonusEffectInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"

namespace game {
namespace {

TEST(SkillsTest, ASpecialSkillGrowsWithItsShip) {
    IActiveSkillInfo skill;
    skill.levelInfo = {{.numShotLoop = 3, .basicDamagePerHit = 100, .percentDamageBonus = 10},
                       {.numShotLoop = 3, .basicDamagePerHit = 33.9f}};
    // Level 1 hits three times for 100, which is 300. A ship of level 10 adds 10% for each of its
    // nine further levels: 300 * 1.9 = 570. At skill level 2 each hit is cut to whole damage
    // before it is multiplied, so 33.9 gives 3 * 33 = 99 and not 101. Levels 0 and 3 are outside
    // the table and give 0.
    struct {
        int level, ofShip, value;
    } const cases[] = {{1, 1, 300}, {1, 10, 570}, {2, 1, 99}, {0, 1, 0}, {3, 1, 0}};
    for (const auto& [level, ofShip, value] : cases) EXPECT_EQ(skill.GetMainValue(level, ofShip), value);
}

TEST(SkillsTest, EachKindShowsItsOwnValue) {
    using Name = PassiveSkillValueDetailInfo::TypeNameValue;
    using Unit = PassiveSkillValueDetailInfo::TypeValue;
    // The kind decides which of the named values is the main one: here the duration, not the bonus
    // listed first. A level past the end or a name that is not in the table reads as 0.
    IPassiveSkillInfo skill{.myType = PassiveSkillType::Berserk,
                            .values = {{"percentAtkSpeedBonus", {20, 30}}, {"timeDuration", {5, 6}}}};
    EXPECT_EQ(skill.LevelMax(), 2);
    EXPECT_EQ(skill.GetMainValueDetail(2).value, 6);
    EXPECT_EQ(skill.GetMainValueDetail(2).typeValue, Unit::Second);
    EXPECT_EQ(skill.GetMainValueDetail(3).value, 0);
    EXPECT_EQ(skill.Value("percentAtkSpeedBonus", 1), 20);
    EXPECT_EQ(skill.Value("criticalBonus", 1), 0);

    skill = {.myType = PassiveSkillType::Fireball,
             .values = {{"percentDamageFromHost", {50}}, {"atkSpeed", {2}}}};
    // The damage is a share of the host's: 50% of 300 is 150. Without a host it is 0.
    EXPECT_EQ(skill.GetMainValueDetail(1, 300).value, 150);
    EXPECT_EQ(skill.GetMainValueDetail(1).value, 0);  // nobody's companion
    EXPECT_EQ(skill.GetMainValueDetail(1).typeNameValue, Name::ATK_Damage);
}

TEST(SkillsTest, EveryKindIsThereWithAllItsLevels) {
    // Drops the first entry by position, so Unknown has to stay first in these enums.
    const auto others = [](const auto& names) { return std::span(names.entries).subspan(1); };  // not Unknown
    for (const auto& [name, value] : others(NamesOf(ActiveSkillType{}))) {
        const IActiveSkillInfo* skill = IActiveSkillInfo::Of(ActiveSkillType(value));
        ASSERT_TRUE(skill) << name;
        EXPECT_EQ(skill->LevelMax(), 5) << name;
    }
    for (const auto& [name, value] : others(NamesOf(PassiveSkillType{}))) {
        const IPassiveSkillInfo* skill = IPassiveSkillInfo::Of(PassiveSkillType(value));
        ASSERT_TRUE(skill) << name;
        EXPECT_EQ(skill->LevelMax(), 5) << name;
        for (int level = 2; level <= 5; ++level) {
            // The 100 stands in for the host's attack, without which kinds that take a share of it
            // would show 0 at every level and never grow.
            const float before = skill->GetMainValueDetail(level - 1, 100).value;
            const float now = skill->GetMainValueDetail(level, 100).value;
            if (PassiveSkillType(value) == PassiveSkillType::TheGoldenFleece)
                EXPECT_LT(now, before) << "it grows again sooner";
            else
                EXPECT_GT(now, before) << name;
        }
    }
}

TEST(SkillsTest, EffectsSayHowMuchTheyGive) {
    IBonusEffectInfo effect{
        .myType = BonusEffectType::ACTIVE_SKILL, .myTarget = BonusEffectTarget::SHIP, .statValue = 12.5f};
    EXPECT_EQ(effect.Description(), "The special skill is ready 12.5% sooner.");
    // All 21 pairs of target and type need an entry, so a new type has to be added for each of the
    // three targets.
    for (const auto target : {BonusEffectTarget::SHIP, BonusEffectTarget::DRONE, BonusEffectTarget::TEAM})
        for (int type = 1; type <= 7; ++type)
            EXPECT_TRUE(IBonusEffectInfo::Of(BonusEffectType(type), target)) << type;
}

}  // namespace
}  // namespace game
