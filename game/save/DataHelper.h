#pragma once
// Questions that concern several records of the save at once.

#include <cstddef>
#include <memory>
#include <string_view>
#include <vector>

#include "game/catalogue/PriceInfo.h"

namespace game {

struct MountDetail;
struct PetDetail;
struct PremiumCardDataElement;

namespace DataHelper {

// A ship of the formation and the pets that fly beside it; null where there is nobody.
struct SquadData {
    std::shared_ptr<MountDetail> mountDetail;
    std::shared_ptr<PetDetail> leftPet, rightPet;
};
SquadData GetSquadData(size_t index);
SquadData GetSquadData(const std::shared_ptr<MountDetail>& ship);

int DroneOfSquad(const PetDetail& pet);  // -1 for one that stays at home
void RemoveDroneOnAllSquad(std::string_view petId);

// ---- premium cards: owned from their purchase until the first validation after they have expired

const PremiumCardDataElement* GetPremiumCardData(std::string_view cardId);  // null for none
bool IsPurchasedCard(std::string_view cardId);
bool ShouldRemoveAllRV();           // the super card pays without a video
int GetAllQuickClaimPatrolBonus();  // of all cards together
// Once it was paid for. Whoever sells it then gives what the card brings, in the same frame.
void PurchasePremiumCard(std::string_view cardId);
void ValidatePremiumCardData();

bool DoubleFirstBuyDiamond(std::string_view packId);  // an event gives twice as many, once for each pack

// ---- how tables and remote values write

std::vector<PriceInfo> Convert(std::string_view listPrices);  // "gold:500/diamond:20"
float OffsetAtStage(std::string_view rawOffset, int stage);   // "1:10:0.5,11:30:1.5"; 0 elsewhere

}  // namespace DataHelper

}  // namespace game
