#pragma once
// The service that knows which advertisement a player came from, and is told how far those players get. It
// knows what happened by the token that it gave out for it. On a desktop nobody is told.

#include <string>
#include <vector>

#include "engine/scene/World.h"

namespace platform {

class Attribution : public engine::Module {
  public:
    explicit Attribution(engine::World&) {}
    static Attribution& Current() { return engine::World::Current().Get<Attribution>(); }

    void TrackEvent(const std::string& token) { tracked.push_back(token); }
    std::vector<std::string> tracked;  // tokens never reach a log
};

}  // namespace platform
