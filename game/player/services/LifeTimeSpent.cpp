/*
 * Counts playing time into the save in steps of ten seconds and logs an event at each full minute,
 * up to the thirtieth. The save is fetched anew in each round, as another may have taken its
 * place.
 */
#include "game/player/services/LifeTimeSpent.h"

#include "engine/scene/World.h"
#include "game/core/LogEvent.h"
#include "game/player/save/DataManager.h"
#include "game/shell/LateStart.h"

namespace game {

static const LateStart tracking(LateStart::Analytics,
                                [] { World::Current().routines.Start(TrackLifeTimeUserSpentInGame()); });

Routine TrackLifeTimeUserSpentInGame() {
    constexpr int step = 10, minute = 60, end = 30 * minute;
    while (true) {
        co_await Seconds(step);
        if (!DataManager::IsInited()) continue;
        DataManager& save = DataManager::Instance();
        if (!save.needTrackLifeTimeSpent || save.timeSpentInSecond >= end) continue;
        save.timeSpentInSecond += step;
        // At 50 seconds the next step gives 60 and logs minute 1; 1790 is still below the end, so
        // minute 30 is logged too.
        if (save.timeSpentInSecond % minute != 0) continue;
        LogEvent("lifetime_spent", {{"value_minute", save.timeSpentInSecond / minute}});
        DataManager::MarkChanged();
    }
}

}  // namespace game
