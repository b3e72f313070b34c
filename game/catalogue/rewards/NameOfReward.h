#pragma once
// What a reward is called, in the player's language.

#include <string>

namespace game {

struct WSRewardData;

std::string NameOfReward(const WSRewardData& reward);

}  // namespace game
