#pragma once
// Events that change the runs themselves. Those that are on are merged into one record before a run begins.

#include <map>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/enemies/base/TypeEnemy.h"
#include "game/progress/events/IEventData.h"

namespace game {

// Enemies drop the letters of a word; the whole word buys a reward.
struct EventInGame_04_Data : IEventData {
    std::string wordEvent;
    float percentDropRateFromMagicChest = 0, percentDropRateFromBoss = 0;
    int exchangedRewardCount = 0, maxExchangeReward = 0;
    std::vector<int> listGlobalQuantity;  // of each letter, A to Z
    std::vector<int> myWordQuantity;      // of those, for each place of the word
    std::vector<WSRewardData> rewards;
    MORE_FIELDS(EventInGame_04_Data, IEventData, wordEvent, percentDropRateFromMagicChest,
                percentDropRateFromBoss, exchangedRewardCount, maxExchangeReward, listGlobalQuantity,
                myWordQuantity, rewards)
    RUNTIME_TYPE(EventInGame_04_Data)
};

struct TypeSpecialEnemyAppearDetail {
    TypeEnemy typeEnemy{};
    int summonRate = 0;  // percent
    FIELDS(TypeSpecialEnemyAppearDetail, typeEnemy, summonRate)
};

// Of the power-ups in a magic chest.
struct WeightDropPowerUpData {
    float specialSkill = 0, attackPowerUp = 0, doubleScore = 0, levelUp = 0;
    FIELDS(WeightDropPowerUpData, Key(specialSkill, "weightDropPowerUp_SpecialSkill"),
           Key(attackPowerUp, "weightDropPowerUp_AttackPowerUp"),
           Key(doubleScore, "weightDropPowerUp_DoubleScore"), Key(levelUp, "weightDropPowerUp_LevelUp"))
};

struct EventInGameData {
    std::vector<TypeSpecialEnemyAppearDetail> listTypeSpecialEnemyAppear;
    std::vector<TypeEnemy> listTypeEnemyCheckToAddEventCurrency;
    float percentTimePartnerActiveBonus = 0, percentPetExpBonus = 0;
    std::string wordEvent;
    float percentDropRateWordEventFromMagicChest = 0, percentDropRateWordEventFromBoss = 0;
    std::unique_ptr<WeightDropPowerUpData> weightDropPowerUpInfoOfMagicChest;  // null: as usual
    float percentNumGoldItemDropBonusFromBoss = 0;
    FIELDS(EventInGameData, listTypeSpecialEnemyAppear, listTypeEnemyCheckToAddEventCurrency,
           percentTimePartnerActiveBonus, percentPetExpBonus, wordEvent,
           percentDropRateWordEventFromMagicChest, percentDropRateWordEventFromBoss,
           weightDropPowerUpInfoOfMagicChest, percentNumGoldItemDropBonusFromBoss)
};

}  // namespace game
