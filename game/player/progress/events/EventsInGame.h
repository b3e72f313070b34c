#pragma once
// The live events that change runs: other enemies and drops, more time for partners, more for pets to learn,
// and a word whose letters are found along the way. Before a run begins, EventInGameData merges those that
// are on.

#include <string>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/progress/events/EventInGameData.h"
#include "game/player/progress/events/IEventData.h"

namespace game {

struct EventInGame : IEventData {
    virtual void ChangeRun(EventInGameData& run) const = 0;
};

// Special enemies join the waves.
struct SpecialEnemiesEvent : EventInGame {
    std::vector<TypeSpecialEnemyAppearDetail> listTypeSpecialEnemyAppear;
    MORE_FIELDS(SpecialEnemiesEvent, IEventData, listTypeSpecialEnemyAppear)
    const engine::Type& RuntimeType() const override { return TypeOf<SpecialEnemiesEvent>(); }
    void ChangeRun(EventInGameData& run) const override {
        run.listTypeSpecialEnemyAppear = listTypeSpecialEnemyAppear;
    }
};

// Some enemies pay the event's currency.
struct PayingEnemiesEvent : EventInGame {
    std::vector<TypeEnemy> listTypeEnemyCheckToAddEventCurrency;
    MORE_FIELDS(PayingEnemiesEvent, IEventData, listTypeEnemyCheckToAddEventCurrency)
    const engine::Type& RuntimeType() const override { return TypeOf<PayingEnemiesEvent>(); }
    void ChangeRun(EventInGameData& run) const override {
        run.listTypeEnemyCheckToAddEventCurrency = listTypeEnemyCheckToAddEventCurrency;
    }
};

struct LongerPartnersEvent : EventInGame {
    float percentTimePartnerActiveBonus = 0;
    MORE_FIELDS(LongerPartnersEvent, IEventData, percentTimePartnerActiveBonus)
    const engine::Type& RuntimeType() const override { return TypeOf<LongerPartnersEvent>(); }
    void ChangeRun(EventInGameData& run) const override {
        run.percentTimePartnerActiveBonus = percentTimePartnerActiveBonus;
    }
};

struct PetExpEvent : EventInGame {
    float percentPetExpBonus = 0;
    MORE_FIELDS(PetExpEvent, IEventData, percentPetExpBonus)
    const engine::Type& RuntimeType() const override { return TypeOf<PetExpEvent>(); }
    void ChangeRun(EventInGameData& run) const override { run.percentPetExpBonus = percentPetExpBonus; }
};

// Chests and bosses drop the letters of a word; the whole word buys rewards. A guest may come along, and
// chests may hold other power-ups.
struct LettersEvent : EventInGame {
    std::string eventName, eventSlogan, eventDescription;
    std::string wordEvent;  // in capitals
    float percentDropRateFromMagicChest = 0, percentDropRateFromBoss = 0;
    int exchangedRewardCount = 0, maxExchangeReward = 0;
    std::vector<int> listGlobalQuantity;  // of each letter that the player has, A to Z
    std::vector<int> myWordQuantity;      // of those, for each place of the word
    std::vector<WSRewardData> rewards;    // of one exchange
    std::vector<TypeSpecialEnemyAppearDetail> listTypeSpecialEnemyAppear;
    std::shared_ptr<WeightDropPowerUpData> weightDropPowerUpInfoOfMagicChest;  // null: as usual
    MORE_FIELDS(LettersEvent, IEventData, eventName, eventSlogan, eventDescription, wordEvent,
                percentDropRateFromMagicChest, percentDropRateFromBoss, exchangedRewardCount,
                maxExchangeReward, listGlobalQuantity, myWordQuantity, rewards, listTypeSpecialEnemyAppear,
                weightDropPowerUpInfoOfMagicChest)
    const engine::Type& RuntimeType() const override { return TypeOf<LettersEvent>(); }

    void SetWordItemCollected(std::string_view letters);  // found in a run
    void ConsumeWordQuantity();                           // one of each letter of the word

    void ChangeRun(EventInGameData& run) const override;

  protected:
    void InitDataFromJsonString() override;

  private:
    int* QuantityOf(char letter);  // null for one that no event knows
    void UpdateListQuantity();
};

// Bosses drop more gold.
struct GoldenBossesEvent : EventInGame {
    float percentNumGoldItemDropBonusFromBoss = 0;
    MORE_FIELDS(GoldenBossesEvent, IEventData, percentNumGoldItemDropBonusFromBoss)
    const engine::Type& RuntimeType() const override { return TypeOf<GoldenBossesEvent>(); }
    void ChangeRun(EventInGameData& run) const override {
        run.percentNumGoldItemDropBonusFromBoss = percentNumGoldItemDropBonusFromBoss;
    }
};

// Magic chests hold other power-ups.
struct OtherPowerUpsEvent : EventInGame {
    WeightDropPowerUpData weightDropPowerUpInfoOfMagicChest;
    MORE_FIELDS(OtherPowerUpsEvent, IEventData, weightDropPowerUpInfoOfMagicChest)
    const engine::Type& RuntimeType() const override { return TypeOf<OtherPowerUpsEvent>(); }
    void ChangeRun(EventInGameData& run) const override {
        run.weightDropPowerUpInfoOfMagicChest =
            std::make_shared<WeightDropPowerUpData>(weightDropPowerUpInfoOfMagicChest);
    }
};

}  // namespace game
