// The way to the events is there while there are any.

#include "game/net/WSHomeScreenResponse.h"
#include "game/save/DataManager.h"
#include "game/ui/menu/frame/MenuPanel.h"

namespace game {

static bool HasEvents(const HomeWay::News&) { return !DataManager::Instance().listGlobalEventData.empty(); }

static Notices AtEvents(const HomeWay::News& news) {
    return {.red = news.unSeenEventCount, .green = news.eventCount > 0};
}

static const MenuPanel events(MenuPanel::Events, {.isOpen = HasEvents, .counts = AtEvents});

}  // namespace game
