/*
 * Hands events to the analytics service, or queues them for a single routine that sends them
 * later.
 */
#include "game/services/AnalyticsQueue.h"

#include "engine/scene/World.h"

namespace game {

using platform::Analytics;

void AnalyticsQueue::LogEvent(Analytics::Logged event) {
    // While replay runs, new events join the queue even if the service is ready, or they would
    // overtake older ones.
    if (!replay && Analytics::Current().IsReady()) return Analytics::Current().LogEvent(std::move(event));
    waiting.push_back(std::move(event));
    if (!replay) replay = world.routines.Start(Replay());
}

Routine AnalyticsQueue::Replay() {
    co_await Until([] { return Analytics::Current().IsReady(); });
    co_await Seconds(1);
    while (!waiting.empty()) {
        Analytics::Logged event = std::move(waiting.front());
        waiting.pop_front();
        Analytics::Current().LogEvent(std::move(event));
        co_await Seconds(0.5);
    }
}

}  // namespace game
