#pragma once
// How strongly shots burn, freeze, slow and poison. Guns, pets and the bonuses of a ship have one setting of
// each kind: values at level 1, what each further level adds, and the level at which they are read now.
// Chances are in percent, times in seconds.

#include <array>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

// A value that grows with the level.
struct GrowingValue {
    float basic = 0, additional = 0;
    float At(int level) const { return basic + additional * static_cast<float>(level - 1); }
    FIELDS(GrowingValue, basic, additional)
};

struct IStatusEffectInfo {
    int level = 1, levelEvolution = 1;

    void Init(int atLevel) { level = atLevel; }
    void Init(int atEvolution, int atLevel) { levelEvolution = atEvolution, level = atLevel; }
    FIELDS(IStatusEffectInfo, level, levelEvolution)
};

struct BurnStatusEffectInfo : IStatusEffectInfo {
    GrowingValue burnChance, timeBurn, percentDamageBonusWhenBurn;

    float CurrentBurnChance() const { return burnChance.At(level); }
    float CurrentTimeBurn() const { return timeBurn.At(level); }
    float CurrentPercentDamageBonusWhenBurn() const { return percentDamageBonusWhenBurn.At(level); }
    MORE_FIELDS(BurnStatusEffectInfo, IStatusEffectInfo, burnChance, timeBurn, percentDamageBonusWhenBurn)
};

struct FreezeStatusEffectInfo : IStatusEffectInfo {
    GrowingValue freezingChance, timeFreezing, slowChance, timeSlow, percentSpeedSlow;

    float CurrentFreezingChance() const { return freezingChance.At(level); }
    float CurrentTimeFreezing() const { return timeFreezing.At(level); }
    float CurrentSlowChance() const { return slowChance.At(level); }
    float CurrentTimeSlow() const { return timeSlow.At(level); }
    float CurrentPercentSpeedSlow() const { return percentSpeedSlow.At(level); }
    MORE_FIELDS(FreezeStatusEffectInfo, IStatusEffectInfo, freezingChance, timeFreezing, slowChance, timeSlow,
                percentSpeedSlow)
};

struct PoisonStatusEffectInfo : IStatusEffectInfo {
    // Each level adds this many percent of the basic damage, by evolution from 1 on.
    static constexpr std::array<float, 6> grownRate{50, 60, 70, 80, 90, 100};

    GrowingValue poisonChance, timePoison;
    float basicDamagePoison = 0;

    float CurrentPoisonChance() const { return poisonChance.At(level); }
    float CurrentTimePoison() const { return timePoison.At(level); }
    float CurrentDamagePoison() const;
    MORE_FIELDS(PoisonStatusEffectInfo, IStatusEffectInfo, poisonChance, timePoison, basicDamagePoison)
};

}  // namespace game
