#pragma once
// Keeps the program from telling anybody anything: while somebody holds this, no request leaves the device,
// and whoever asks hears that there is no connection.
//
//     const Hold offline = Offline::Current().Take();

#include "engine/base/Hold.h"
#include "engine/scene/World.h"

namespace engine {

struct Offline : Module, Holds {
    explicit Offline(World&) {}
    static Offline& Current() { return World::Current().Get<Offline>(); }
};

}  // namespace engine
