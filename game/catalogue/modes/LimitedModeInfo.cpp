#include "game/catalogue/modes/LimitedModeInfo.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "game/services/RemoteConfig.h"

namespace game {

static const TablesAt<MapInfo> maps("maps/");

namespace {

// Times between magic chests that were changed from outside, for some maps of the story.
struct MgChest {
    int From = 0, To = 0;
    std::string Value;  // for each stage of a map: "20;30#25;35"
    FIELDS(MgChest, From, To, Value)

    Range GetMagicChestAt(int stage) const {
        const auto stages = Split(Value, '#');
        if (stage >= static_cast<int>(stages.size())) return {};
        const auto ends = Split(stages[stage], ';');
        if (ends.size() < 2) return {};
        return {static_cast<float>(NumberOr(ends[0], 0)), static_cast<float>(NumberOr(ends[1], 0))};
    }
};
struct CustomTimeSummonMagicChest {
    std::vector<MgChest> MgChest;
    FIELDS(CustomTimeSummonMagicChest, MgChest)
};

}  // namespace

void LimitedModeInfo::Init(const MapInfo& mapInfo) {
    myMapInfo = mapInfo;
    const bool burning = mapInfo.styleMap == MapInfo::StyleMap::BurningLife;
    const auto hasBoss = [](const LimitedStageInfo& stage) { return static_cast<bool>(stage.waveBoss); };
    canSummonBoss = !burning && std::ranges::any_of(mapInfo.mapDetail.listStagesInfo, hasBoss);
    canBuyConsumableItem = !burning && !GameSetting::Current().isDemoShip;
    canSummonMagicChest = canSummonMyPets = canAddExpToPets = canAttack = !burning;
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
    for (int stage = 0; GetStage(stage); ++stage) waves += GetStage(stage)->numWaveToFightBoss;
    return waves;
}
bool LimitedModeInfo::CanFinishMap(int stage) const { return !GetStage(stage); }
const WavePatternInfo* LimitedModeInfo::GetWaveBoss(int stage) const {
    const MonsterTypeInfo* boss = GetStage(stage) ? GetStage(stage)->waveBoss.Get() : nullptr;
    return boss && !boss->listWavePatternInfo.empty() ? &boss->listWavePatternInfo.front() : nullptr;
}

Range LimitedModeInfo::GetTimeToSummonWaveMagicChest(int stage) const {
    if (!GetStage(stage)) return timeDefaultToSummonWaveMagicChest;
    if (const auto custom = RemoteConfig::Record<CustomTimeSummonMagicChest>("customTimeMGChestStory")) {
        const auto covers = [&](const MgChest& maps) {
            return maps.From <= myMapInfo->number && myMapInfo->number <= maps.To;
        };
        const auto found = std::ranges::find_if(custom->MgChest, covers);
        const Range time = found == custom->MgChest.end() ? Range() : found->GetMagicChestAt(stage);
        if (time.min != 0 && time.max != 0) return time;
    }
    return GetStage(stage)->timeToSummonWaveMagicChest;
}

// Without a map nobody survives.
int LimitedModeInfo::GetWaveAttackLevelInWaveManager(int wave) const {
    return myMapInfo ? myMapInfo->mapDetail.atkLevelGenerator.LevelAt(wave) : 9999;
}
int LimitedModeInfo::GetWaveHpLevelInWaveManager(int wave, float, int) const {
    return myMapInfo ? myMapInfo->mapDetail.hpLevelGenerator.LevelAt(wave) : 9999;
}
float LimitedModeInfo::GetWeightLimitOfWaveManager(int wave, float shiftRate) const {
    return myMapInfo ? myMapInfo->mapDetail.weightLimitGenerator.At(wave) * shiftRate : 5;
}

}  // namespace game
