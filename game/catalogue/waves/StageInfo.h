#pragma once
// The stages that a run goes through: which kinds of monster may come in each, what magic chests bring, what
// the sky looks like. An endless run has a list of its own in its mode; a map of the story has its stages.

#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "game/catalogue/waves/GunItemDrops.h"
#include "game/catalogue/waves/StyleBackGround.h"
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

// One wave of a stage that is written wave by wave. If one of its patterns asks for it (waitUntilFinish), the
// next wave waits until all of this one is over; otherwise it follows at once.
struct WrittenWave {
    std::vector<WavePatternInfo> patterns;
    FIELDS(WrittenWave, patterns)
};

struct StageInfo {
    std::vector<ListWaveTypeInfo> listWaveTypeInfo;
    // A stage in which everything follows one idea: each of its waves opens with the kind of monster that the
    // script has for it. One of its scripts is played.
    struct ScriptInTheme {
        std::string myName;
        std::vector<TableRef<MonsterTypeInfo>> listPatterns;
        FIELDS(ScriptInTheme, myName, listPatterns)
    };
    std::vector<ScriptInTheme> listScript;
    std::vector<WrittenWave> overideStage;  // in place of waves that are drawn
    TableRef<StyleBackGround> sky;          // none: any
    // How full its waves are, one after the other and again from the first: 0.6 teases, 1 presses, 0.3 lets
    // breathe. None: always full.
    std::vector<float> rhythm;
    bool introducesAlone = false;  // a monster that is new in the run has its first wave for itself
    Range timeToSummonWaveMagicChest{9, 15};  // seconds
    TableRef<GunItemDrops> gunDropRateConfig;
    FIELDS(StageInfo, listWaveTypeInfo, listScript, overideStage, sky, rhythm, introducesAlone,
           timeToSummonWaveMagicChest, gunDropRateConfig)
};

struct EndlessStageInfo : StageInfo {
    enum class Theme { None, Surround, MassPopcorn, Snipe, Fill };
    MEMBER_ENUM_NAMES(Theme, None, Surround, MassPopcorn, Snipe, Fill)
    Theme theme = Theme::None;
    MORE_FIELDS(EndlessStageInfo, StageInfo, theme)
};

struct LimitedStageInfo : StageInfo {
    int numWaveToFightBoss = 0;
    TableRef<MonsterTypeInfo> waveBoss;  // none: the stage ends without one
    MORE_FIELDS(LimitedStageInfo, StageInfo, numWaveToFightBoss, waveBoss)
};

}  // namespace game
