#pragma once
// Whether there is a newer version of the game, as the remote values tell, and the question to get it.

#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class IPopupController;

class VersionNotice : public Module {
  public:
    explicit VersionNotice(World&) {}
    static VersionNotice& Current() { return World::Current().Get<VersionNotice>(); }

    static void CheckNewVersion();  // for the session's hasNewVersion and hasForceUpdate
    // Asks the player to get a newer version. One that is forced can't be put off, and comes back wherever it
    // is asked for.
    void ShowNotificationUpdate(bool isForce);

  private:
    Spawned<IPopupController> forcedUpdate, offeredUpdate;  // while they are open
};

}  // namespace game
