#pragma once
// How battles are tuned from outside. Read once when the game starts, so that a run never changes under the
// player.

#include <vector>

#include "game/Game.h"

namespace game {

struct BattleConfig {
    bool increaseLevelOfOtherGuns = false;  // by an item of another gun
    bool useNewWavePatterns = true;
    int specialSkillStack = 4;  // charges that the skill button holds
    int stageUnlockMixedWave = 10;
    std::vector<int> enemiesWithoutHPBar;

    static BattleConfig Read();
    bool IsDisableHPBar(int enemyType) const;
};

}  // namespace game
