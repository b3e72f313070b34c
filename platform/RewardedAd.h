#pragma once
// A video that players watch for a reward. A desktop has none: it never loads.

#include <functional>

#include "engine/base/Request.h"
#include "engine/scene/World.h"

namespace platform {

class RewardedAd : public engine::Module {
  public:
    explicit RewardedAd(engine::World&) {}
    static RewardedAd& Current() { return engine::World::Current().Get<RewardedAd>(); }

    bool isLoaded = false;
    std::function<void()> load = [] {};  // the next one, which takes a while
    // True once it was watched to its end and closed.
    std::function<engine::Request<bool>()> show = [] { return false; };
};

}  // namespace platform
