#pragma once
// A video that players watch for a reward. A desktop has none, but game/app/PretendedAds.h.

#include "engine/base/Request.h"
#include "platform/Ad.h"

namespace platform {

struct RewardedAd final : Ad {
    explicit RewardedAd(engine::World&) {}
    static RewardedAd& Current() { return engine::World::Current().Get<RewardedAd>(); }

    // True once it was watched to its end and closed, in whichever order the service tells that.
    std::function<engine::Request<bool>()> show = [] { return false; };
};

}  // namespace platform
