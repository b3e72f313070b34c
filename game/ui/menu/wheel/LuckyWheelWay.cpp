// What waits at the wheel of luck: new prizes, or a turn for a video.

#include "game/core/DateTimeHelper.h"
#include "game/progress/Features.h"
#include "game/progress/shop/VideoReward.h"
#include "game/progress/shop/wheel/LuckyWheelData.h"
#include "game/save/DataManager.h"
#include "game/services/QVAdsHelper.h"
#include "game/ui/menu/frame/MenuPanel.h"

namespace game {

static bool HasLuckyWheel(const HomeWay::News&) { return Features::IsOpen(Feature::LuckyWheel); }

static Notices AtLuckyWheel(const HomeWay::News&) {
    const LuckyWheelData& wheel = *DataManager::Instance().luckyWheelData;
    const auto canWatch = [] {
        return VideoReward::luckyWheel.CanWatch() && QVAdsHelper::Instance().IsRewaredReady();
    };
    return {.red = wheel.refreshTime <= DateTimeHelper::GetTimeNow() || (wheel.spinLeft > 0 && canWatch())};
}

static const MenuPanel wheel(MenuPanel::LuckyWheel, "ui/menu/wheel/wheel",
                             {.isOpen = HasLuckyWheel, .waits = AtLuckyWheel});

}  // namespace game
