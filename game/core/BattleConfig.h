#pragma once
// How battles are tuned from outside. Read once when the game starts, so that a run never changes under the
// player.

#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct BattleConfig {
    // When magic chests come in the stages from one to another of the story.
    struct MgChest {
        int From = 0, To = 0;
        std::string Value;
        FIELDS(MgChest, From, To, Value)
    };
    struct CustomTimeSummonMagicChest {
        std::vector<MgChest> MgChest;
        FIELDS(CustomTimeSummonMagicChest, MgChest)
    };

    bool increaseLevelOfOtherGuns = false;  // by an item of another gun
    bool useNewWavePatterns = true;
    int specialSkillStack = 4;  // charges that the skill button holds
    int stageUnlockMixedWave = 10;
    std::vector<int> enemiesWithoutHPBar;
    CustomTimeSummonMagicChest magicChests;

    static BattleConfig Read();
    bool IsDisableHPBar(int enemyType) const;
};

}  // namespace game
