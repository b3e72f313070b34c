#include "game/ui/popups/ShowRewards.h"

#include "game/shell/popups/PopupManager.h"

namespace game {

Routine ShowRewards(std::vector<WSRewardData> rewards) {
    for (const WSRewardData& reward : rewards) co_await PopupManager::Instance().CreatePopupReward(reward);
}

}  // namespace game
