#pragma once
// What a run's plan says of all enemies: by its mode, by live events, and by values that can be changed from
// outside while the game is out. Every enemy reads it when it is installed.

#include <map>

#include "engine/base/Type.h"
#include "game/catalogue/waves/TypeEnemy.h"

namespace game {

struct EventInGameData;
struct GamePlayModeInfo;

struct EnemyRules {
    // ---- of the mode
    bool enemiesCanIncreaseColdResistance = false;  // none can be slowed or frozen
    bool enemiesCanIncreasePoisonResistance = false;
    bool enemiesCanBoostElemental = false;  // elements count double
    bool enemiesHaveArmor = false;

    // ---- of live events
    float percentNumGoldItemDropBonusFromBoss = 0;

    // ---- from outside
    bool showsHpBars = true;  // any at all
    bool usesNewExplosions = true;
    std::map<TypeEnemy, float> itemDropRates;  // in place of their own
    float goldDropMultiplier = 1.2f;

    static EnemyRules Of(const GamePlayModeInfo& mode, const EventInGameData* event);  // null: none
};

}  // namespace game
