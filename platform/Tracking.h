#pragma once
// Whether ads may be chosen by what is known about the player. Some devices ask that themselves, once; on all
// others, a desktop among them, nobody is asked, and nobody has agreed.

#include <functional>
#include <optional>

#include "engine/base/Request.h"
#include "engine/scene/World.h"

namespace platform {

struct Tracking final : engine::Module {
    explicit Tracking(engine::World&) {}
    static Tracking& Current() { return engine::World::Current().Get<Tracking>(); }

    // None when the device doesn't ask. Who has answered before isn't asked again.
    std::function<engine::Request<std::optional<bool>>()> ask = [] { return std::optional<bool>(); };
};

}  // namespace platform
