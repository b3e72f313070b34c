#pragma once
// The device's time without what a player did to it: setting the clock forward opens no chest. Measured
// against how long the device has run, also while the game was closed; a device that was started again is
// believed.

#include "engine/base/Date.h"
#include "engine/scene/World.h"

namespace platform {

class DeviceClock : public engine::Module {
  public:
    explicit DeviceClock(engine::World&);
    static engine::DateTime Utc();
    // Not yet on a device that was without power for long: it wakes up decades ago, and learns the date from
    // the network later.
    static bool KnowsTheDate();
    // What a server says the time is. True when the device was wrong: from now on it goes by that.
    static bool Correct(engine::DateTime utc);

  private:
    engine::DateTime started;  // when the device was, by a clock that nobody had changed
    std::string boot;
};

}  // namespace platform
