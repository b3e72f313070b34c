#pragma once
// Tells how the game is played, for those who make it better. On a desktop nobody is told; the latest events
// are kept for tests and developers.

#include <deque>
#include <map>
#include <string>

#include "engine/scene/World.h"

namespace platform {

class Analytics : public engine::Module {
  public:
    using Parameters = std::map<std::string, std::string>;

    explicit Analytics(engine::World&) {}
    static Analytics& Current() { return engine::World::Current().Get<Analytics>(); }

    void LogEvent(std::string name, Parameters parameters = {});

    struct Logged {
        std::string name;
        Parameters parameters;
    };
    std::deque<Logged> latest;
};

}  // namespace platform
