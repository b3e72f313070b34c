// What waits at the wheel of luck: new prizes, or a turn for a video.

#include "game/core/DateTimeHelper.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/shop/VideoReward.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

static bool HasLuckyWheel(const Place::News&) { return Features::IsOpen(Feature::LuckyWheel); }

static std::string WhyClosed() { return Features::WhyClosed(Feature::LuckyWheel); }

// Asks for attention when the time for new prizes has come, or when a spin is left and a video can
// be seen right now. With spinLeft 0 a loaded video alone doesn't count.
static Notices AtLuckyWheel(const Place::News&) {
    const LuckyWheelData& wheel = Wheel();
    const auto canWatch = [] {
        return VideoReward::luckyWheel.CanWatch() && QVAdsHelper::Instance().IsRewaredReady();
    };
    return {.red = wheel.refreshTime <= DateTimeHelper::GetTimeNow() || (wheel.spinLeft > 0 && canWatch())};
}

// Built at program start. The three conditions are handed over as functions, not as values, so
// they can be answered from the state at the time of asking.
static const Place wheel("LuckyWheel", {.opens = "ui/menu/wheel/wheel",
                                        .number = 11,
                                        .whyClosed = WhyClosed,
                                        .isOpen = HasLuckyWheel,
                                        .waits = AtLuckyWheel});

}  // namespace game
