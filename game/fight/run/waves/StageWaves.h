#pragma once
// Decides, before a stage begins, which patterns each of its waves plays: a weighted draw from what the stage
// may have, as much at once as its wave can bear.

#include <functional>
#include <set>
#include <span>
#include <vector>

#include "game/catalogue/waves/StageInfo.h"

namespace game {

// One wave: its patterns play together.
struct WaveMonsterInfo {
    int indexWave = 0;
    std::vector<const WavePatternInfo*> listWaveMonster;
};

namespace StageWaves {

// All patterns of the monsters that a stage has this time. One that was drawn twice comes twice as often.
struct Wishes {
    std::vector<TypeEnemy> featured;          // always among them
    TypeEnemy likelier = TypeEnemy::Unknown;  // this one has another weight than written
    int weight = 0;
};
std::vector<const WavePatternInfo*> GetAllWavePatterns(std::span<const ListWaveTypeInfo> types,
                                                       const Wishes& wishes = {});
// Those that come in a fixed order on this map of the story.
std::vector<const WavePatternInfo*> GetAllSequencePatterns(std::span<const ListWaveTypeInfo> types,
                                                           int currentMap);

bool UsesNewLevelDesign();  // with patterns of its own, and not many in a wave
constexpr size_t mostPatternsInWave = 3;

struct Plan {
    int indexWave = 0, indexWaveToFightBoss = 1;  // after the one, up to the other
    std::vector<const WavePatternInfo*> candidates, sequence;
    std::span<const TableRef<MonsterTypeInfo>> script;  // with whom each wave opens; see StageInfo
    bool isThemed = false;  // each pattern of a wave lowers what is left for the next, whatever the design
    std::function<float(int indexWave)> weightLimit;
    std::vector<float> rhythm;  // see StageInfo
    // Monsters that the player has met in this run. Others come alone first; none: they come as they like.
    std::set<const Template*>* met = nullptr;
};
std::vector<WaveMonsterInfo> Choose(const Plan& plan);

}  // namespace StageWaves

}  // namespace game
