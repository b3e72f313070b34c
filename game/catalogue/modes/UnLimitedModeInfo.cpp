/*
 * Works out what comes in a run without an end. The generators turn a wave number into attack
 * level, health level and weight limit, and health also takes in the team's power and gun level.
 * Stage numbers from the director go through GetIndexStageFromWaveManager, which sends those past
 * the list to a looping stage, while GetStage takes a plain index.
 */
#include "game/catalogue/modes/UnLimitedModeInfo.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "game/core/Chance.h"

namespace game {

static const TablesAt<EndlessStageInfo> stages("stages/");

// The logarithm needs a wave of at least 1, as log10 of 0 is minus infinity. With the default
// numbers wave 10 gives 1500000 ^ 0.32 - 40, about 54.7, so level 55.
int AttackLevelGenerator::At(int indexWave) const {
    const auto wave = static_cast<float>(isLogarithmic ? std::max(indexWave, 1) : indexWave);
    const float grown = isLogarithmic ? factor * std::log10(wave) : std::pow(factor * wave, exponent);
    return static_cast<int>(std::nearbyint(grown + offset));
}

int HpLevelGenerator::At(int indexWave, float totalTeamPower, int gunLevel) const {
    if (always) return *always;
    const auto wave = static_cast<float>(indexWave);
    // With the default coefficient a team of power 0 has level 126, which the reserve below raises
    // to 173.
    const float teamLevel = std::floor((totalTeamPower + 9000) / coefficient + 1);
    const auto withReserve = [](float level) { return level + std::ceil((level - 1 + 6.67f) * 0.35f); };
    if (!usingSigmoidHpLevel)
        return static_cast<int>(std::floor((1 - std::exp(-0.038f * wave)) * withReserve(teamLevel)));
    const float top = withReserve((static_cast<float>(gunLevel) / 5 + 1) * teamLevel) * bounds.max / 65;
    // By default the exponent is 0 at wave 30, so the share is one half there: between 1 and 173
    // that makes level 87.
    const float share = 1 / (1 + std::exp(-coefficientExponent * (stepOffset * wave + startOffset)));
    return static_cast<int>(std::floor(bounds.min + (top - bounds.min) * share));
}

float EndlessModeGenerator::At(int indexWave) const {
    return densityOffset + std::pow(pointMultiplier * static_cast<float>(indexWave), powerExponent) / divider;
}

const EndlessStageInfo* UnLimitedModeInfo::GetStage(int index) const {
    const bool isThere = index >= 0 && index < static_cast<int>(endlessStagesInfo.size());
    return isThere ? endlessStagesInfo[index].endlessStageInfo.Get() : nullptr;
}

std::vector<int> UnLimitedModeInfo::ThemedStages() const {
    std::vector<int> themed;
    for (int index = 0; const EndlessStageInfo* stage = GetStage(index); ++index)
        if (stage->theme != EndlessStageInfo::Theme::None) themed.push_back(index);
    return themed;
}

const EndlessStageInfo* UnLimitedModeInfo::GetEndLessStageInfoAtIndexStage(int stage) const {
    return GetStage(GetIndexStageFromWaveManager(stage));
}

// With four stages of which index 2 loops, stage 4 and later ones give 2. The -1 for none becomes
// null in GetStage.
int UnLimitedModeInfo::GetIndexStageFromWaveManager(int stage) const {
    if (!endlessStagesInfo.empty() && stage < static_cast<int>(endlessStagesInfo.size()))
        return std::max(stage, 0);
    const auto looping = std::ranges::find(endlessStagesInfo, true, &Stage::canLoop);
    if (looping != endlessStagesInfo.end()) return static_cast<int>(looping - endlessStagesInfo.begin());
    LogError("the mode has no stage " + std::to_string(stage) + ", and none that may go on for ever");
    return -1;
}

// A range from 3 to 6 gives 3, 4 or 5. Calls draw anew, so whoever needs one steady number has to
// keep it.
int UnLimitedModeInfo::GetNumWaveToFightBoss(int) const {
    const int least = static_cast<int>(numWaveToFightBoss.min),
              end = static_cast<int>(numWaveToFightBoss.max);
    return end > least ? least + DrawBelow(end - least) : least;
}

const WavePatternInfo* UnLimitedModeInfo::GetWaveBoss(int stage) const {
    if (bossStageInfo.empty()) return nullptr;
    // Raised to 0 before the cast, which would make a negative stage huge. With three bosses stage
    // 4 meets the second.
    const auto& boss = bossStageInfo[static_cast<size_t>(std::max(stage, 0)) % bossStageInfo.size()];
    return boss && !boss->listWavePatternInfo.empty() ? &PickOne(boss->listWavePatternInfo) : nullptr;
}

}  // namespace game
