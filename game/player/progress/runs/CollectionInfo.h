#pragma once
// What was done in the run so far. Whoever collects, kills or loses something counts it here; the score post,
// missions, achievements and the result read it. It lives as long as its run, and a copy until the result was
// seen.

#include <map>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "game/catalogue/waves/TypeEnemy.h"
#include "game/core/ItemID.h"

namespace game {

struct CollectionInfo {
    int totalNumberOfEnemies = 0, totalNumberOfMonster = 0, totalNumberOfBosses = 0;  // that came
    int numEnemiesKilled = 0, numMonstersKilled = 0, numBossesKilled = 0;
    std::map<TypeEnemy, int> numKilledOfType;
    int numEnemiesAlived = 0, numMonsterMagicChestAlived = 0;  // that left alive
    int totalWave = 0, numWaveCleared = 0;
    float PercentEnemiesKilled() const {
        return totalNumberOfEnemies > 0
                   ? static_cast<float>(numEnemiesKilled) / static_cast<float>(totalNumberOfEnemies)
                   : 1;
    }

    int numMonstersKilledUsingSuperShot = 0, numMonstersKilledUsingSpecialSkill = 0,
        numMonsterKilledUsingMonster21Bomb = 0, numMonstersKilledUsingPet = 0,
        numMonstersKilledUsingMelee = 0;  // from close by
    int numMonstersKilledWith1SpecialSkillMax = 0;
    int numBossKilledUsingSpecialSkill = 0, numBossKilledUsingPet = 0, bossKilledByDevilHartCount = 0;
    int numMonstersPoisoned = 0;  // or slowed, frozen, burned
    bool boss06Poisoned = false;
    int numBulletsDestroyed = 0;  // of enemies, cancelled or turned into gold
    int antabaEatBulletCount = 0, starDuckGoldCount = 0, kamelionSwitchElementCount = 0;
    int specialSkillUsedCount = 0;

    int healthLost = 0;  // by the player's own ships
    // The last stage, counted from 1, whose boss was beaten like that.
    int maxStageWithoutSpecialSkill = 0, maxStageWithoutAnyPowerUp = 0, maxStageWithoutLosingHealth = 0;

    // ---- picked up
    int gold01Count = 0, gold10Count = 0, gold20Count = 0, gold30Count = 0, gold50Count = 0;
    int numberOfEgg = 0, numberOfAdditionalRewardChest = 0, totalEventItemCollected = 0;
    int dualShotCollectedCount = 0, doubleScoreCollectedCount = 0, specialSkillCollectedCount = 0,
        teamPowerUpCollectedCount = 0;
    int dualShotContinuouslyCollectedCount = 0, maxDualShotContinuouslyCollectedCount = 0;
    std::string wordEventCollected;  // letters, one after the other

    struct ConsumableItemDetail {
        ItemID type{};
        int quantity = 0;
    };
    std::vector<ConsumableItemDetail> listConsumableItemUseInGame;  // at its start
    void AddConsumableItemUseInGame(ItemID itemType, int quantityUsed) {
        for (ConsumableItemDetail& used : listConsumableItemUseInGame)
            if (used.type == itemType) {
                used.quantity += quantityUsed;
                return;
            }
        listConsumableItemUseInGame.push_back({itemType, quantityUsed});
    }

    // ---- worked out at its end
    int basicGold = 0, equipmentBonusGold = 0;
    int basicScore = 0, bonusScore = 0;
    int basicExp = 0, exp = 0;  // for the pets
    struct PetBefore {
        int level = 1, exp = 0;
    };
    PetBefore petOnLeft, petOnRight;
    std::vector<TypeEnemy> typeMonstersKilled;
    std::string requestFriend;  // the partner who helped; empty for nobody
    bool isFullEgg = false;     // no room for another one
    int highScore = 0;          // before this run
    bool hasBestScore = false;
    int stars = 0;  // of the map, with this run

    int numScoreCollectedDuringDoubleScore = 0;
    Event<int> onScoreChanged, onGoldChanged;
    int Score() const { return score; }
    void SetScore(int to) {
        if (!isScoreFinal) onScoreChanged(score = to);
    }
    int Gold() const { return gold; }
    void SetGold(int to) { onGoldChanged(gold = to); }
    bool isScoreFinal = false;  // the end has begun

  private:
    int score = 0, gold = 0;
};

}  // namespace game
