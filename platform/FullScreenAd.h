#pragma once
// A full-screen ad that comes between two screens; nobody asks for it. Who shows one waits until the player
// has the screen again.

#include <functional>

#include "engine/base/Request.h"
#include "engine/scene/World.h"

namespace platform {

class FullScreenAd : public engine::Module {
  public:
    explicit FullScreenAd(engine::World&) {}
    static FullScreenAd& Current() { return engine::World::Current().Get<FullScreenAd>(); }

    bool isLoaded = false;
    std::function<void()> load = [] {};  // the next one, which takes a while
    // Answers when it was closed; false when it could not be shown.
    std::function<engine::Request<bool>()> show = [] { return false; };
};

}  // namespace platform
