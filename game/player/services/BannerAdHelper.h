#pragma once
// The strip of advertising at the lower edge: who sees it, and when. Everybody who shows it asks here, each
// time.

#include "engine/base/Event.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class BannerAdHelper : public Module {
  public:
    explicit BannerAdHelper(World&) {}
    static BannerAdHelper& Current() { return World::Current().Get<BannerAdHelper>(); }

    static bool canShowBanner(bool forceValue = false);  // forced: for everybody, once there is a save
    // Players who paid long ago see it, too; those who paid since a certain version never do.
    static bool IsForceShowBanner();

    // Shows the banner wherever there is room for it, until it is stopped. Whoever calls it opens a screen:
    // one that is loaded later waits for the next screen, so that no button moves under a thumb.
    void LoopRequestShowBanner();
    void ClearLoopShowBanner();
    // For screens, which end above it; also while it is away for a moment.
    bool HasRoom() const { return hasRoom; }
    void MakeRoom(bool room);
    Event<> roomChanged;

  private:
    static Routine ShowBanner();

    Routine bannerLoop;
    bool hasRoom = false;
};

}  // namespace game
