#pragma once
// What was done in the run so far: for its result, quests and achievements.

#include <map>

#include "engine/base/Event.h"
#include "game/enemies/base/TypeEnemy.h"

namespace game {

struct CollectionInfo {
    int totalNumberOfEnemies = 0, totalNumberOfMonster = 0, totalNumberOfBosses = 0;  // that came
    int numEnemiesKilled = 0, numMonstersKilled = 0, numBossesKilled = 0;
    std::map<TypeEnemy, int> numKilledOfType;
    int numEnemiesAlived = 0, numMonsterMagicChestAlived = 0;  // that left alive
    int totalWave = 0, numWaveCleared = 0;
    int numBossKilledUsingSpecialSkill = 0, numBossKilledUsingPet = 0;

    int numMonstersKilledUsingSuperShot = 0, numMonstersKilledUsingSpecialSkill = 0,
        numMonsterKilledUsingMonster21Bomb = 0, numMonstersKilledUsingPet = 0,
        numMonstersKilledUsingMelee = 0;  // from close by
    int numMonstersPoisoned = 0;          // or slowed, frozen, burned
    int numBulletsDestroyed = 0;          // of enemies, cancelled or turned into gold

    int specialSkillUsedCount = 0;
    int teamPowerUpCollectedCount = 0, dualShotCollectedCount = 0, doubleScoreCollectedCount = 0;
    int healthLost = 0;
    // The last stage, counted from 1, whose boss was beaten like that.
    int maxStageWithoutSpecialSkill = 0, maxStageWithoutAnyPowerUp = 0, maxStageWithoutLosingHealth = 0;

    int numScoreCollectedDuringDoubleScore = 0;
    Event<int> onScoreChanged;
    int Score() const { return score; }
    void SetScore(int to) { onScoreChanged(score = to); }

  private:
    int score = 0;
};

}  // namespace game
