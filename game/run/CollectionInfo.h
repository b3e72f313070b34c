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
    // The last stage, counted from 1, whose boss was beaten like that.
    int maxStageWithoutSpecialSkill = 0, maxStageWithoutAnyPowerUp = 0, maxStageWithoutLosingHealth = 0;

    // ---- picked up
    int gold01Count = 0, gold10Count = 0, gold20Count = 0, gold30Count = 0, gold50Count = 0;
    int numberOfEgg = 0, numberOfAdditionalRewardChest = 0, totalEventItemCollected = 0;
    int dualShotCollectedCount = 0, doubleScoreCollectedCount = 0, specialSkillCollectedCount = 0,
        teamPowerUpCollectedCount = 0;
    int dualShotContinuouslyCollectedCount = 0, maxDualShotContinuouslyCollectedCount = 0;

    int healthLost = 0;  // by the player's own ships
    int numMonstersKilledWith1SpecialSkillMax = 0;

    // ---- added at the end of the run
    int basicGold = 0, equipmentBonusGold = 0;
    int basicScore = 0, bonusScore = 0;
    int basicExp = 0, exp = 0;  // for the pets

    Event<int> onGoldChanged;
    int Gold() const { return gold; }
    void SetGold(int to) { onGoldChanged(gold = to); }

    int numScoreCollectedDuringDoubleScore = 0;
    Event<int> onScoreChanged;
    int Score() const { return score; }
    void SetScore(int to) { onScoreChanged(score = to); }

  private:
    int score = 0, gold = 0;
};

}  // namespace game
