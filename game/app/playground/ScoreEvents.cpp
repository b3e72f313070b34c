// The special lands with all events that take turns, at once: start it with --scene scoreevents, and with
// --cheat CheatPlayForAMonth to have ships that can take over from each other. How an event ends is shown by
// --scene eventresult.

#include <algorithm>

#include "engine/base/Json.h"
#include "game/app/playground/LeadHome.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/net/replies/LeagueReplies.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/LiveEvents.h"
#include "game/player/progress/events/ScoreEvents.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/scoreevents/UIDungeonEvent_Controller.h"

namespace game {
namespace {

using Events = std::vector<std::shared_ptr<DungeonEventData>>;

// The menu asks for the live events each time when it opens, and those are of this week.
Routine KeepEvents(Events events) {
    for (;; co_await NextFrame()) {
        auto& present = DataManager::Instance().listDungeonEventData;
        if (std::ranges::find(present, events.front()) == present.end())
            present.insert(present.begin(), events.begin(), events.end());
    }
}

Routine VisitLands() {
    int& level = Player().level;
    Events events = ScoreEvents::AllFromNowOn();
    level = std::max(level, events.front()->LevelUnlocked());
    World::Current().routines.Start(KeepEvents(std::move(events)));
    co_await AtHome();
    co_await UIDungeonEvent_Controller::Visit();
}

Routine ShowResult() {
    co_await AtHome();
    DungeonEventData event = *ScoreEvents::AllFromNowOn().front();
    event.flown.best = 2000;
    event.timeToInActive = DateTimeHelper::UtcNow();
    LiveEvents::Keep(event, ToJson(event));
    co_await Go("EventResult");
}

SCENE(scoreevents) { LeadHome(scene, VisitLands); }
SCENE(eventresult) { LeadHome(scene, ShowResult); }

}  // namespace
}  // namespace game
