#pragma once
// Cards that are paid for a month: what one brings when it begins, and every day until it ends.

#include <string_view>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

// In place of the same card, when the player has it still. Tells what it brings at once, for ReceiveReward;
// nothing for a card that is not in the catalogue.
std::vector<WSRewardData> BeginPremiumCard(std::string_view cardId);

}  // namespace game
