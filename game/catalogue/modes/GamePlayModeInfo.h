#pragma once
// The rules of a way to play: whatever the run, the wave director, the player's team and the enemies want to
// know about it, they ask here, each time anew. UnLimitedModeInfo are those of runs without an end,
// LimitedModeInfo those of maps. The tables are assets/tables/modes.

#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Random.h"
#include "game/catalogue/Element.h"
#include "game/catalogue/waves/StageInfo.h"
#include "game/core/GameSetting.h"

namespace game {

// How a wave sends its patterns, and what it leaves behind.
struct WaveLeaderInfo {
    float timeDelaySummonNextWave = 2;  // seconds between its patterns
    std::vector<ItemTypeDrop> listItemCanDrop;
    Range numItemCanDrop;
    float timeDelayToCreateItemAtLastPatern = 1;
    FIELDS(WaveLeaderInfo, timeDelaySummonNextWave, listItemCanDrop, numItemCanDrop,
           timeDelayToCreateItemAtLastPatern)
};

struct GamePlayModeInfo {
    float timeScaleIncreasementPerWave = 0.005f;
    WaveLeaderInfo waveLeader;
    TableRef<MonsterTypeInfo> wavesOpening;  // one of them is the first wave of a run; none: like any other
    TableRef<MonsterTypeInfo> wavesMagicChest, wavesMeteor;
    Range timeDefaultToSummonWaveMagicChest;  // seconds
    // Which magic chest has the egg: any of these; of the others while a mission asks for one.
    Range randomIndexMagicChestContainEgg, randomIndexMagicChestContainEggPrioritized;
    // No chest before that one has the chest of the additional reward.
    Range randomIndexMagicChestContainAdditionalReward;
    TableRef<GunItemDrops> dropRateConfig;
    float timePartnerActive = -1;        // seconds that a partner stays; -1: to the end
    float timeCoolDownSpecialSkill = 0;  // seconds
    std::optional<float> teamPower;      // that monsters are made for; none: the player's own team's

    // ---- what there is
    bool canSummonBoss = true;  // otherwise a stage just ends
    bool canSummonMagicChest = true, canSummonMeteor = false, canDropEgg = true;
    bool canSummonPartner = true, canSummonMyPets = true, canAddExpToPets = true;
    bool canAttack = true, canRevive = true, canBuyConsumableItem = true;
    bool canSetInterChange = true;  // the ships of the squad take turns
    bool canBurningLife = false;    // the ship lives as long as it burns
    bool canAddScoreBytime = false;
    bool canAddEventSetting = true;  // live events go on in it
    bool canShowPassOtherPlayer = true, canAddMissionStatitics = false;

    // ---- what all enemies are
    bool enemiesCanIncreaseColdResistance = false, enemiesCanIncreasePoisonResistance = false,
         enemiesCanBoostElemental = false, enemiesHaveArmor = false;

    FIELDS(GamePlayModeInfo, timeScaleIncreasementPerWave, waveLeader, wavesOpening, wavesMagicChest,
           wavesMeteor, timeDefaultToSummonWaveMagicChest, randomIndexMagicChestContainEgg,
           randomIndexMagicChestContainEggPrioritized, randomIndexMagicChestContainAdditionalReward,
           dropRateConfig, timePartnerActive, timeCoolDownSpecialSkill, teamPower, canSummonBoss,
           canSummonMagicChest, canSummonMeteor, canDropEgg, canSummonPartner, canSummonMyPets,
           canAddExpToPets, canAttack, canRevive, canBuyConsumableItem, canSetInterChange, canBurningLife,
           canAddScoreBytime, canAddEventSetting, canShowPassOtherPlayer, canAddMissionStatitics,
           enemiesCanIncreaseColdResistance, enemiesCanIncreasePoisonResistance, enemiesCanBoostElemental,
           enemiesHaveArmor)

    virtual ~GamePlayModeInfo() = default;
    // The rules for one run. Elemental land has its own for each element; where it has none, the endless
    // ones.
    static std::shared_ptr<GamePlayModeInfo> Of(GamePlayMode mode, Element land = Element::unknown);

    enum class TypeGamePlay { Endless, Limited };  // limited: the waves are those of a map
    virtual TypeGamePlay MyType() const { return TypeGamePlay::Endless; }

    // ---- stages. The wave director counts them from 0, and asks which one of the mode that is.
    virtual int GetIndexStageFromWaveManager(int stage) const { return stage; }  // -1: there is none
    virtual const StageInfo* GetStage(int /*stage*/) const { return nullptr; }   // of the mode
    virtual std::vector<int> ThemedStages() const { return {}; }  // of the mode: where one comes, any may
    virtual int GetNumWaveToFightBoss(int /*stage*/) const { return 1; }
    virtual int GetTotalWaveThisStage() const { return 0; }
    virtual bool CanFinishMap(int /*stage*/) const { return false; }  // the run is over when it comes to that
    virtual const WavePatternInfo* GetWaveBoss(int /*stage*/) const { return nullptr; }
    Range GetTimeToSummonWaveMagicChest(int stage) const {
        return GetStage(stage) ? GetStage(stage)->timeToSummonWaveMagicChest
                               : timeDefaultToSummonWaveMagicChest;
    }
    // In place of what they hold otherwise; empty: that.
    virtual std::vector<ItemTypeDrop> PowerUpsInMagicChests() const { return {}; }
    const GunItemDrops* GetDropRateConfig(int stage) const {
        const StageInfo* info = GetStage(stage);
        return info && info->gunDropRateConfig ? info->gunDropRateConfig.Get() : dropRateConfig.Get();
    }

    // ---- how hard a wave is
    virtual int GetWaveAttackLevelInWaveManager(int /*wave*/) const { return 1; }
    // Grows with the player's team, and with the level of the ship's gun, from 1.
    virtual int GetWaveHpLevelInWaveManager(int /*wave*/, float /*totalTeamPower*/, int /*gunLevel*/) const {
        return 1;
    }
    virtual float GetWeightLimitOfWaveManager(int /*wave*/, float /*shiftRate*/) const { return 10; }
};

}  // namespace game
