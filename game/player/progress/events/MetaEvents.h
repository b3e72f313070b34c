#pragma once
// Events that change the shop and its eggs: points to exchange, lower prices, other pets in the eggs, more
// diamonds and gold for the same money.

#include <algorithm>
#include <vector>

#include "game/player/progress/events/IEventData.h"
#include "game/player/progress/rewards/RewardCollectInfo.h"

namespace game {

// Eggs bring points, points buy rewards.
struct EggPointsEvent : IEventData {
    std::string eventName, eventSlogan, eventDescription;
    int exchangedRewardCount = 0, maxExchangeReward = 0;
    int pointBonusWhenBuyNormalPetEgg = 0, pointBonusWhenBuyRarePetEgg = 0,
        pointBonusWhenBuyNormalEquipmentEgg = 0, pointBonusWhenBuyRareEquipmentEgg = 0;
    int pointNeedToClaimReward = 0;
    std::vector<WSRewardData> rewards;
    int totalPoint = 0;
    MORE_FIELDS(EggPointsEvent, IEventData, eventName, eventSlogan, eventDescription, exchangedRewardCount,
                maxExchangeReward, pointBonusWhenBuyNormalPetEgg, pointBonusWhenBuyRarePetEgg,
                pointBonusWhenBuyNormalEquipmentEgg, pointBonusWhenBuyRareEquipmentEgg,
                pointNeedToClaimReward, rewards, totalPoint)
    const engine::Type& RuntimeType() const override { return TypeOf<EggPointsEvent>(); }

  protected:
    void InitDataFromJsonString() override;
};

// Lower prices, by so many percent.
struct LowerPricesEvent : IEventData {
    float percentDecreaseDailyShop = 0, percentDecreaseEquipmentEgg = 0, percentDecreasePetEgg = 0;
    MORE_FIELDS(LowerPricesEvent, IEventData, percentDecreaseDailyShop, percentDecreaseEquipmentEgg,
                percentDecreasePetEgg)
    const engine::Type& RuntimeType() const override { return TypeOf<LowerPricesEvent>(); }
};

// Other chances in the eggs of the shop.
struct EggContentsEvent : IEventData {
    std::string eventName, eventSlogan, eventDescription;
    std::vector<RewardPetCollectInfo> listRewardsConfigInNormalPetEgg, listRewardsConfigInRarePetEgg;
    std::vector<RewardEquipmentCollectInfo> listRewardsConfigInNormalEquipmentEgg,
        listRewardsConfigInRareEquipmentEgg;
    MORE_FIELDS(EggContentsEvent, IEventData, eventName, eventSlogan, eventDescription,
                listRewardsConfigInNormalPetEgg, listRewardsConfigInRarePetEgg,
                listRewardsConfigInNormalEquipmentEgg, listRewardsConfigInRareEquipmentEgg)
    const engine::Type& RuntimeType() const override { return TypeOf<EggContentsEvent>(); }

    // Changes what is in an egg or trunk of the shop: the copy of whoever opens it.
    void SetUpRewardCollectInfoAgain(RewardCollectInfo& inside, ItemID egg) const;
};

struct MoreDiamondsEvent : IEventData {
    float percentDiamondBonus = 0;
    MORE_FIELDS(MoreDiamondsEvent, IEventData, percentDiamondBonus)
    const engine::Type& RuntimeType() const override { return TypeOf<MoreDiamondsEvent>(); }
};

struct MoreGoldEvent : IEventData {
    float percentGoldBonus = 0;
    MORE_FIELDS(MoreGoldEvent, IEventData, percentGoldBonus)
    const engine::Type& RuntimeType() const override { return TypeOf<MoreGoldEvent>(); }
};

// A price or a gain as an event has it today, by its percentage: less of a price, more of a gain.
int Changed(int usual, double percent);
template <class Event>
int ByEvent(int usual, const std::shared_ptr<Event>& event, float Event::* percent) {
    if (!event || !event->IsOn()) return usual;
    constexpr int way = std::is_same_v<Event, LowerPricesEvent> ? -1 : 1;
    return Changed(usual, way * std::max(event.get()->*percent, 0.0f));
}

// ---- eggs of the event itself: what was not in them for long becomes likelier

struct Event21PetStat {
    PetType petType{};
    float weightBase = 0, weightDelta = 0;
    int count = 0;  // eggs since the last one with this pet
    FIELDS(Event21PetStat, petType, weightBase, weightDelta, count)
    float GetWeight() const { return std::max(weightBase + weightDelta * static_cast<float>(count), 0.0f); }
};

struct PetEggEvent : IEventData {
    std::string eventName, eventSlogan, eventDescription;
    bool available = false;  // its screen is open
    std::vector<RewardPetCollectInfo> overridenPets;
    std::vector<Event21PetStat> petWeights;
    int petBuyCount = 0;
    MORE_FIELDS(PetEggEvent, IEventData, eventName, eventSlogan, eventDescription, available,
                Unsaved(overridenPets), petWeights, petBuyCount)
    const engine::Type& RuntimeType() const override { return TypeOf<PetEggEvent>(); }

    bool ChangesEggs() const { return available && IsOn(); }
    void ApplyWeightModifier();                            // the event may have changed since the last egg
    void LoadWeightData(RewardCollectInfo& inside) const;  // of an egg that is being opened
    void UpdateWeightData(PetType drawn) {
        for (Event21PetStat& row : petWeights) row.count = row.petType == drawn ? 0 : row.count + 1;
    }

  protected:
    void InitDataFromJsonString() override;
};

struct Event22EquipmentStat {
    ItemID itemType{};
    float weightBase = 0, weightDelta = 0;
    int count = 0;
    FIELDS(Event22EquipmentStat, itemType, weightBase, weightDelta, count)
    float GetWeight() const { return std::max(weightBase + weightDelta * static_cast<float>(count), 0.0f); }
};

struct EquipmentEggEvent : IEventData {
    std::string eventName, eventSlogan, eventDescription;
    bool available = false;
    std::vector<RewardEquipmentCollectInfo> overridenEquipments;
    std::vector<Event22EquipmentStat> equipmentWeights;
    int equipmentBuyCount = 0;
    MORE_FIELDS(EquipmentEggEvent, IEventData, eventName, eventSlogan, eventDescription, available,
                Unsaved(overridenEquipments), equipmentWeights, equipmentBuyCount)
    const engine::Type& RuntimeType() const override { return TypeOf<EquipmentEggEvent>(); }

    bool ChangesEggs() const { return available && IsOn(); }
    void ApplyWeightModifier();
    void LoadWeightData(RewardCollectInfo& inside) const;
    void UpdateWeightData(ItemID drawn) {
        for (Event22EquipmentStat& row : equipmentWeights)
            row.count = row.itemType == drawn ? 0 : row.count + 1;
    }

  protected:
    void InitDataFromJsonString() override;
};

}  // namespace game
