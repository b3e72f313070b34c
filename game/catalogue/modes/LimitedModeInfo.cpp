/*
 * Sets up a run from its map and then answers what is asked about its stages and waves. Init keeps
 * a copy of the map and turns its style into the flags that say what may happen in the run. The
 * getters read that copy, through GetStage where a stage is meant. Before Init they fall back to
 * fixed answers such as zero or null.
 */
#include "game/catalogue/modes/LimitedModeInfo.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace game {

void LimitedModeInfo::Init(const MapInfo& mapInfo, const BattleConfig& config) {
    myMapInfo = mapInfo;
    // The stage number goes up inside the condition, so stages without a configured time are
    // counted too. A maximum of 0 keeps the map's own time.
    for (int stage = 0; LimitedStageInfo & info : myMapInfo->mapDetail.listStagesInfo)
        if (const Range time = config.TimeOfMagicChests(mapInfo.number, stage++); time.max != 0)
            info.timeToSummonWaveMagicChest = time;
    const bool burning = mapInfo.styleMap == MapInfo::StyleMap::BurningLife;
    const auto hasBoss = [](const LimitedStageInfo& stage) { return static_cast<bool>(stage.waveBoss); };
    canSummonBoss = !burning && std::ranges::any_of(mapInfo.mapDetail.listStagesInfo, hasBoss);
    canBuyConsumableItem = canSummonMagicChest = canSummonMyPets = canAddExpToPets = canAttack = !burning;
    canAddScoreBytime = canBurningLife = burning;
    canSummonMeteor = burning && wavesMeteor;
    if (burning) waveLeader = waveLeaderForBurningLife;
    enemiesCanIncreaseColdResistance = mapInfo.increaseResistanceCold;
    enemiesCanIncreasePoisonResistance = mapInfo.increasePoisonResistance;
    enemiesCanBoostElemental = mapInfo.boostElemental;
    enemiesHaveArmor = mapInfo.armoredMonster;
}

int LimitedModeInfo::GetNumWaveToFightBoss(int stage) const {
    return GetStage(stage) ? GetStage(stage)->numWaveToFightBoss : 0;
}
int LimitedModeInfo::GetTotalWaveThisStage() const {
    int waves = 0;
    // Null past the last stage ends the loop: stages of 3, 4 and 5 waves give 12.
    for (int stage = 0; GetStage(stage); ++stage) waves += GetStage(stage)->numWaveToFightBoss;
    return waves;
}
bool LimitedModeInfo::CanFinishMap(int stage) const { return !GetStage(stage); }
const WavePatternInfo* LimitedModeInfo::GetWaveBoss(int stage) const {
    const MonsterTypeInfo* boss = GetStage(stage) ? GetStage(stage)->waveBoss.Get() : nullptr;
    return boss && !boss->listWavePatternInfo.empty() ? &boss->listWavePatternInfo.front() : nullptr;
}

// Without a map nobody survives.
int LimitedModeInfo::GetWaveAttackLevelInWaveManager(int wave) const {
    return myMapInfo ? myMapInfo->mapDetail.atkLevelGenerator.LevelAt(wave) : 9999;
}
// Team power and gun level play no part here: the map alone sets the level.
int LimitedModeInfo::GetWaveHpLevelInWaveManager(int wave, float, int) const {
    return myMapInfo ? myMapInfo->mapDetail.hpLevelGenerator.LevelAt(wave) : 9999;
}
// Without a map the limit is 5, whatever shiftRate is.
float LimitedModeInfo::GetWeightLimitOfWaveManager(int wave, float shiftRate) const {
    return myMapInfo ? myMapInfo->mapDetail.weightLimitGenerator.At(wave) * shiftRate : 5;
}

}  // namespace game
