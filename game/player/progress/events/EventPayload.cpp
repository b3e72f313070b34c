/*
 * Reads those parts of an event's JSON that are shaped otherwise than its record, by way of small
 * structs that mirror the JSON. The kinds that also use the plain reading by member names run it
 * first, so what is converted here has the last word.
 */
#include "game/player/progress/events/EventPayload.h"

#include "engine/base/Json.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/events/PiggyBanks.h"

namespace game {

namespace {

struct EventRewardData {
    ItemID rewardId{};
    int quantity = 0;
    FIELDS(EventRewardData, rewardId, quantity)
};
struct ExchangeValue {
    std::vector<EventRewardData> rewards;
    FIELDS(ExchangeValue, rewards)
};
struct PetSaleValue {
    std::vector<RewardPetCollectInfo> overridenPets;
    FIELDS(PetSaleValue, overridenPets)
};
struct EquipmentSaleValue {
    std::vector<RewardEquipmentCollectInfo> overridenEquipments;
    FIELDS(EquipmentSaleValue, overridenEquipments)
};
struct PiggyBankValue {
    std::vector<PiggyConfigData> piggyConfig;
    FIELDS(PiggyBankValue, piggyConfig)
};

}  // namespace

std::vector<WSRewardData> RewardsInPayload(std::string_view json) {
    std::vector<WSRewardData> rewards;
    for (const auto& [rewardId, quantity] : FromJson<ExchangeValue>(json).rewards)
        rewards.emplace_back(rewardId, quantity);
    return rewards;
}

void EggPointsEvent::InitDataFromJsonString() {
    IEventData::InitDataFromJsonString();
    rewards = RewardsInPayload(jsonData);
}

void PiggyBankEvent::InitDataFromJsonString() {
    // The plain reading isn't called here: of the record, the JSON sets the list of configs and
    // nothing else.
    listConfigs = FromJson<PiggyBankValue>(jsonData).piggyConfig;
}

void PetEggEvent::InitDataFromJsonString() {
    IEventData::InitDataFromJsonString();
    overridenPets = FromJson<PetSaleValue>(jsonData).overridenPets;
    // Off after each reading; EventTrades switches it on while it opens this egg or asks for its
    // chances.
    available = false;
}

void EquipmentEggEvent::InitDataFromJsonString() {
    IEventData::InitDataFromJsonString();
    overridenEquipments = FromJson<EquipmentSaleValue>(jsonData).overridenEquipments;
    available = false;
}

}  // namespace game
