#pragma once
// What the JSON of several events has in common.

#include <string_view>
#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

std::vector<WSRewardData> RewardsInPayload(std::string_view json);  // what an exchange brings

}  // namespace game
