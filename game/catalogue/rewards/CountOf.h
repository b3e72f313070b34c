#pragma once
// How many of its thing a reward brings, whatever it is.

#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

inline int CountOf(const WSRewardData& reward) {
    return reward.item ? reward.item->quantity : reward.pet ? reward.petCount : reward.equipmentCount;
}

}  // namespace game
