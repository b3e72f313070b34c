// The way to the newest version of the game, while the player has an older one.

#include "game/player/save/DataManager.h"
#include "game/player/services/VersionNotice.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

static bool HasNewVersion(const Place::News&) { return DataManager::Instance().hasNewVersion; }

static Notices AtUpdate(const Place::News&) {
    const DataManager& save = DataManager::Instance();
    return {.red = save.hasNewVersion || save.hasForceUpdate};
}

static Routine AskToUpdate() {
    VersionNotice::Current().ShowNotificationUpdate(false);
    co_return;
}

static const Place update("Update", {.opens = AskToUpdate, .isOpen = HasNewVersion, .waits = AtUpdate});

}  // namespace game
