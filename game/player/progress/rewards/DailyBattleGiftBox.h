#pragma once
// What a player finds in a box for beaten enemies: gold, perhaps diamonds, and hearts or something to wear.

#include <vector>

namespace game {

struct DailyBattleGiftBoxInfo;
struct WSRewardData;

std::vector<WSRewardData> GenerateRewards(const DailyBattleGiftBoxInfo& box);

}  // namespace game
