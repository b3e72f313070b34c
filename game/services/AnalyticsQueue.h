#pragma once
// What happened, on its way to those who are told. Events wait here until the slowest service is ready, and
// then follow in their order, half a second apart; from then on they go straight through.
// ApplicationManager::LogEvent is the way in.

#include <deque>

#include "engine/scene/Routine.h"
#include "game/Game.h"
#include "platform/Analytics.h"

namespace game {

class AnalyticsQueue : public Module {
  public:
    explicit AnalyticsQueue(World& ofWorld) : world(ofWorld) {}
    static AnalyticsQueue& Current() { return World::Current().Get<AnalyticsQueue>(); }

    void LogEvent(platform::Analytics::Logged event);

  private:
    Routine Replay();

    World& world;
    std::deque<platform::Analytics::Logged> waiting;
    Routine replay;
};

}  // namespace game
