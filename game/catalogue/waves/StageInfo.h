#pragma once
// The stages that a run goes through: which kinds of monster may come in each, what magic chests bring, what
// the sky looks like. An endless run has a list of its own in its mode; a map of the story has its stages.

#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/draw/Picture.h"
#include "game/catalogue/waves/DODroprateItemGun.h"
#include "game/catalogue/waves/WavePattern.h"

namespace game {

struct SecondaryMonsterTypeInfo {
    TableRef<MonsterTypeInfo> monsterTypeInfo;
    int weight = 1;
    FIELDS(SecondaryMonsterTypeInfo, monsterTypeInfo, weight)
};

// Some of these kinds come in the stage: those for the crowd, say, and those that shoot.
struct ListWaveTypeInfo {
    std::string myName;
    Range numTypesCanBeCreated;  // whole numbers, both ends included
    std::vector<SecondaryMonsterTypeInfo> listMonsterTypeInfo;
    bool shouldSpawnWaveSequentially = false;
    std::vector<WavePatternInfo> listSequenceWave;
    FIELDS(ListWaveTypeInfo, myName, numTypesCanBeCreated, listMonsterTypeInfo, shouldSpawnWaveSequentially,
           listSequenceWave)
};

struct EndlessStageInfo {
    std::vector<ListWaveTypeInfo> listWaveTypeInfo;
    Range timeToSummonWaveMagicChest;  // seconds
    TableRef<DODroprateItemGun> gunDropRateConfig;

    // A stage in which everything follows one idea, its patterns written wave by wave.
    enum class Theme { None, Surround, MassPopcorn, Snipe, Fill };
    MEMBER_ENUM_NAMES(Theme, None, Surround, MassPopcorn, Snipe, Fill)
    struct ScriptInTheme {
        std::string myName;
        std::vector<TableRef<MonsterTypeInfo>> listPatterns;
        FIELDS(ScriptInTheme, myName, listPatterns)
    };
    Theme theme = Theme::None;
    std::vector<ScriptInTheme> listScript;
    FIELDS(EndlessStageInfo, listWaveTypeInfo, timeToSummonWaveMagicChest, gunDropRateConfig, theme,
           listScript)
};

struct LimitedStageInfo {
    std::vector<ListWaveTypeInfo> listWaveTypeInfo;
    int numWaveToFightBoss = 0;
    TableRef<MonsterTypeInfo> waveBoss;  // none: the stage ends without one
    const Picture* bg = nullptr;
    std::vector<const Picture*> middleGround, foreGround;
    Range timeToSummonWaveMagicChest{9, 15};
    TableRef<DODroprateItemGun> gunDropRateConfig;
    TemplateRef overideStage;  // plays it in place of the waves
    FIELDS(LimitedStageInfo, listWaveTypeInfo, numWaveToFightBoss, waveBoss, bg, middleGround, foreGround,
           timeToSummonWaveMagicChest, gunDropRateConfig, overideStage)
};

}  // namespace game
