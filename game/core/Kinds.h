/*
 * Fixes the numbers behind each kind and, beside it, the list of its names. Apart from a few set
 * values the numbers follow from position, so a constant put in the middle renumbers those after
 * it, and saved numbers would then mean something else. In each enumeration 0 stands for none or
 * unknown, so a zeroed value names no real kind. The item id conversions calculate with the ship
 * and pet numbers.
 */
#pragma once
// The kinds of ships, pets, skills and effects, by the numbers that saves know them by.

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

// Tamblet_00 to Tamblet_09 are 1 to 10, and their soul stones 10 to 19 are found by adding 9. A
// ship outside that run, as the two from 10000 on, must be named in both conversions in
// ItemID.cpp, or it is taken for the first ship.
enum class MountType : int32_t {
    None,
    Tamblet_00,
    Tamblet_01,
    Tamblet_02,
    Tamblet_03,
    Tamblet_04,
    Tamblet_05,
    Tamblet_06,
    Tamblet_07,
    Tamblet_08,
    Tamblet_09,
    TambletLegendary_06 = 10000,
    Ship_Bluetooth,
};
ENUM_NAMES(MountType, None, Tamblet_00, Tamblet_01, Tamblet_02, Tamblet_03, Tamblet_04, Tamblet_05,
           Tamblet_06, Tamblet_07, Tamblet_08, Tamblet_09, TambletLegendary_06, Ship_Bluetooth)

// Pet_00 to Pet_99 are 1 to 100. The two foods exist only to be given to other pets.
enum class PetType : int32_t { None, Pet_00 = 1, PetFoodExp = 10000, PetFoodSkill };
// Made by a function, because the pets after Pet_00 have no constants that could be listed.
const EnumNames& NamesOf(PetType);

enum class ActiveSkillType : int32_t {
    Unknown,
    BlazingClaw,
    WindSlashs,
    FrostBlast,
    TriBlast,
    LovelyKiss,
    PsychoStorm,
    SuperCrunch,
    FireWhale,
    AlchemyBang,
    MarchOfTheSheeps,
};
ENUM_NAMES(ActiveSkillType, Unknown, BlazingClaw, WindSlashs, FrostBlast, TriBlast, LovelyKiss, PsychoStorm,
           SuperCrunch, FireWhale, AlchemyBang, MarchOfTheSheeps)

enum class PassiveSkillType : int32_t {
    // Numbered without a gap from here, so Leadership is 1 and SharkHead 51; a new skill keeps the
    // others in place only at the end.
    Unknown,
    Leadership,
    Fireball,
    DiagonalIce,
    HomingLeaves,
    EagleEyes,
    BossSharpshooter,
    SwiftHands,
    ExploitTheUnbenefitcal,
    ExploitTheWeak,
    GreatAmmunition,
    ElementalAbuse,
    BossFighter,
    ComboStrike,
    SteadyAim,
    Berserk,
    CloseCombat,
    Sharpshooter,
    InspiringCompanion,
    WanderingSouls,
    BodyDivision,
    Alchemy,
    QuickLearner,
    ElementSwitch,
    Medalist,
    TormentBoost,
    TormentExtender,
    TormentReimburser,
    TheGoldenFleece,
    ChainPower,
    ChainCrit,
    NearSight,
    BloodThirsty,
    SuddenDeath,
    WealthyMagic,
    QuickCooldown,
    Fearless,
    SpeedDose,
    CritDose,
    AttackStimulant,
    CritStimulant,
    SpeedStimulant,
    FirstTouch,
    FirstCrit,
    ThirdShot,
    ThirdCrit,
    BreakOut,
    Bleeding,
    ExtraGuns,
    SharkBite,
    SharkBite2,
    SharkHead,
};
ENUM_NAMES(PassiveSkillType, Unknown, Leadership, Fireball, DiagonalIce, HomingLeaves, EagleEyes,
           BossSharpshooter, SwiftHands, ExploitTheUnbenefitcal, ExploitTheWeak, GreatAmmunition,
           ElementalAbuse, BossFighter, ComboStrike, SteadyAim, Berserk, CloseCombat, Sharpshooter,
           InspiringCompanion, WanderingSouls, BodyDivision, Alchemy, QuickLearner, ElementSwitch, Medalist,
           TormentBoost, TormentExtender, TormentReimburser, TheGoldenFleece, ChainPower, ChainCrit,
           NearSight, BloodThirsty, SuddenDeath, WealthyMagic, QuickCooldown, Fearless, SpeedDose, CritDose,
           AttackStimulant, CritStimulant, SpeedStimulant, FirstTouch, FirstCrit, ThirdShot, ThirdCrit,
           BreakOut, Bleeding, ExtraGuns, SharkBite, SharkBite2, SharkHead)

enum class BonusEffectType : int32_t {
    UNKNOWN,
    ATTACK_POWER,
    ATTACK_SPEED,
    CRIT_RATE,
    CRIT_DAMAGE,
    STATUS_EFFECT_DURATION,
    ELEMENTAL_DAMAGE,
    STATUS_EFFECT_DAMAGE,
    // Set apart from the effects before it, which end at 7. One more of those can take 8 without
    // moving this; one added after this would become 102.
    ACTIVE_SKILL = 101,
};
ENUM_NAMES(BonusEffectType, UNKNOWN, ATTACK_POWER, ATTACK_SPEED, CRIT_RATE, CRIT_DAMAGE,
           STATUS_EFFECT_DURATION, ELEMENTAL_DAMAGE, STATUS_EFFECT_DAMAGE, ACTIVE_SKILL)

enum class BonusEffectTarget : int32_t { UNKNOWN, DRONE, SHIP, TEAM, UTILITY };
ENUM_NAMES(BonusEffectTarget, UNKNOWN, DRONE, SHIP, TEAM, UTILITY)

}  // namespace game
