#pragma once
// The stages that a run goes through: which kinds of monster may come in each, what magic chests bring, what
// the sky looks like. An endless run has a list of its own in its mode; a map of the story has its stages.

#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/draw/Picture.h"
#include "game/catalogue/waves/WavePattern.h"
#include "game/combat/items/GunItemDrops.h"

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

struct StageInfo {
    std::vector<ListWaveTypeInfo> listWaveTypeInfo;
    // How full its waves are, one after the other and again from the first: 0.6 teases, 1 presses, 0.3 lets
    // breathe. None: always full.
    std::vector<float> rhythm;
    bool introducesAlone = false;  // a monster that is new in the run has its first wave for itself
    Range timeToSummonWaveMagicChest{9, 15};  // seconds
    TableRef<GunItemDrops> gunDropRateConfig;
    FIELDS(StageInfo, listWaveTypeInfo, rhythm, introducesAlone, timeToSummonWaveMagicChest,
           gunDropRateConfig)
};

struct EndlessStageInfo : StageInfo {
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
    MORE_FIELDS(EndlessStageInfo, StageInfo, theme, listScript)
};

struct LimitedStageInfo : StageInfo {
    int numWaveToFightBoss = 0;
    TableRef<MonsterTypeInfo> waveBoss;  // none: the stage ends without one
    const Picture* bg = nullptr;
    std::vector<const Picture*> middleGround, foreGround;
    TemplateRef overideStage;  // plays it in place of the waves
    MORE_FIELDS(LimitedStageInfo, StageInfo, numWaveToFightBoss, waveBoss, bg, middleGround, foreGround,
                overideStage)
};

}  // namespace game
