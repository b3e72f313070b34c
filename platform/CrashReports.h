#pragma once
// Tells the makers of the game about a crash, with what was going on: keys that stay until they are set
// again. On a desktop nobody is told.

#include <map>
#include <string>

#include "engine/scene/World.h"

namespace platform {

class CrashReports : public engine::Module {
  public:
    explicit CrashReports(engine::World&) {}
    static CrashReports& Current() { return engine::World::Current().Get<CrashReports>(); }

    void SetKey(const std::string& key, std::string value) { keys[key] = std::move(value); }

    std::map<std::string, std::string> keys;
};

}  // namespace platform
