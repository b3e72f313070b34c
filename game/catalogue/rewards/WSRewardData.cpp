/*
 * Adds up items of the same id in the place of the first one; pets and equipment stay separate
 * entries, in their order.
 */
#include "game/catalogue/rewards/WSRewardData.h"

#include <algorithm>
#include <limits>

namespace game {

std::vector<WSRewardData> Together(const std::vector<WSRewardData>& rewards) {
    std::vector<WSRewardData> together;
    for (const WSRewardData& reward : rewards) {
        const auto same = std::ranges::find_if(together, [&reward](const WSRewardData& other) {
            return reward.item && other.item && reward.item->infoId == other.item->infoId;
        });
        // Summed in 64 bits and capped: 2,000,000,000 and 500,000,000 give 2,147,483,647 instead
        // of overflowing.
        if (same == together.end())
            together.push_back(reward);
        else
            same->item->quantity = static_cast<int>(std::min<int64_t>(
                int64_t{same->item->quantity} + reward.item->quantity, std::numeric_limits<int>::max()));
    }
    return together;
}

}  // namespace game
