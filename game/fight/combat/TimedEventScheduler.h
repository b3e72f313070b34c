#pragma once
// Plays the script of a monster: calls one authored event after the other, each followed by a wait. A frozen
// monster pauses it, a slowed one runs it more slowly.

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/EventList.h"
#include "game/Game.h"

namespace game {

struct EventSchedule {
    EventList scheduledEvent;
    float timeDelay = 0;  // seconds, until the next
    FIELDS(EventSchedule, scheduledEvent, timeDelay)
};

class TimedEventScheduler : public Component {
    COMPONENT(TimedEventScheduler, Component)
  public:
    float speed = 1;
    bool repeat = false;
    std::vector<EventSchedule> events;

    void Run();    // unless it is waiting for its next event
    void Reset();  // back to the first event, at the usual speed
    void Pause() { isPause = true; }
    void Resume() { isPause = false; }
    void SetSpeedScale(float scale) { speedScale = scale; }

    void OnStarted() override;
    void OnStep() override;
    void OnDisabled() override { isWaiting = false; }

  private:
    bool runOnStart = false;
    float speedScale = 1;
    size_t indexAction = 0;  // the event that comes next
    bool isPause = false, isWaiting = false;
    float timeLeft = 0;
    int resets = 0;
};

}  // namespace game
