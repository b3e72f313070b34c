/*
 * Sends events straight to analytics when it is ready, and otherwise holds them in a queue that
 * belongs to the current world. The first event to wait starts a routine, which sends the queue in
 * order once analytics is ready. Forced events skip the queue.
 */
#include "game/core/LogEvent.h"

#include <deque>

#include "engine/base/Log.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"

namespace game {

using platform::Analytics;

namespace {

class AnalyticsQueue : public Module {
  public:
    explicit AnalyticsQueue(World& ofWorld) : world(ofWorld) {}

    void Tell(Analytics::Logged event) {
        // While a replay runs, new events queue up even if analytics is ready by now, or they
        // would overtake older ones.
        if (!replay && Analytics::Current().IsReady()) return Analytics::Current().LogEvent(std::move(event));
        waiting.push_back(std::move(event));
        if (!replay) replay = world.routines.Start(Replay());
    }

  private:
    Routine Replay() {
        co_await Until([] { return Analytics::Current().IsReady(); });
        co_await Seconds(1);
        // Tested again after each pause, so events that arrive meanwhile are sent by the same
        // routine.
        while (!waiting.empty()) {
            Analytics::Logged event = std::move(waiting.front());
            waiting.pop_front();
            Analytics::Current().LogEvent(std::move(event));
            co_await Seconds(0.5);
        }
    }

    World& world;
    std::deque<Analytics::Logged> waiting;
    Routine replay;
};

}  // namespace

void LogEvent(std::string name, Analytics::Parameters parameters, bool isForced) {
    std::string values;  // but nothing of purchases
    // Only the log line leaves the values out; analytics still gets them.
    if (!name.starts_with("iap_"))
        for (const auto& [key, value] : parameters) values += " " + key + "=" + value.ToText();
    LogInfo("event name : " + name + "  params:" + values);
    Analytics::Logged event{std::move(name), std::move(parameters)};
    if (isForced)
        Analytics::Current().LogEvent(std::move(event));
    else
        World::Current().Get<AnalyticsQueue>().Tell(std::move(event));
}

}  // namespace game
