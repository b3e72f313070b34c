// The way to the newest version of the game, while the player has an older one.

#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/player/services/VersionNotice.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

static bool HasNewVersion(const Place::News&) { return Session::Current().hasNewVersion; }

static Notices AtUpdate(const Place::News&) {
    return {.red = Session::Current().hasNewVersion || Session::Current().hasForceUpdate};
}

static Routine AskToUpdate() {
    VersionNotice::Current().ShowNotificationUpdate(false);
    co_return;
}

static const Place update("Update", {.opens = AskToUpdate, .isOpen = HasNewVersion, .waits = AtUpdate});

}  // namespace game
