#pragma once
// What live events change in a run, merged from all that are on before it begins. The run's plan has it; the
// enemies, chests and partners of the run read it there.

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "game/catalogue/waves/TypeEnemy.h"

namespace game {

struct IEventData;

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
    std::shared_ptr<WeightDropPowerUpData> weightDropPowerUpInfoOfMagicChest;  // null: as usual
    float percentNumGoldItemDropBonusFromBoss = 0;
    FIELDS(EventInGameData, listTypeSpecialEnemyAppear, listTypeEnemyCheckToAddEventCurrency,
           percentTimePartnerActiveBonus, percentPetExpBonus, wordEvent,
           percentDropRateWordEventFromMagicChest, percentDropRateWordEventFromBoss,
           weightDropPowerUpInfoOfMagicChest, percentNumGoldItemDropBonusFromBoss)

    bool HaveEventCollectWord() const { return !wordEvent.empty(); }

    // Of those that are on now; where two are of one kind, the later one counts.
    static EventInGameData Of(const std::vector<std::shared_ptr<IEventData>>& events);
};

}  // namespace game
