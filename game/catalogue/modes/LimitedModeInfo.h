#pragma once
// Runs through a map with an end: the story, the tower and the ship dungeon. The map says what comes and how
// hard it is. On maps of burning life the ship can't shoot and burns down; there is score for every second,
// and meteors fall.

#include <optional>

#include "game/catalogue/maps/MapInfo.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/remote/BattleConfig.h"

namespace game {

struct LimitedModeInfo : GamePlayModeInfo {
    WaveLeaderInfo waveLeaderForBurningLife;
    std::optional<MapInfo> myMapInfo;  // none before Init
    MORE_FIELDS(LimitedModeInfo, GamePlayModeInfo, waveLeaderForBurningLife, Unsaved(myMapInfo))

    void Init(const MapInfo& mapInfo, const BattleConfig& config = {});  // before the first wave

    const LimitedStageInfo* GetStage(int stage) const override {
        return myMapInfo ? myMapInfo->mapDetail.Stage(stage) : nullptr;
    }

    TypeGamePlay MyType() const override { return TypeGamePlay::Limited; }
    int GetNumWaveToFightBoss(int stage) const override;
    int GetTotalWaveThisStage() const override;  // of the whole map
    bool CanFinishMap(int stage) const override;
    const WavePatternInfo* GetWaveBoss(int stage) const override;
    std::vector<ItemTypeDrop> PowerUpsInMagicChests() const override {
        return myMapInfo ? myMapInfo->mapDetail.listPowerUpCanDropFromMagicChest
                         : std::vector<ItemTypeDrop>();
    }
    int GetWaveAttackLevelInWaveManager(int wave) const override;
    int GetWaveHpLevelInWaveManager(int wave, float totalTeamPower, int gunLevel) const override;
    float GetWeightLimitOfWaveManager(int wave, float shiftRate) const override;
};

}  // namespace game
