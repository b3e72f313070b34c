/*
 * Run calls events until one asks for a wait, OnStep counts that wait down and calls Run again,
 * and Reset starts the script over.
 */
#include "game/fight/combat/TimedEventScheduler.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace game {

DESCRIBE(TimedEventScheduler) {
    AUTHORED(speed, repeat, events, runOnStart);
    OPERATIONS(Run, Pause, Resume, Reset);
}

void TimedEventScheduler::OnStarted() {
    if (runOnStart) Run();
}

void TimedEventScheduler::Run() {
    if (events.empty()) return LogWarning("\"" + GetObject().name + "\" has a schedule without events");
    while (!isWaiting) {
        const size_t index = std::min(indexAction, events.size() - 1);
        // An event may call Reset itself. The changed count shows that, and going on would
        // overwrite the index just set to 0.
        const int before = resets;
        events[index].scheduledEvent();
        if (resets != before) return;  // the event has ended the script

        const bool isLast = index + 1 == events.size();
        if (isLast && !repeat) return;
        indexAction = isLast ? 0 : index + 1;
        timeLeft = events[index].timeDelay;
        // Without the forced wait after the last event, a repeating script whose delays are all 0
        // would loop here forever.
        isWaiting = timeLeft > 0 || isLast;  // each round takes a step at least
    }
}

void TimedEventScheduler::OnStep() {
    if (!isWaiting || isPause) return;
    timeLeft -= World::Current().time.delta * speed * speedScale;
    // The small tolerance keeps a rounding remainder from costing another step.
    if (timeLeft > 1e-5f) return;
    isWaiting = false;
    Run();
}

void TimedEventScheduler::Reset() {
    ++resets;
    indexAction = 0;
    speedScale = 1;
    isPause = isWaiting = false;
}

}  // namespace game
