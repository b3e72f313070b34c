#pragma once
// Runs that go on until the player loses: the endless mode, and events that play like it. Stages follow each
// other, and at the end one of them goes on. How hard a wave is follows from its number; how tough its
// monsters are, also from how strong the player's team is, so that a good team is not bored for half an hour.

#include <optional>

#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/waves/StageInfo.h"

namespace game {

// Attack levels: (factor x wave) ^ exponent + offset, or factor x log10(wave) + offset.
struct AttackLevelGenerator {
    float factor = 150000, exponent = 0.32f, offset = -40;
    bool isLogarithmic = false;
    int At(int indexWave) const;
    FIELDS(AttackLevelGenerator, factor, exponent, offset, isLogarithmic)
};

// Health levels: from the lower bound, at first slowly, towards what suits the team's power.
struct HpLevelGenerator {
    bool usingSigmoidHpLevel = true;  // otherwise they rise fast at first
    Range bounds{1, 65};              // 65 as the upper one is the team's own level
    float coefficient = 72;           // power for each level
    float coefficientExponent = 0.1f, startOffset = -120, stepOffset = 4;
    std::optional<int> always;
    int At(int indexWave, float totalTeamPower, int gunLevel) const;
    FIELDS(HpLevelGenerator, usingSigmoidHpLevel, bounds, coefficient, coefficientExponent, startOffset,
           stepOffset, always)
};

// How much may come in one wave.
struct EndlessModeGenerator {
    float powerExponent = 0.22f, densityOffset = -3.5f, pointMultiplier = 1000, divider = 1;
    float At(int indexWave) const;
    FIELDS(EndlessModeGenerator, powerExponent, densityOffset, pointMultiplier, divider)
};

struct UnLimitedModeInfo : GamePlayModeInfo {
    struct Stage {
        TableRef<EndlessStageInfo> endlessStageInfo;
        bool canLoop = false;  // the first of these follows the last stage, and stays
        FIELDS(Stage, endlessStageInfo, canLoop)
    };
    std::vector<Stage> endlessStagesInfo;
    std::vector<TableRef<MonsterTypeInfo>> bossStageInfo;  // for each stage; then from the first again
    Range numWaveToFightBoss = 1;                          // whole numbers, without the last
    EndlessModeGenerator endlessModeGenerator;
    HpLevelGenerator hpLevelGenerator;
    AttackLevelGenerator attackLevelGenerator;
    MORE_FIELDS(UnLimitedModeInfo, GamePlayModeInfo, endlessStagesInfo, bossStageInfo, numWaveToFightBoss,
                endlessModeGenerator, hpLevelGenerator, attackLevelGenerator)

    // Of a stage as the director counts them; null for none.
    const EndlessStageInfo* GetEndLessStageInfoAtIndexStage(int stage) const;

    int GetIndexStageFromWaveManager(int stage) const override;
    const EndlessStageInfo* GetStage(int index) const override;
    std::vector<int> ThemedStages() const override;
    int GetNumWaveToFightBoss(int stage) const override;
    const WavePatternInfo* GetWaveBoss(int stage) const override;
    int GetWaveAttackLevelInWaveManager(int wave) const override { return attackLevelGenerator.At(wave); }
    int GetWaveHpLevelInWaveManager(int wave, float totalTeamPower, int gunLevel) const override {
        return hpLevelGenerator.At(wave, totalTeamPower, gunLevel);
    }
    float GetWeightLimitOfWaveManager(int wave, float shiftRate) const override {
        return endlessModeGenerator.At(wave) * shiftRate;
    }
};

}  // namespace game
