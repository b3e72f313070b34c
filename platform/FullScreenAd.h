#pragma once
// A full-screen ad that comes between two screens; nobody asks for it. Who shows one waits until the player
// has the screen again.

#include "engine/base/Request.h"
#include "platform/Ad.h"

namespace platform {

struct FullScreenAd final : Ad {
    explicit FullScreenAd(engine::World&) {}
    static FullScreenAd& Current() { return engine::World::Current().Get<FullScreenAd>(); }

    // True once it was closed, however long it was seen; false when it could not be shown.
    std::function<engine::Request<bool>()> show = [] { return false; };
};

}  // namespace platform
