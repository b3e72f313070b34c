#pragma once
// What this run has decided about all enemies, before the first one comes: by its mode, and by values that
// can be changed from outside while the game is out. Every enemy reads it when it is installed.

#include <map>
#include <vector>

#include "engine/base/Type.h"
#include "game/enemies/base/TypeEnemy.h"

namespace game {

struct EnemyRules {
    // ---- of the mode
    bool enemiesCanIncreaseColdResistance = false;  // none can be slowed or frozen
    bool enemiesCanIncreasePoisonResistance = false;
    bool enemiesCanBoostElemental = false;  // elements count double
    bool enemiesHaveArmor = false;

    // ---- of live events
    float percentNumGoldItemDropBonusFromBoss = 0;

    // ---- from outside
    bool showsHpBars = true;
    std::vector<TypeEnemy> withoutHpBar;
    bool usesNewExplosions = true;
    std::map<TypeEnemy, float> itemDropRates;  // in place of their own
    float goldDropMultiplier = 1.2f;
    void ReadRemoteValues();  // once, when the run begins
};

}  // namespace game
