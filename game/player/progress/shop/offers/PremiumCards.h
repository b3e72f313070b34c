#pragma once
// Cards that are paid for a month: what one brings when it begins, and every day until it ends.

#include <string_view>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

struct PremiumCardDataElement;

// In place of the same card, when the player has it still. Tells what it brings at once, for ReceiveReward;
// nothing for a card that is not in the catalogue.
std::vector<WSRewardData> BeginPremiumCard(std::string_view cardId);
// The part of it that stands in the record of cards.
void PurchasePremiumCard(std::string_view cardId);

// ---- a card is owned from its purchase until the first validation after it has expired

const PremiumCardDataElement* GetPremiumCardData(std::string_view cardId);  // null for none
bool IsPurchasedCard(std::string_view cardId);
bool ShouldRemoveAllRV();           // the super card pays without a video
int GetAllQuickClaimPatrolBonus();  // of all cards together
void ValidatePremiumCardData();

}  // namespace game
