#pragma once
// Presents what the player has just got, one after the other; whoever wants to go on waits for it.
//
//     co_await ShowRewards(ReceiveReward(today.rewards, today.isTaken));

#include <vector>

#include "engine/scene/Routine.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

Routine ShowRewards(std::vector<WSRewardData> rewards);

}  // namespace game
