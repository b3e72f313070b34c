/*
 * Tells the time as the moment the device started plus how long it has run since, so changing the
 * system clock doesn't move it. The constructor takes that moment from the preferences while the
 * boot id there still matches, and otherwise works it out from the system clock. Correct moves it
 * to a server's time.
 */
#include "platform/DeviceClock.h"

#include "engine/base/Strings.h"
#include "engine/files/Preferences.h"

namespace platform {

using namespace engine;

constexpr const char *startedKey = "device started", *bootKey = "device boot";

DeviceClock::DeviceClock(World&) {
    auto& preferences = Preferences::Current();
    const Clock::Running running = Clock::SinceBoot();
    boot = running.boot;
    if (boot.empty()) return;
    int64_t ticks = 0;
    if (preferences.Text(bootKey) == boot && ReadNumber(preferences.Text(startedKey), ticks)) {
        started = DateTime(ticks);
        return;
    }
    // At 12:00, after three hours of running, the start is 09:00.
    started = Clock::Utc() - running.time;
    preferences.Set(bootKey, boot);
    preferences.Set(startedKey, std::to_string(started.ticks));
}

static bool IsBelievable(DateTime time) { return time > DateTime(2026, 1, 1); }

bool DeviceClock::KnowsTheDate() { return IsBelievable(Utc()); }

bool DeviceClock::Correct(DateTime utc) {
    constexpr TimeSpan most{5 * TimeSpan::minute};  // that an answer may take, or have waited somewhere
    const TimeSpan off = utc - Utc();
    auto& clock = World::Current().Get<DeviceClock>();
    // Three minutes off change nothing, six do. Without a boot id, a stored start could not be
    // matched to this run.
    if ((off < most && off > -most) || !IsBelievable(utc) || clock.boot.empty()) return false;
    clock.started = DateTime(utc.ticks - Clock::SinceBoot().time.ticks);
    Preferences::Current().Set(startedKey, std::to_string(clock.started.ticks));
    return true;
}

DateTime DeviceClock::Utc() {
    const auto& clock = World::Current().Get<DeviceClock>();
    const Clock::Running running = Clock::SinceBoot();
    const DateTime time = clock.started + running.time;
    return running.boot == clock.boot && IsBelievable(time) ? time : Clock::Utc();
}

}  // namespace platform
