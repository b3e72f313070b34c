// What waits at the gifts of each day: today's, until it was taken.

#include "game/progress/DailyRewards.h"
#include "game/save/DataManager.h"
#include "game/ui/menu/MenuPanel.h"

namespace game {

static Notices AtDailyGifts(const HomeWay::News&) {
    return {.green = DataManager::Instance().dailyLoginRewardData->CanReceive()};
}

static const MenuPanel gifts(MenuPanel::DailyGifts, {.waits = AtDailyGifts, .counts = AtDailyGifts});

}  // namespace game
